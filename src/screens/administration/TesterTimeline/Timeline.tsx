import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import {
  testers,
  type TesterEvent,
  type TesterSummary,
  type TesterTimelineReport,
} from '../../../api/testers';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { listOfRecord } from '../../../components/lists/listOfRecord';
import { Avatar } from '../../../components/members/Avatar';
import { ListPage } from '../../../components/pages/ListPage';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { IconLine } from '../../../components/texts/IconLine';
import { ShortText } from '../../../components/texts/ShortText';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useRecord } from '../../../hooks/useRecord';
import { holdBrowserBack } from '../../../platform/input/browserBack';
import { onHardwareBack } from '../../../platform/input/hardwareBack';
import type { IconName } from '../../../theme/iconName';
import { tint } from '../../../theme/palettes';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../../theme/tokens';
import { formatDateTime } from '../../../utils/dates';
import { eventLook, familyCount } from './eventLooks';
import { TesterName } from './TesterName';

export function Timeline({ tester, onBack }: { tester: TesterSummary; onBack: () => void }) {
  const [open, setOpen] = useState<number | null>(null);
  const { id } = tester;
  const record = useRecord(['admin', 'tester', id], () => testers.timeline(id!), {
    freshFor: 0,
    enabled: id !== undefined,
    onlyNew: true,
    refusal: 'Erreur lors du chargement de la timeline.',
  });
  const { data, isLoading, failure, retry } = record;
  useBackStep(onBack);
  return (
    <Page right={false} onBack={onBack} backLabel="Retour à la liste des testeurs">
      <TesterHead tester={data?.user ?? tester} />
      {data && <Summary report={data} />}
      {isLoading && <PageNotice isWaiting text="Chargement de la timeline…" />}
      {failure && (
        <PageNotice icon="alert-triangle" color={Colors.danger} text={failure}>
          <Button label="Réessayer" accessibilityLabel="Réessayer le chargement" onPress={retry} />
        </PageNotice>
      )}
      {!isLoading && !failure && (
        <ListPage
          embedded
          list={listOfRecord(record, data?.events ?? [])}
          keyOf={(_, index) => String(index)}
          renderItem={({ item, index }) => (
            <EventCard
              event={item}
              isOpen={open === index}
              onPress={() => setOpen(open === index ? null : index)}
            />
          )}
          empty={{
            icon: 'activity',
            title: 'Aucun événement',
            subtitle: "Ce testeur n'a encore aucune action enregistrée.",
          }}
          end={null}
          contentContainerStyle={styles.rows}
        />
      )}
    </Page>
  );
}

/** Back returns to the list of testers, a step of the same page, instead of leaving the page. */
function useBackStep(onBack: () => void): void {
  const goBack = useEffectEvent(onBack);
  const isInFront = useIsInFront();
  useEffect(() => {
    // Back must close the page that lies over this one.
    if (!isInFront) return;
    const stopPhone = onHardwareBack(() => {
      goBack();
      return true;
    });
    const stopBrowser = holdBrowserBack(() => goBack());
    return () => {
      stopPhone();
      stopBrowser();
    };
  }, [isInFront]);

  // For the swipe back on iPhones. Other ways out, such as a tapped notification, still close the page.
  const navigation = useNavigation();
  usePreventRemove(true, ({ data: { action } }) => {
    if (action.type === 'POP') onBack();
    else navigation.dispatch(action);
  });
}

function TesterHead({ tester }: { tester: NonNullable<TesterTimelineReport['user']> }) {
  const { name, email, phone, role, avatar_url, uuid } = tester;
  const joined = tester.created_at_formatted || formatDateTime(tester.created_at);
  const seen = tester.last_login_at_formatted || formatDateTime(tester.last_login_at) || 'jamais';
  return (
    <View style={styles.head}>
      <Avatar uri={avatar_url} name={name} size={56} userUuid={uuid} />
      <View style={layout.lines}>
        <TesterName name={name} role={role} />
        <IconLine icon="mail" text={email} />
        <IconLine icon="phone" text={phone} />
        <IconLine icon="user-plus" text={`Inscrit le ${joined}`} />
        <IconLine icon="log-in" text={`Dernière connexion : ${seen}`} />
      </View>
    </View>
  );
}

function Summary({ report }: { report: TesterTimelineReport }) {
  const { summary = {}, events = [], totalEvents } = report;
  const families = Object.entries(summary);
  if (families.length === 0) return null;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.summary}
      contentContainerStyle={styles.chips}
    >
      {families.map(([key, value]) => (
        <CountChip key={key} {...familyCount(key, value)} />
      ))}
      <CountChip icon="activity" text={`${totalEvents ?? events.length} total`} isTotal />
    </ScrollView>
  );
}

interface CountProps {
  icon: IconName;
  text: string;
  isTotal?: boolean;
}

const CountChip = ({ icon, text, isTotal = false }: CountProps) => (
  <View style={[styles.chip, isTotal && styles.total]}>
    <Icon name={icon} size={12} color={isTotal ? Colors.gold : Colors.textMuted} />
    <Text style={[texts.fine, isTotal && texts.accent]}>{text}</Text>
  </View>
);

interface EventProps {
  event: TesterEvent;
  isOpen: boolean;
  onPress: () => void;
}

function EventCard({ event, isOpen, onPress }: EventProps) {
  const { type, label, meta, timestamp, timestampFormatted } = event;
  const look = eventLook(type);
  const color = Colors[look.color] as string;
  const hasMeta = !!meta && Object.keys(meta).length > 0;
  return (
    <View style={styles.card}>
      <Touch
        label={`${label}. Toucher pour ${isOpen ? 'masquer' : 'afficher'} les métadonnées`}
        onPress={onPress}
        style={styles.event}
      >
        <View style={[styles.disc, { backgroundColor: tint(color, 0.08) }]}>
          <Icon name={look.icon} size={16} color={color} />
        </View>
        <View style={layout.lines}>
          <View style={styles.line}>
            <ShortText lines={1} style={[texts.fine, styles.type]}>
              {type?.toLowerCase()}
            </ShortText>
            <Text style={texts.fine}>{timestampFormatted || formatDateTime(timestamp)}</Text>
          </View>
          <Text style={texts.medium}>{label}</Text>
          {!isOpen && hasMeta && <Text style={texts.fine}>Toucher pour voir les métadonnées</Text>}
        </View>
      </Touch>
      {/* Outside the pressable line: selecting text here must not close the entry. */}
      {isOpen && (
        <View style={styles.meta}>
          <Text style={texts.label}>Métadonnées (debug)</Text>
          <Text selectable style={[texts.code, styles.json]}>
            {JSON.stringify(meta ?? {}, null, 2)}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  head: { flexDirection: 'row', gap: 12, padding: Spacing.md, paddingTop: Spacing.sm },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: Spacing.sm,
    rowGap: 2,
  },
  type: { flexGrow: 1, flexShrink: 1 },
  summary: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: 6, paddingHorizontal: Spacing.md, paddingBottom: Spacing.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  total: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  rows: { gap: Spacing.sm, paddingTop: Spacing.md },
  card: {
    ...frame(),
  },
  event: { flexDirection: 'row', gap: 12, padding: 12 },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 34,
    height: 34,
    borderRadius: 17,
  },
  meta: {
    gap: 4,
    margin: 12,
    marginTop: 0,
    padding: 10,
    borderRadius: Radius.sm,
    backgroundColor: Colors.bgCardDeep,
  },
  json: { fontSize: 12, lineHeight: 17 },
}));
