import { Text, View } from 'react-native';

import { salonPanels, type SalonEvent, type SalonMilestone } from '../../../../api/salonPanels';
import { Touch } from '../../../../components/buttons/Touch';
import { Icon } from '../../../../components/icons/Icon';
import { Chip } from '../../../../components/inputs/Chip';
import { FieldLabel } from '../../../../components/inputs/FieldLabel';
import { Input } from '../../../../components/inputs/Input';
import { Card } from '../../../../components/lists/Card';
import { SkeletonBlock } from '../../../../components/lists/SkeletonBlock';
import { EmptyState } from '../../../../components/pages/EmptyState';
import { ShortText } from '../../../../components/texts/ShortText';
import { useRecord } from '../../../../hooks/useRecord';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';
import { formatDate, formatDay } from '../../../../utils/dates';
import type { SalonPanelProps } from '../../shared/useSalon';
import { CapitalsBadge } from './CapitalsBadge';
import { PanelFailure } from './PanelFailure';
import { labelIn, PanelHeader } from './PanelHeader';
import { usePanelSend } from './usePanelSend';
import { useWritingSheet, type WritingSheetState } from './useWritingSheet';
import { WritingSheet } from './WritingSheet';

const NOTHING = { title: '', date: '', description: '', milestone: '' };

const timeOf = ({ event_date: date }: SalonEvent) => Date.parse(date ?? '') || 0;

export function EventsPanel({ salon: { uuid }, isMod, isArchived }: SalonPanelProps) {
  const { send } = usePanelSend(uuid);
  const shows = { shows: [`salons ${uuid}` as const] };
  const record = useRecord(['salon events', uuid], () => salonPanels.events(uuid), shows);
  const { answer, change } = record;
  const events = answer && (answer.data ?? []);
  const { data: milestones = [] } = useRecord(
    ['salon milestones', uuid],
    () => salonPanels.milestones(uuid),
    shows,
  );
  const sheet = useWritingSheet(`event ${uuid}`, NOTHING);

  const create = async () => {
    const { title, date, description, milestone } = sheet.values;
    const details = description.trim();
    const event = {
      title: title.trim(),
      eventDate: date.trim(),
      ...(details && { description: details }),
      ...(milestone && { milestoneId: milestone }),
    };
    const created = await send(() => salonPanels.addEvent(uuid, event), {
      done: 'Événement créé.',
    });
    const made = created?.data;
    if (made) change((all) => [made, ...all.filter((each) => each.uuid !== made.uuid)]);
    return created;
  };
  const remove = async (event: string) => {
    const isGone = await send(() => salonPanels.removeEvent(uuid, event), {
      key: event,
      done: 'Événement supprimé.',
    });
    if (isGone) change((all) => all.filter((each) => each.uuid !== event));
  };
  return (
    <View style={styles.panel}>
      <PanelHeader
        icon="calendar"
        title="Événements"
        add={
          isMod && {
            label: 'Créer',
            accessibilityLabel: labelIn(isArchived, 'Créer un événement'),
            disabled: isArchived,
            onPress: sheet.open,
          }
        }
      />
      {record.isLoading && <SkeletonBlock height={90} borderRadius={Radius.lg} />}
      {!events && record.failure && <PanelFailure record={record} />}
      {events?.length === 0 && (
        <EmptyState
          icon="calendar"
          title="Aucun événement à venir"
          subtitle={
            isMod
              ? 'Créez un événement pour organiser une rencontre ou une discussion.'
              : 'Les modérateurs peuvent créer des événements.'
          }
        />
      )}
      {[...(events ?? [])]
        .sort((a, b) => timeOf(a) - timeOf(b))
        .map((event) => (
          <EventCard
            key={event.uuid}
            event={event}
            milestones={milestones}
            isArchived={isArchived}
            onRemove={isMod ? () => void remove(event.uuid) : undefined}
          />
        ))}
      <EventSheet sheet={sheet} milestones={milestones} onCreate={create} />
    </View>
  );
}

interface CardProps {
  event: SalonEvent;
  milestones: SalonMilestone[];
  isArchived: boolean;
  onRemove?: () => void;
}

const partOf = (event: SalonEvent, part: Intl.DateTimeFormatOptions) =>
  formatDate(event.event_date, {
    weekday: undefined,
    day: undefined,
    month: undefined,
    year: undefined,
    ...part,
  });

function EventCard({ event, milestones, isArchived, onRemove }: CardProps) {
  const { title, description, milestoneId } = event;
  const milestone =
    event.milestone_title ??
    (milestoneId && milestones.find(({ uuid }) => uuid === milestoneId)?.title);
  const day = formatDay(event.event_date);
  return (
    <Card style={styles.card}>
      <View style={styles.date}>
        <Text style={styles.day}>{partOf(event, { day: 'numeric' }) || '—'}</Text>
        <Text style={[texts.label, texts.accent]}>{partOf(event, { month: 'short' })}</Text>
      </View>
      <View style={styles.texts}>
        <ShortText lines={2} style={texts.strong}>
          {title}
        </ShortText>
        {day ? <Text style={texts.small}>{day}</Text> : null}
        {description ? (
          <Text numberOfLines={3} style={texts.body}>
            {description}
          </Text>
        ) : null}
        {milestone ? <CapitalsBadge icon="flag" label={milestone} /> : null}
      </View>
      {onRemove && (
        <Touch
          label={labelIn(isArchived, `Supprimer l'événement ${title}`)}
          disabled={isArchived}
          onPress={onRemove}
          style={[layout.tap, isArchived && styles.faded]}
        >
          <Icon name="trash-2" size={18} color={Colors.danger} />
        </Touch>
      )}
    </Card>
  );
}

interface SheetProps {
  sheet: WritingSheetState<typeof NOTHING>;
  milestones: SalonMilestone[];
  onCreate: () => Promise<unknown>;
}

function EventSheet({ sheet, milestones, onCreate }: SheetProps) {
  const { title, date, milestone } = sheet.values;
  const place = milestones.findIndex(({ uuid }) => uuid === milestone);
  const field = (name: keyof typeof NOTHING) => ({
    value: sheet.values[name],
    onChangeText: (text: string) => sheet.change({ [name]: text }),
  });
  return (
    <WritingSheet
      title="Nouvel événement"
      sheet={sheet}
      isComplete={title.trim() !== '' && date.trim() !== ''}
      action={{
        label: 'Créer',
        accessibilityLabel: "Créer l'événement",
        onPress: () => sheet.save(onCreate),
      }}
    >
      <Input
        required
        label="Titre"
        placeholder="ex. Rencontre autour du Chapitre 5"
        maxLength={100}
        {...field('title')}
      />
      <Input
        required
        label="Date (YYYY-MM-DD)"
        placeholder="2024-12-31"
        maxLength={20}
        {...field('date')}
      />
      <Input
        multiline
        label="Description (optionnel)"
        placeholder="Détails de l'événement…"
        maxLength={1000}
        {...field('description')}
        inputStyle={styles.description}
      />
      {milestones.length > 0 && (
        <>
          <FieldLabel>Jalon associé (optionnel)</FieldLabel>
          <Chip
            icon="flag"
            label={milestone ? milestones[place]?.title || 'Jalon' : 'Aucun jalon'}
            accessibilityLabel="Sélectionner un jalon associé"
            active={milestone !== ''}
            // Each press chooses the next milestone, and none after the last.
            onPress={() => sheet.change({ milestone: milestones[place + 1]?.uuid ?? '' })}
            style={styles.milestone}
          />
        </>
      )}
    </WritingSheet>
  );
}

const styles = themedStyles(() => ({
  panel: { paddingHorizontal: Spacing.md },
  card: { flexDirection: 'row', gap: 12, marginBottom: 12 },
  date: { alignItems: 'center', minWidth: 44 },
  day: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 24, lineHeight: 30 },
  texts: { flex: 1, gap: Spacing.xs },
  faded: { opacity: 0.5 },
  description: { minHeight: 80 },
  milestone: { alignSelf: 'flex-start', marginTop: Spacing.xs, marginBottom: Spacing.md },
}));
