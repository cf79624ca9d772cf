import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touch } from '../../../components/buttons/Touch';
import { Viewfinder } from '../../../components/camera/Viewfinder';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr, MIN_TAP_SIZE, minHitSlop } from '../../../platform/a11y';
import { CodeScanner } from '../../../platform/views/CodeScanner';
import { OneLineText } from '../../../platform/views/OneLineText';
import { OnDark } from '../../../theme/onDark';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  onCode: (text: string) => void;
  onType: () => void;
  onCancel: () => void;
}

export function BarcodePage({ onCode, onType, onCancel }: Props) {
  const { t } = useLanguage();
  const [hasTorch, setTorch] = useState(false);
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <StatusBar style="light" />
      <View style={styles.bar}>
        <Touch
          label="Annuler"
          hitSlop={minHitSlop}
          onPress={onCancel}
          style={[layout.tap, styles.cancel]}
        >
          <Icon name="x" size={18} color={OnDark.text} />
          <Text style={styles.cancelText}>Annuler</Text>
        </Touch>
        <View {...a11yHdr()} style={styles.heading}>
          <Icon name="camera" size={18} color={OnDark.gold} />
          <OneLineText style={styles.title}>{t('isbn.title')}</OneLineText>
        </View>
        <View style={styles.side}>
          <IconTouchable
            name="zap"
            size={20}
            color={hasTorch ? OnDark.gold : OnDark.muted}
            accessibilityLabel={hasTorch ? 'Désactiver le flash' : 'Activer le flash'}
            hitSlop={minHitSlop}
            onPress={() => setTorch(!hasTorch)}
          />
        </View>
      </View>
      <View style={styles.picture}>
        {useIsInFront() && (
          <CodeScanner
            codes={['ean13', 'ean8', 'upc_a', 'code39', 'code128']}
            onCode={onCode}
            torch={hasTorch}
          />
        )}
        <ScanGuide onType={onType} />
      </View>
    </SafeAreaView>
  );
}

function ScanGuide({ onType }: { onType: () => void }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Viewfinder width={280} height={168} color={OnDark.gold} inside={<View style={styles.line} />}>
      <View style={[styles.below, { paddingBottom: Spacing.md + bottom }]}>
        <Text style={styles.hint}>
          {
            "Alignez le code-barres du livre dans le cadre\n(généralement au dos, près de l'ISBN-13)"
          }
        </Text>
        <Touch label="Saisir l'ISBN manuellement" onPress={onType} style={styles.button}>
          <Icon name="edit-3" size={16} color={OnDark.gold} />
          <Text style={styles.buttonText}>{"Saisir l'ISBN manuellement"}</Text>
        </Touch>
      </View>
    </Viewfinder>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: OnDark.bar },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
  },
  cancel: { flexDirection: 'row', gap: 6 },
  cancelText: { color: OnDark.text, fontFamily: Typography.sansMedium, fontSize: 14 },
  heading: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
  },
  title: { flexShrink: 1, color: OnDark.text, fontFamily: Typography.serif, fontSize: 18 },
  // As wide as "Annuler" across the bar, so that the title stands in the middle.
  side: { minWidth: 76, alignItems: 'flex-end' },
  picture: { flex: 1, overflow: 'hidden', backgroundColor: '#000' },
  line: { height: 1, marginHorizontal: Spacing.md, backgroundColor: OnDark.gold },
  below: {
    alignItems: 'center',
    gap: Spacing.lg,
    paddingHorizontal: Spacing.sm,
    paddingTop: Spacing.lg,
  },
  hint: {
    color: OnDark.text,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 21,
    textAlign: 'center',
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: Spacing.md,
    borderWidth: 1,
    borderColor: OnDark.gold,
    borderRadius: Radius.full,
  },
  buttonText: { color: OnDark.gold, fontFamily: Typography.sansMedium, fontSize: 14 },
}));
