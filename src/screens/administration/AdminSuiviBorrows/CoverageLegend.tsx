import { useState } from 'react';
import { Text, View, type ViewProps } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { COVERAGE_COLORS } from '../../../components/map/markerLooks';
import type { CoveragePayload } from '../../../components/map/page/coveragePage';
import { ShortText } from '../../../components/texts/ShortText';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yText, MIN_TAP_SIZE } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, adaptiveShadow } from '../../../theme/tokens';

interface Row {
  label: string;
  color: string;
  isShown: boolean;
  ring?: 'solid' | 'dashed';
  isFaded?: boolean;
}

interface Props extends CoveragePayload, Pick<ViewProps, 'onLayout'> {
  error: string;
}

export function CoverageLegend({ relays, zones, radiusKm, error, onLayout }: Props) {
  const { t } = useLanguage();
  const [isOpen, setOpen] = useState(true);
  const { relay, covered, urgent, watch } = COVERAGE_COLORS;
  const has = (wanted: string) => zones.some(({ kind }) => kind === wanted);
  const rows: Row[] = [
    {
      label: t('suivi.covLegendExisting'),
      color: relay,
      ring: 'solid',
      isShown: relays.length > 0,
    },
    {
      label: t('suivi.covLegendInactive'),
      color: relay,
      isFaded: true,
      isShown: relays.some(({ inactif }) => inactif),
    },
    { label: t('suivi.covLegendCovered'), color: covered, isShown: has('covered') },
    {
      label: t('suivi.covLegendProposed'),
      color: urgent,
      ring: 'dashed',
      isShown: has('proposal'),
    },
    { label: t('suivi.covLegendWatch'), color: watch, isShown: has('watch') },
  ];
  return (
    <View onLayout={onLayout} style={styles.card}>
      <Touch
        label={t(isOpen ? 'suivi.covLegendHide' : 'suivi.covLegendShow')}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={[layout.row, styles.toggle]}
      >
        <Text style={[texts.small, texts.bold, styles.title]}>{t('suivi.covLegendTitle')}</Text>
        <Text style={texts.fine}>{t('suivi.covLegendRadius', { km: radiusKm })}</Text>
        <Icon name={isOpen ? 'chevron-down' : 'chevron-up'} size={18} color={Colors.textMuted} />
      </Touch>
      {isOpen &&
        rows
          .filter(({ isShown }) => isShown)
          .map(({ label, color, ring, isFaded }) => (
            <View key={label} {...a11yText(label)} style={layout.row}>
              <View style={[styles.swatch, ring && { borderColor: color, borderStyle: ring }]}>
                <View style={[styles.dot, { backgroundColor: color }, isFaded && styles.faded]} />
              </View>
              <View style={layout.fill}>
                <OneLineText style={[texts.fine, styles.labelText]}>{label}</OneLineText>
              </View>
            </View>
          ))}
      {isOpen && (
        <ShortText lines={2} style={[texts.fine, styles.hint]}>
          {t('suivi.covMapHint')}
        </ShortText>
      )}
      {error ? (
        <ShortText lines={2} style={texts.error}>
          {error}
        </ShortText>
      ) : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    position: 'absolute',
    right: 12,
    bottom: 12,
    left: 12,
    gap: Spacing.xs,
    paddingHorizontal: 12,
    paddingBottom: Spacing.xs,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().card,
  },
  toggle: { minHeight: MIN_TAP_SIZE },
  title: { flex: 1, color: Colors.text },
  swatch: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: 'transparent',
    borderRadius: 9,
  },
  dot: { width: 9, height: 9, borderRadius: 5 },
  faded: { opacity: 0.35 },
  labelText: { color: Colors.text },
  hint: { marginBottom: Spacing.xs, ...texts.italic },
}));
