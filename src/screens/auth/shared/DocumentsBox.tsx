/*
 * Lets newcomers see and replace their profile photo and their proof of residence. Both rows share
 * one path, from permission to picking, shrinking, a size check, upload and a refresh of the
 * session's user, and differ only in the PictureChange they pass. The new picture is not kept
 * here: it shows up when the refreshed user comes back down through the props.
 */
import { Image, Text, View } from 'react-native';

import { accountPictures } from '../../../api/accountPictures';
import type { User } from '../../../api/auth';
import type { ApiResponse } from '../../../api/client/api';
import { mediaAddress } from '../../../api/client/mediaAddress';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { useToast } from '../../../feedback/useToast';
import { useResidenceDoc } from '../../../hooks/useResidenceDoc';
import { useSend } from '../../../hooks/useSend';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import {
  askForGallery,
  isTooLarge,
  pickPicture,
  shrunk,
  type Picture,
} from '../../../platform/device/pictures';
import { useAuth } from '../../../session/AuthProvider';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

/**
 * What sets one picture apart from the other: how it is picked and shrunk, where it is sent and
 * what the member is told.
 */
interface PictureChange {
  options: Parameters<typeof pickPicture>[0];
  preset: Parameters<typeof shrunk>[1];
  /**
   * Called as a plain function, detached from accountPictures, so it must not rely on this.
   */
  upload: (picture: Picture) => Promise<ApiResponse>;
  done: string;
  tooLarge: string;
}

/**
 * The photo is cropped to a square, which suits its round preview.
 */
const PHOTO: PictureChange = {
  options: { crop: [1, 1], quality: 0.8 },
  preset: 'avatar',
  upload: accountPictures.sendAvatar,
  done: 'Photo de profil mise a jour.',
  tooLarge: "L'image depasse 1 Mo.",
};
/**
 * No crop is asked for, since a document has no fixed proportions.
 */
const RESIDENCE: PictureChange = {
  options: { quality: 0.7 },
  preset: 'event',
  upload: accountPictures.sendResidenceDoc,
  done: 'Certificat mis a jour.',
  tooLarge: 'Le fichier depasse 1 Mo.',
};

/**
 * Each row calls this for itself, so sending one picture does not show the other as busy.
 */
function usePictureChange({ options, preset, upload, done, tooLarge }: PictureChange) {
  const { refreshUser } = useAuth();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();

  const change = async () => {
    // A refusal ends the change before the gallery is opened.
    if (!(await askForGallery())) {
      showToast('Permission galerie refusee.', 'error');
      return;
    }
    // The handler returns undefined, so a failed pick tells the member and then stops at the same
    // check as one that gave no picture.
    const original = await pickPicture(options).catch(
      () => void showToast('Photo indisponible', 'error'),
    );
    if (!original) return;
    const picture = await shrunk(original, preset);
    // Measured after shrinking, as that is the picture to be sent: a large original passes if its
    // shrunk copy is small enough.
    if (isTooLarge(picture)) {
      showToast(tooLarge, 'error');
      return;
    }
    const answer = await send(() => upload(picture), {
      done,
      refusal: 'Erreur upload.',
      failure: () => 'Erreur reseau.',
    });
    // Runs only when the upload was answered. If the refresh fails, the upload still stands, but
    // the member sees an error and the old preview remains.
    if (answer) await refreshUser().catch(() => showToast('Erreur reseau.', 'error'));
  };
  return { isSending: isBusy(), change };
}

/** The two pictures of the registration, which newcomers can correct until they are approved. */
export function DocumentsBox({ user, hint }: { user: User; hint?: string }) {
  // The document goes through a hook before it can be shown, unlike the photo, whose address is
  // passed on directly.
  const { picture: residenceDoc } = useResidenceDoc(user.residence_doc_url);
  return (
    <View style={styles.box}>
      <Text style={texts.strong} {...a11yHdr(2)}>
        Mes documents
      </Text>
      {hint && <Text style={texts.small}>{hint}</Text>}
      <DocumentRow
        label="Photo de profil"
        buttonLabel="Modifier ma photo"
        icon="user"
        address={user.avatar_url}
        isRound
        picture={PHOTO}
      />
      <DocumentRow
        label="Certificat de residence ou CIN"
        buttonLabel="Modifier mon certificat"
        icon="file-text"
        address={residenceDoc}
        picture={RESIDENCE}
      />
    </View>
  );
}

interface RowProps {
  label: string;
  buttonLabel: string;
  icon: IconName;
  /**
   * Without an address the row shows its icon in place of the picture.
   */
  address?: string | null;
  isRound?: boolean;
  picture: PictureChange;
}

function DocumentRow({ label, buttonLabel, icon, address, isRound = false, picture }: RowProps) {
  const { isSending, change } = usePictureChange(picture);
  // Resolved at each render, so a new address from the refreshed user changes the preview.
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
      <Text style={[texts.medium, layout.fill]}>{label}</Text>
      <Button
        size="card"
        label="Modifier"
        busyLabel="Modifier"
        accessibilityLabel={buttonLabel}
        icon="edit-3"
        loading={isSending}
        onPress={change}
      />
    </View>
  );
}

/**
 * Preview and picture are both 40 wide and high, so a radius of 20 makes a circle. The hidden
 * overflow is what cuts the picture to that shape.
 */
const styles = themedStyles(() => ({
  box: {
    alignSelf: 'stretch',
    gap: Spacing.sm,
    paddingVertical: Spacing.md,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.borderFaint,
  },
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
}));
