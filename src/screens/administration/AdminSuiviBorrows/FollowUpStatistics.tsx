import { Text, View } from 'react-native';

import type { ApiResponse } from '../../../api/client/api';
import {
  countOf,
  type SuiviFigures,
  type SuiviKpis,
  type SuiviRepartitionEntry,
} from '../../../api/followUp';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yText, MIN_TAP_SIZE } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { FigureTiles } from './Figures';
import { useContactActor } from './useContactActor';

/** Sends a view's request, and takes the figures that stand above all views from its answer. */
export type WithFigures = <Data extends SuiviFigures>(
  ask: () => Promise<ApiResponse<Data>>,
) => Promise<ApiResponse<Data>>;

const HOLDERS_SHOWN = 5;

interface Props {
  kpis?: SuiviKpis;
  isOpen: boolean;
  onToggle: () => void;
  isBreakdownOpen: boolean;
  onToggleBreakdown: () => void;
}

export function FollowUpStatistics({
  kpis,
  isOpen,
  onToggle,
  isBreakdownOpen,
  onToggleBreakdown,
}: Props) {
  const { t } = useLanguage();
  const holders = kpis?.repartition?.slice(0, HOLDERS_SHOWN) ?? [];
  return (
    <View style={layout.stack}>
      <ToggleLine
        icon="bar-chart-2"
        title={t('suivi.kpiSectionTitle')}
        isOpen={isOpen}
        label={t(isOpen ? 'suivi.kpiHide' : 'suivi.kpiShow')}
        onPress={onToggle}
      />
      {isOpen && !kpis && <TilePlaceholders />}
      {isOpen && kpis && (
        <FigureTiles
          figures={[
            { label: t('suivi.kpiActive'), value: countOf(kpis.demandesActives) },
            { label: t('suivi.kpiIndispo'), value: countOf(kpis.indisponibilites) },
            { label: t('suivi.kpiAttente7j'), value: countOf(kpis.enAttente7j) },
            { label: t('suivi.kpiExpirees30j'), value: countOf(kpis.expirees30j) },
          ]}
        />
      )}
      {holders.length > 0 && (
        <Card style={styles.box}>
          <ToggleLine
            icon="users"
            title={t('suivi.kpiRepartition')}
            isOpen={isBreakdownOpen}
            label={t(isBreakdownOpen ? 'suivi.repartHide' : 'suivi.repartShow')}
            onPress={onToggleBreakdown}
          />
          {isBreakdownOpen &&
            holders.map((holder, index) => (
              <HolderLine key={holder.actorId ?? `holder-${index}`} holder={holder} />
            ))}
        </Card>
      )}
    </View>
  );
}

interface ToggleProps {
  icon: IconName;
  title: string;
  isOpen: boolean;
  label: string;
  onPress: () => void;
}

const ToggleLine = ({ icon, title, isOpen, label, onPress }: ToggleProps) => (
  <Touch label={label} aria-expanded={isOpen} onPress={onPress} style={styles.line}>
    <Icon name={icon} size={16} />
    <Text style={[texts.medium, layout.fill]}>{title}</Text>
    <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={Colors.textMuted} />
  </Touch>
);

function HolderLine({ holder }: { holder: SuiviRepartitionEntry }) {
  const { t } = useLanguage();
  const contact = useContactActor();
  const { actorUuid, actorName, isRelayMember, demandes } = holder;
  const chip = t(isRelayMember ? 'suivi.relayChip' : 'suivi.standardChip');
  const spoken = `${actorName ?? '—'}, ${chip}, ${countOf(demandes)}`;
  const canWrite = !!actorUuid && !isRelayMember;
  const line = (
    <>
      <Icon name="user" size={14} color={isRelayMember ? Colors.gold : Colors.textMuted} />
      <View style={styles.who}>
        <Text style={[texts.small, styles.holder]}>{actorName || '—'}</Text>
        <StatusBadge
          label={chip}
          variant={isRelayMember ? 'gold' : 'neutral'}
          style={styles.chip}
        />
      </View>
      <Text style={[texts.small, styles.count]}>{`— ${countOf(demandes)}`}</Text>
      {canWrite && <Icon name="message-circle" size={16} />}
    </>
  );
  if (!canWrite) {
    return (
      <View {...a11yText(spoken)} style={styles.line}>
        {line}
      </View>
    );
  }
  return (
    <Touch
      label={`${spoken} — ${t('suivi.contactHint')}`}
      onPress={() => contact(actorUuid, actorName)}
      style={styles.line}
    >
      {line}
    </Touch>
  );
}

const TilePlaceholders = () => (
  <View style={layout.wrap}>
    {['active', 'unavailable', 'waiting', 'expired'].map((tile) => (
      <SkeletonBlock key={tile} height={66} borderRadius={Radius.md} style={styles.tile} />
    ))}
  </View>
);

const styles = themedStyles(() => ({
  box: { paddingVertical: 2, paddingHorizontal: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: MIN_TAP_SIZE },
  who: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: Spacing.sm,
    rowGap: 2,
    paddingVertical: 4,
  },
  holder: { flexShrink: 1, color: Colors.text },
  chip: { alignSelf: 'center' },
  count: { flexShrink: 0 },
  tile: { flexGrow: 1, flexBasis: '46%' },
}));
