import { Text, View } from 'react-native';

import {
  countOf,
  type CoveredZone,
  type SuiviCoverage,
  type WatchZone,
} from '../../../api/followUp';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ScrollPage, type Pullable } from '../../../components/pages/ScrollPage';
import { Roomy } from '../../../components/texts/Roomy';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { FigureTiles } from './Figures';
import { ProposalCard } from './ProposalCard';

/** The translations have only plurals, some with a blank before them. */
const withNoun = (count: number, noun: string) =>
  `${count} ${(count === 1 ? noun.replace(/s$/, '') : noun).trim()}`;

interface Props {
  coverage: SuiviCoverage;
  record: Pullable;
}

export function CoverageList({ coverage, record }: Props) {
  const { t } = useLanguage();
  const { kpis = {}, windowDays, coverRadiusKm } = coverage;
  const { proposals = [], covered = [], watch = [] } = coverage;
  const depots = countOf(kpis.depotsActifs);
  const members = countOf(kpis.membresRelaisActifs);
  const inactive = countOf(kpis.relaisInactifs);
  const inhabited = countOf(kpis.zonesPresence);
  const outside = countOf(kpis.membresHorsCouverture);
  return (
    <ScrollPage embedded records={[record]} contentContainerStyle={styles.parts}>
      <Text style={[texts.small, texts.italic]}>
        {t('suivi.covHint', { days: windowDays ?? 90, km: coverRadiusKm ?? 3 })}
      </Text>
      <FigureTiles
        figures={[
          {
            label: t('suivi.covKpiZonesADeployer'),
            value: countOf(kpis.zonesADeployer),
            hint:
              inhabited === 1
                ? t('suivi.covKpiPresenceHintOne')
                : inhabited > 0 && t('suivi.covKpiPresenceHint', { n: inhabited }),
          },
          {
            label: t('suivi.covKpiHorsCouv'),
            value: `${countOf(kpis.partHorsCouverturePct)} %`,
            hint:
              outside === 1
                ? t('suivi.covKpiMembresHintOne')
                : outside > 0 && t('suivi.covKpiMembresHint', { n: outside }),
          },
          {
            label: t('suivi.covKpiRelais'),
            value: depots + members,
            hint: [
              withNoun(depots, t('suivi.covRelayDepot')),
              withNoun(members, t('suivi.covRelayMember')),
              ...(inactive > 0 ? [t('suivi.covInactiveCount', { n: inactive })] : []),
            ].join(' · '),
          },
          { label: t('suivi.covKpiCouvertes'), value: countOf(kpis.zonesCouvertes) },
        ]}
      />
      <SectionTitle>{t('suivi.covProposalsTitle')}</SectionTitle>
      {proposals.length === 0 && (
        <EmptyState
          icon="check-circle"
          title={t('suivi.covEmptyTitle')}
          subtitle={t('suivi.covEmptySub')}
        />
      )}
      {proposals.map((proposal, index) => (
        <ProposalCard key={index} proposal={proposal} />
      ))}
      {covered.length > 0 && <SectionTitle>{t('suivi.covCoveredTitle')}</SectionTitle>}
      {covered.map((zone, index) => (
        <CoveredCard key={index} area={zone} />
      ))}
      {watch.length > 0 && (
        <>
          <SectionTitle>{t('suivi.covWatchTitle')}</SectionTitle>
          <Card style={styles.card}>
            {watch.map((zone, index) => (
              <WatchLine key={index} area={zone} />
            ))}
          </Card>
        </>
      )}
    </ScrollPage>
  );
}

function CoveredCard({ area }: { area: CoveredZone }) {
  const { t } = useLanguage();
  const zone = area.zone || '—';
  const waiting = countOf(area.enAttente);
  const members = countOf(area.membres);
  const demand = `${t('suivi.covDemandes', { days: 90 })} : ${countOf(area.demandes90j)}`;
  const facts = [
    demand,
    waiting && `${t('suivi.covEnAttente')} : ${waiting}`,
    members && `${t('suivi.covMembres')} : ${members}`,
  ];
  return (
    <View role="group" accessibilityLabel={`${zone}, ${demand}`}>
      <Card style={styles.card}>
        <View style={[layout.row, layout.wrap]}>
          <Icon name="map-pin" size={16} color={Colors.success} />
          <Roomy>
            <Text style={texts.strong}>{zone}</Text>
            <Text style={texts.fine}>{facts.filter(Boolean).join(' · ')}</Text>
          </Roomy>
          {area.sature ? (
            <StatusBadge variant="warning" icon="alert-triangle" label={t('suivi.covSature')} />
          ) : (
            <StatusBadge variant="success" icon="check-circle" label={t('suivi.covCouvert')} />
          )}
        </View>
        {area.relays?.map(({ kind, name, distanceKm, stockees, pending, inactif }, index) => (
          <View key={index} style={[layout.row, !!inactif && styles.faint]}>
            <Icon name={kind === 'depot' ? 'package' : 'user'} size={14} color={Colors.textMuted} />
            <Text style={[texts.small, layout.fill]}>
              {[
                name || '—',
                ...(distanceKm == null ? [] : [t('suivi.covKm', { n: distanceKm })]),
                `${t('suivi.actorStockees')} : ${countOf(stockees)}`,
                t('suivi.covPendingShort', { n: countOf(pending) }),
                ...(inactif ? [t('suivi.covRelayInactive')] : []),
              ].join(' · ')}
            </Text>
          </View>
        ))}
      </Card>
    </View>
  );
}

function WatchLine({ area }: { area: WatchZone }) {
  const { t } = useLanguage();
  const { zone, ville, nearest } = area;
  const members = countOf(area.membres);
  const facts = [
    withNoun(countOf(area.demandes90j), t('suivi.covWatchDem')),
    ...(members ? [withNoun(members, t('suivi.covWatchMem'))] : []),
    nearest?.distanceKm == null ? '—' : t('suivi.covKm', { n: nearest.distanceKm }),
  ];
  return (
    <View style={[layout.row, layout.wrap]}>
      <Icon name="clock" size={14} color={Colors.textMuted} />
      <Roomy>
        <Text style={[texts.small, styles.place]}>
          {`${zone || '—'}${ville && ville !== zone ? ` (${ville})` : ''}`}
        </Text>
      </Roomy>
      <Text style={texts.fine}>{facts.join(' · ')}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  parts: { gap: 12, paddingTop: Spacing.xs },
  card: { gap: Spacing.sm, padding: 12 },
  faint: { opacity: 0.8 },
  place: { color: Colors.text },
}));
