import { Text, View } from 'react-native';

import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { SharingButtons } from '../../../components/buttons/SharingButtons';
import { CodeCard } from '../../../components/codes/CodeCard';
import { CopyCode } from '../../../components/codes/CopyCode';
import { Icon } from '../../../components/icons/Icon';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { Parcel } from './useTransfer';

interface Props extends Parcel {
  onDone: () => void;
}

export function ParcelCreated({ code, expiresAt, onDone }: Props) {
  return (
    <View style={styles.box}>
      <View style={layout.row}>
        <Icon name="package" size={20} color={Colors.success} />
        <Text {...a11yHdr(2)} style={[texts.heading, styles.title]}>
          Colis créé
        </Text>
      </View>
      <Text style={texts.small}>
        {
          'Transmettez ce code au récepteur. Il devra le saisir dans l\'onglet "Mes livres" > "Valider" (ou scanner le QR si vous êtes en face à face).'
        }
      </Text>
      <CodeCard look="large" label="Code de transfert" code={code} expiresAt={expiresAt} />
      {!!code && (
        <>
          <CopyCode
            code={code}
            label="Copier le code"
            accessibilityLabel="Copier le code de transfert"
            toast="Code copié dans le presse-papier."
          />
          <SharingButtons
            message={`Tezi Varandel — Code de transfert colis :\n\n${code}\n\nSaisissez ce code dans l'application (onglet Mes livres > Valider) pour confirmer la réception.`}
            title="Code de transfert Tezi Varandel"
            sms={`Tezi Varandel — Code de transfert : ${code}`}
            failure="Partage impossible — copiez le code ci-dessous."
          />
        </>
      )}
      <OutlineButton
        label="Nouveau transfert"
        accessibilityLabel="Réinitialiser pour un nouveau transfert"
        onPress={onDone}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    gap: 12,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.successBorder,
    borderRadius: Radius.lg,
    backgroundColor: Colors.successCard,
  },
  title: { color: Colors.success },
}));
