import { Text, View } from 'react-native';

import { countOf, type Count, type SuiviActor } from '../../../api/followUp';
import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { FigureCells } from './Figures';
import { useContactActor } from './useContactActor';

export function HolderCard({ actor }: { actor: SuiviActor }) {
  const { t } = useLanguage();
  const contact = useContactActor();
  const { actorUuid, actorKind, isRelayMember, actorCity, congestion, stockeesDispo } = actor;
  const name = actor.actorName || '—';
  const isStandard = actorKind === 'member' && !isRelayMember;
  const score = t('suivi.congestionDetail', { n: countOf(actor.congestionScore) });
  const days = (value?: Count) => (value == null ? '—' : t('suivi.ageDays', { n: value }));
  return (
    <View role="group" accessibilityLabel={congestion ? `${name}, ${score}` : name}>
      <Card style={styles.card}>
        <View style={styles.head}>
          <Avatar name={actor.actorName} size={36} />
          <View style={layout.lines}>
            <Text style={texts.strong}>{name}</Text>
            <View style={layout.wrap}>
              {isRelayMember ? <StatusBadge variant="gold" label={t('suivi.relayChip')} /> : null}
              {actorKind === 'depot' && <StatusBadge variant="gold" label={t('suivi.depotChip')} />}
              {isStandard && <StatusBadge label={t('suivi.standardChip')} />}
              {congestion ? (
                <StatusBadge variant="warning" icon="alert-triangle" label={score} />
              ) : null}
            </View>
          </View>
        </View>
        <IconLine icon="map-pin" text={actorCity} />
        <FigureCells
          figures={[
            {
              label: t('suivi.actorStockees'),
              value: countOf(actor.stockees),
              hint: stockeesDispo != null && t('suivi.actorDispo', { n: countOf(stockeesDispo) }),
            },
            { label: t('suivi.actorVerrouillees'), value: countOf(actor.verrouillees) },
            { label: t('suivi.actorAttente'), value: countOf(actor.demandesEnAttente) },
            {
              label: t('suivi.actorCoincees'),
              value: countOf(actor.relayees) + countOf(actor.sansReponse),
            },
            { label: t('suivi.actorTransferts'), value: countOf(actor.transferts30j) },
            { label: t('suivi.actorReactivite'), value: days(actor.reactiviteMedianeJ) },
            { label: t('suivi.actorPlusAncienne'), value: days(actor.plusAncienneJ) },
          ]}
        />
        {isStandard && actorUuid ? (
          <Button
            size="card"
            look="outline"
            icon="message-circle"
            label={t('suivi.contactBtn')}
            accessibilityLabel={`${t('suivi.contactBtn')} — ${name}`}
            onPress={() => contact(actorUuid, actor.actorName)}
          />
        ) : null}
      </Card>
    </View>
  );
}

export const HolderPlaceholder = () => (
  <Card style={styles.card}>
    <View style={styles.head}>
      <SkeletonBlock width={36} height={36} borderRadius={18} />
      <View style={[layout.lines, styles.lines]}>
        <SkeletonBlock width="70%" height={15} />
        <SkeletonBlock width="40%" height={12} />
      </View>
      <SkeletonBlock width={90} height={22} borderRadius={6} />
    </View>
    <View style={layout.wrap}>
      {['stock', 'locked', 'waiting', 'stuck'].map((cell) => (
        <SkeletonBlock key={cell} height={34} style={styles.cell} />
      ))}
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  card: { gap: 12, padding: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { gap: 6 },
  cell: { flexGrow: 1, flexBasis: '46%' },
}));
