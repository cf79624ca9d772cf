import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { Button } from '../../../components/buttons/Button';
import { StepDots } from '../../../components/figures/StepDots';
import { Icon } from '../../../components/icons/Icon';
import { Layer } from '../../../components/sheets/Layer';
import { useDialogTurn } from '../../../hooks/overlayQueue';
import { a11yHdr } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, PHONE_WIDTH, Spacing } from '../../../theme/tokens';

const SEEN = 'tezi_qr_transfer_onboarded';

interface Slide {
  icon: IconName;
  title: string;
  text: string;
}

const FIRST: Slide = {
  icon: 'package',
  title: 'Transferts entre dépôts',
  text: "Les transferts permettent d'envoyer des livres entre points relais, sans déplacement physique.",
};
const SLIDES: Slide[] = [
  FIRST,
  {
    icon: 'send',
    title: 'Émetteur → Récepteur',
    text: "L'émetteur génère un QR, le récepteur le scanne : le livre est transféré d'un dépôt à l'autre.",
  },
  {
    icon: 'repeat',
    title: '2 phases',
    text: "Phase 1 — Envoi : l'émetteur génère, le récepteur scanne.\nPhase 2 — Réception : le récepteur génère, l'émetteur scanne.",
  },
  {
    icon: 'zap',
    title: 'Astuce',
    text: 'Convenez de la date et du lieu via la messagerie avant le transfert.',
  },
];

interface Props {
  isAsked: boolean;
  onClose: () => void;
}

/** Opens by itself until the member has read it to the end or skipped it. */
export function TransferTutorial({ isAsked, onClose }: Props) {
  const [isNew, setNew] = useState(false);
  const comesByItself = useDialogTurn(isNew);

  useEffect(() => {
    AsyncStorage.getItem(SEEN).then(
      (value) => setNew(value !== '1'),
      () => undefined,
    );
  }, []);

  const close = () => {
    setNew(false);
    onClose();
  };
  const finish = () => {
    AsyncStorage.setItem(SEEN, '1').catch(() => undefined);
    close();
  };
  return (
    <Layer
      visible={isAsked || comesByItself}
      onClose={close}
      label={FIRST.title}
      animation="fade"
      opaque
    >
      <Slides onFinish={finish} />
    </Layer>
  );
}

function Slides({ onFinish }: { onFinish: () => void }) {
  const [place, setPlace] = useState(0);
  const { icon, title, text } = SLIDES[place] ?? FIRST;
  const isLast = place === SLIDES.length - 1;
  return (
    <SafeAreaView style={styles.page}>
      <StepDots current={place} total={SLIDES.length} />
      <ScrollView contentContainerStyle={styles.slide}>
        <Icon name={icon} size={80} color={Colors.gold} strokeWidth={1.5} />
        <Text {...a11yHdr()} style={[texts.pageTitle, texts.centred]}>
          {title}
        </Text>
        <Text style={[texts.body, texts.centred]}>{text}</Text>
      </ScrollView>
      <View style={styles.buttons}>
        <Button
          look="outline"
          label="Passer"
          accessibilityLabel="Passer le tutoriel"
          onPress={onFinish}
        />
        <Button
          label={isLast ? 'Commencer' : 'Suivant'}
          onPress={isLast ? onFinish : () => setPlace(place + 1)}
          style={styles.next}
        />
      </View>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  page: {
    flex: 1,
    alignSelf: 'center',
    width: '100%',
    maxWidth: PHONE_WIDTH,
    paddingVertical: Spacing.lg,
    backgroundColor: Colors.bg,
  },
  slide: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: Spacing.md,
    paddingHorizontal: Spacing.lg,
  },
  next: { minWidth: 140 },
}));
