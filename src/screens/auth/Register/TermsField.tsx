import { useState } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { MIN_TAP_SIZE, minHitSlop } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { LegalModal } from './LegalModal';
import { privacyPolicy, terms } from './legalTexts';

interface Props {
  isAccepted: boolean;
  onChange: (isAccepted: boolean) => void;
}

export function TermsField({ isAccepted, onChange }: Props) {
  const [opened, setOpened] = useState<'terms' | 'privacy' | null>(null);
  const toggle = () => {
    void haptic('light');
    onChange(!isAccepted);
  };
  const open = (text: typeof opened) => {
    void haptic('light');
    setOpened(text);
  };
  const close = () => setOpened(null);
  return (
    <View style={styles.row}>
      <Touch
        label="Accepter les Conditions d'utilisation et la Politique de confidentialité (obligatoire)"
        hint="Cochez cette case pour accepter les conditions et continuer l'inscription"
        role="checkbox"
        isChosen={isAccepted}
        hitSlop={minHitSlop}
        onPress={toggle}
        style={[layout.tap, styles.tap]}
      >
        <View style={[styles.box, isAccepted && styles.checked]}>
          {isAccepted && <Icon name="check" size={16} color={Colors.textInverse} />}
        </View>
      </Touch>
      <View style={styles.words}>
        <Text style={texts.medium}>{"J'accepte les"}</Text>
        <LegalLink
          name="Conditions d'utilisation"
          label="Ouvrir les Conditions d'utilisation"
          onPress={() => open('terms')}
        />
        <Text style={texts.medium}>et la</Text>
        <LegalLink
          name="Politique de confidentialité"
          label="Ouvrir la Politique de confidentialité"
          onPress={() => open('privacy')}
        />
      </View>
      <LegalModal text={terms} visible={opened === 'terms'} onClose={close} />
      <LegalModal text={privacyPolicy} visible={opened === 'privacy'} onClose={close} />
    </View>
  );
}

interface LinkProps {
  name: string;
  label: string;
  onPress: () => void;
}

function LegalLink({ name, label, onPress }: LinkProps) {
  return (
    <Touch label={label} role="link" onPress={onPress}>
      <Text style={[texts.link, styles.link]}>{name}</Text>
    </Touch>
  );
}

const BOX_SIZE = 24;

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.xs, marginBottom: Spacing.md },
  tap: { marginLeft: (BOX_SIZE - MIN_TAP_SIZE) / 2 },
  box: {
    width: BOX_SIZE,
    height: BOX_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: Colors.goldBorder,
    borderRadius: 6,
    backgroundColor: Colors.bgInput,
  },
  checked: { borderColor: Colors.gold, backgroundColor: Colors.gold },
  words: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, paddingTop: 11 },
  link: { textDecorationLine: 'underline' },
}));
