import { Text, View } from 'react-native';

import { countOf, type CoverageProposal } from '../../../api/followUp';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { Roomy } from '../../../components/texts/Roomy';
import { ShortText } from '../../../components/texts/ShortText';
import type { Translate } from '../../../i18n/createTranslate';
import { useLanguage } from '../../../i18n/LanguageProvider';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { type Figure, FigureCells } from './Figures';
import { useContactActor } from './useContactActor';

function priorityOf(priority: CoverageProposal['priority'], t: Translate) {
  switch (priority) {
    case 'haute':
      return {
        variant: 'warning',
        icon: 'alert-triangle',
        label: t('suivi.covPrioHaute'),
      } as const;
    case 'moyenne':
      return { variant: 'neutral', icon: 'clock', label: t('suivi.covPrioMoyenne') } as const;
    default:
      return { variant: 'neutral', icon: 'eye', label: t('suivi.covPrioFaible') } as const;
  }
}

type Near = CoverageProposal['nearest'];

const nearText = (
  near: NonNullable<Near>,
  key: 'suivi.covNearest' | 'suivi.covNearestActive',
  t: Translate,
) =>
  near.distanceKm == null
    ? t('suivi.covNearestNoKm', { name: near.name })
    : t(key, { name: near.name, km: near.distanceKm });

export function ProposalCard({ proposal }: { proposal: CoverageProposal }) {
  const { t } = useLanguage();
  const { ville, origin, nearest, nearestActif, geoQuality } = proposal;
  const days = proposal.windowDays ?? 90;
  const zone = proposal.zone || '—';
  const inactive = countOf(proposal.relaisInactifs);
  const members = countOf(proposal.membres);
  const isFromMembers = origin === 'membres';
  const priority = priorityOf(proposal.priority, t);
  const source = t(isFromMembers ? 'suivi.covOriginMembres' : 'suivi.covOriginDemande');

  const demand = { label: t('suivi.covDemandes', { days }), value: countOf(proposal.demandes90j) };
  const inhabitants = { label: t('suivi.covMembres'), value: members };
  const gap = {
    label: t('suivi.covEcart'),
    value: nearest?.distanceKm == null ? '—' : t('suivi.covKm', { n: nearest.distanceKm }),
  };
  const located = {
    label: t('suivi.covGeoloc'),
    value: `${countOf(proposal.membresGeoloc)}/${members}`,
  };
  const waiting = { label: t('suivi.covEnAttente'), value: countOf(proposal.enAttente) };
  const figures: Figure[] = isFromMembers
    ? [inhabitants, located, demand, gap]
    : [demand, waiting, inhabitants, gap];
  const label = [
    zone,
    priority.label,
    source,
    `${inhabitants.label} : ${members}`,
    `${demand.label} : ${demand.value}`,
  ].join(', ');
  return (
    <View role="group" accessibilityLabel={label}>
      <Card style={styles.card}>
        <View style={styles.head}>
          <Roomy style={styles.place}>
            <Icon name="map-pin" size={16} />
            <View style={layout.shrink}>
              <Text style={texts.strong}>{zone}</Text>
              {ville && ville !== proposal.zone ? <Text style={texts.fine}>{ville}</Text> : null}
            </View>
          </Roomy>
          <StatusBadge {...priority} />
        </View>
        <View style={styles.chips}>
          <StatusBadge
            variant="gold"
            label={t(proposal.typeReco === 'depot' ? 'suivi.covRecoDepot' : 'suivi.covRecoMember')}
          />
          <StatusBadge variant="violet" label={source} />
          {inactive > 0 && (
            <StatusBadge variant="gold" label={t('suivi.covInactiveRelays', { n: inactive })} />
          )}
          <StatusBadge label={t('suivi.covScore', { n: countOf(proposal.score) })} />
          {geoQuality === 'inconnue' && <StatusBadge label={t('suivi.covGeoUnknown')} />}
          {geoQuality === 'partielle' && <StatusBadge label={t('suivi.covGeoPartielle')} />}
        </View>
        <FigureCells figures={figures} />
        <IconLine
          icon="navigation"
          text={nearest ? nearText(nearest, 'suivi.covNearest', t) : t('suivi.covNearestNone')}
        />
        {inactive > 0 && nearestActif && (
          <IconLine
            icon="zap-off"
            color={Colors.gold}
            text={nearText(nearestActif, 'suivi.covNearestActive', t)}
          />
        )}
        <Candidates proposal={proposal} />
        <TopBooks books={proposal.topBooks} />
      </Card>
    </View>
  );
}

function Candidates({ proposal }: { proposal: CoverageProposal }) {
  const { t } = useLanguage();
  const contact = useContactActor();
  const { zone, ville, candidates } = proposal;
  if (!candidates?.length) return null;
  return (
    <TextLine icon="user">
      {`${t('suivi.covCandidates')} — `}
      {candidates.map(({ uuid, name, livres }, index) => {
        const text = `${name ?? '—'}${livres == null ? '' : t('suivi.covCandBooks', { n: countOf(livres) })}`;
        const prefill = t('suivi.covCandPrefill', { name, zone: zone || ville });
        return (
          <Text key={uuid ?? index}>
            {index > 0 && ' · '}
            {uuid ? (
              <Text
                accessibilityRole="link"
                onPress={() => contact(uuid, name, prefill)}
                style={[texts.accent, styles.link]}
              >
                {text}
              </Text>
            ) : (
              text
            )}
          </Text>
        );
      })}
    </TextLine>
  );
}

function TopBooks({ books }: { books: CoverageProposal['topBooks'] }) {
  const { t } = useLanguage();
  if (!books?.length) return null;
  const titles = books.map(
    ({ title, n }) => `${title ?? '—'}${countOf(n) > 1 ? ` ×${countOf(n)}` : ''}`,
  );
  return <TextLine icon="book">{`${t('suivi.covTopBooks')} — ${titles.join(', ')}`}</TextLine>;
}

const TextLine = ({ icon, children }: { icon: IconName; children: React.ReactNode }) => (
  <View style={styles.textLine}>
    <View style={styles.icon}>
      <Icon name={icon} size={14} color={Colors.textMuted} />
    </View>
    <ShortText lines={2} style={[texts.small, layout.fill]}>
      {children}
    </ShortText>
  </View>
);

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, padding: 12 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  place: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  textLine: { flexDirection: 'row', gap: 8 },
  icon: { height: 19, justifyContent: 'center' },
  link: { textDecorationLine: 'underline' },
}));
