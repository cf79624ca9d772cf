import { Image, Text, View } from 'react-native';

import { accountPictures } from '../../../api/accountPictures';
import type { User } from '../../../api/auth';
import { PageButton } from '../../../components/buttons/PageButton';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { a11yHdr, a11yHidden } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { mediaAddress } from '../../../utils/mediaAddress';
import { usePictureChange, type PictureChange } from './usePictureChange';

const PHOTO: PictureChange = {
  options: { crop: [1, 1], quality: 0.8 },
  send: accountPictures.sendAvatar,
  doneText: 'Photo de profil mise a jour.',
  tooLargeText: "L'image depasse 1 Mo.",
};
const RESIDENCE: PictureChange = {
  options: { quality: 0.7 },
  send: accountPictures.sendResidenceDoc,
  doneText: 'Certificat mis a jour.',
  tooLargeText: 'Le fichier depasse 1 Mo.',
};

/** The two pictures of a registration, which can be corrected while it waits. */
export function DocumentsBox({ user }: { user: User }) {
  return (
    <View style={styles.box}>
      <Text style={styles.title} {...a11yHdr(2)}>
        Mes documents
      </Text>
      <Text style={styles.hint}>{"Vous pouvez corriger vos documents pendant l'attente."}</Text>
      <DocumentRow
        label="Photo de profil"
        buttonLabel="Modifier ma photo"
        icon="user"
        address={user.avatar_url}
        isRound
        change={PHOTO}
      />
      <DocumentRow
        label="Certificat de residence ou CIN"
        buttonLabel="Modifier mon certificat"
        icon="file-text"
        address={user.residence_doc_url}
        change={RESIDENCE}
      />
    </View>
  );
}

interface RowProps {
  label: string;
  buttonLabel: string;
  /** Stands in for a missing picture. */
  icon: IconName;
  address?: string | null;
  isRound?: boolean;
  change: PictureChange;
}

function DocumentRow({ label, buttonLabel, icon, address, isRound = false, change }: RowProps) {
  const { isSending, change: pickAndSend } = usePictureChange(change);
  const uri = mediaAddress(address);
  return (
    <View style={styles.row}>
      <View style={[styles.preview, isRound && styles.round]}>
        {uri ? (
          <Image source={{ uri }} style={styles.picture} {...a11yHidden} />
        ) : (
          <Icon name={icon} size={20} />
        )}
      </View>
      <Text style={styles.label}>{label}</Text>
      <PageButton
        label="Modifier"
        busyLabel="Modifier"
        accessibilityLabel={buttonLabel}
        icon="edit-3"
        loading={isSending}
        onPress={pickAndSend}
        style={styles.button}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    gap: Spacing.sm,
    paddingVertical: Spacing.md,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.borderFaint,
  },
  title: { fontFamily: Typography.sansBold, fontSize: 15, color: Colors.text },
  hint: { fontFamily: Typography.sans, fontSize: 13, lineHeight: 19, color: Colors.textMuted },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  preview: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: Radius.sm,
    backgroundColor: Colors.goldBg,
  },
  round: { borderRadius: 20 },
  picture: { width: 40, height: 40 },
  button: { minHeight: 44, gap: 6, paddingHorizontal: 12 },
  label: { flex: 1, fontFamily: Typography.sans, fontSize: 14, lineHeight: 19, color: Colors.text },
}));
