import { ScrollView, Text, View } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { QrImage } from '../../../components/codes/QrImage';
import { Icon } from '../../../components/icons/Icon';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { DialogHeader } from '../../../components/sheets/DialogHeader';
import { ShortText } from '../../../components/texts/ShortText';
import { useToast } from '../../../feedback/useToast';
import { shareText } from '../../../platform/device/shareText';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

interface Props {
  visible: boolean;
  userUuid?: string;
  userName?: string | null;
  onClose: () => void;
}

export const ShareProfileCard = ({ visible, userUuid, userName, onClose }: Props) => (
  <CenteredDialog
    visible={visible}
    onClose={onClose}
    label="Partager mon profil"
    style={styles.dialog}
  >
    <Card
      link={userUuid ? `tezivarandel://profile/${userUuid}` : undefined}
      name={userName || 'Mon profil'}
      onClose={onClose}
    />
  </CenteredDialog>
);

interface CardProps {
  link?: string;
  name: string;
  onClose: () => void;
}

function Card({ link, name, onClose }: CardProps) {
  const { showToast } = useToast();
  const share = async () => {
    if (!link) return;
    const invitation = `Découvrez le profil de ${name} sur Tezi Varandel ! 📚\n\n${link}`;
    // `shareText` throws when the member closes the share sheet, which needs no message.
    const notice = await shareText(invitation, 'Partager mon profil Tezi Varandel', link).catch(
      () => null,
    );
    if (notice) showToast(notice);
  };
  return (
    <>
      <DialogHeader
        icon="share-2"
        title="Partager mon profil"
        closeLabel="Fermer la fenêtre de partage"
        onClose={onClose}
      />
      <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
        <View style={styles.frame}>
          {link ? (
            <>
              <QrImage code={link} size={200} paper={Colors.bgCard} />
              <OneLineText style={[texts.small, styles.caption]}>
                Scannez pour ouvrir mon profil
              </OneLineText>
            </>
          ) : (
            <>
              <Icon name="alert-triangle" size={32} color={Colors.warning} />
              <Text style={[texts.small, styles.missing]}>
                Profil non disponible — reconnectez-vous pour générer le QR code.
              </Text>
            </>
          )}
        </View>
        {link && (
          <View style={layout.row}>
            <Icon name="link" size={14} color={Colors.textMuted} />
            <ShortText lines={1} style={[texts.small, layout.fill]}>
              {link}
            </ShortText>
          </View>
        )}
      </ScrollView>
      <View style={styles.footer}>
        <GoldButton
          icon="share-2"
          label="Partager"
          accessibilityLabel={
            link ? 'Partager mon profil par message ou autre app' : 'Partage indisponible'
          }
          disabled={!link}
          onPress={share}
          style={layout.fill}
        />
        <OutlineButton label="Fermer" onPress={onClose} style={layout.fill} />
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  dialog: { maxWidth: 380 },
  scroll: { flexShrink: 1, flexGrow: 0 },
  body: { gap: 12, paddingHorizontal: Spacing.md },
  frame: {
    alignItems: 'center',
    gap: Spacing.sm,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  caption: { maxWidth: '100%', paddingHorizontal: Spacing.sm },
  missing: { padding: Spacing.md, color: Colors.warning, textAlign: 'center' },
  footer: { flexDirection: 'row', gap: Spacing.sm, padding: Spacing.md },
}));
