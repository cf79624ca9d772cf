import { useRef, useState } from 'react';
import { Image, Text } from 'react-native';

import type { ApiResponse } from '../../../api/client/api';
import { isDone, outcomeOf } from '../../../api/client/attempt';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { FormPlace } from '../../../components/pages/FormPlace';
import { useToast } from '../../../feedback/useToast';
import { failureText } from '../../../hooks/useSend';
import { a11yHidden } from '../../../platform/a11y';
import { type Picture, isTooLarge, pickPicture, shrunk } from '../../../platform/device/pictures';
import { Spinner } from '../../../platform/views/Spinner';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

interface PictureOptions<Field extends string> {
  pick: Parameters<typeof pickPicture>[0];
  preset: Parameters<typeof shrunk>[1];
  tooLargeText: string;
  send: (picture: Picture) => Promise<ApiResponse<Partial<Record<Field, string>>>>;
  answerField: Field;
}

/** A picture picked in a form. It is uploaded when the form is sent: once, unless the upload fails. */
export function useUploadedPicture<Field extends string>({
  pick: pickOptions,
  preset,
  tooLargeText,
  send,
  answerField,
}: PictureOptions<Field>) {
  const { showToast } = useToast();
  const [picked, setPicked] = useState<Picture | null>(null);
  const [url, setUrl] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);
  const place = useRef<{ focus: () => void }>(null);

  const pick = async () => {
    try {
      const original = await pickPicture(pickOptions);
      if (!original) return;
      setBusy(true);
      const picture = await shrunk(original, preset);
      if (isTooLarge(picture)) {
        showToast(tooLargeText, 'error');
      } else {
        setPicked(picture);
        setUrl(null);
      }
    } catch (error) {
      const reason = (error instanceof Error && error.message) || 'sélection échouée';
      showToast(`Erreur : ${reason}`, 'error');
      setPicked(null);
    }
    setBusy(false);
  };

  /** Gives the picture's address, from now or from an earlier attempt, or why there is none. */
  const upload = async () => {
    if (url || !picked) return { url };
    setBusy(true);
    const answer = await outcomeOf(send(picked));
    const sent = (isDone(answer) && answer.data?.[answerField]) || null;
    setUrl(sent);
    setBusy(false);
    const hint = 'Vérifiez votre connexion et réessayez.';
    const reason =
      answer instanceof Error ? failureText(answer, () => hint) : answer.message || hint;
    return { url: sent, reason };
  };

  return {
    uri: picked?.uri,
    isPicked: !!(picked || url),
    isUploaded: !!url,
    isBusy,
    pick,
    upload,
    place,
    bringIntoView: () => place.current?.focus(),
  };
}

interface Props {
  label: string;
  note?: string;
  picture: ReturnType<typeof useUploadedPicture>;
  buttonLabel: string;
  icon: IconName;
  prompt: string;
  promptDetail?: string;
  pickedText: string;
  uploadedText: string;
  isRound?: boolean;
  isLocked: boolean;
  /** Spoken once the picture is uploaded. With this label, it can't be changed any more. */
  finalLabel?: string;
}

export function PictureField({
  label,
  note,
  picture,
  buttonLabel,
  icon,
  prompt,
  promptDetail,
  pickedText,
  uploadedText,
  isRound = false,
  isLocked,
  finalLabel,
}: Props) {
  const { uri, isPicked, isUploaded, isBusy, pick, place } = picture;
  const isFinal = isUploaded && !!finalLabel;
  const isBlocked = isFinal || isLocked;
  const status = isUploaded ? uploadedText : isPicked && pickedText;
  return (
    <FormPlace ref={place} style={styles.field}>
      <FieldLabel required>{label}</FieldLabel>
      {note ? <Text style={[texts.small, styles.note]}>{note}</Text> : null}
      <Text style={texts.fine}>Format JPG, PNG ou WebP</Text>
      <Touch
        label={isFinal ? finalLabel : buttonLabel}
        disabled={isBlocked}
        onPress={pick}
        style={[
          styles.box,
          isRound && styles.round,
          (isPicked || isUploaded) && styles.filled,
          isFinal && styles.final,
        ]}
      >
        {isBusy ? (
          <Spinner />
        ) : uri ? (
          <Image
            source={{ uri }}
            resizeMode={isRound ? 'cover' : 'contain'}
            style={layout.cover}
            {...a11yHidden}
          />
        ) : (
          <>
            <Icon name={icon} size={24} />
            <Text style={texts.link}>{prompt}</Text>
            {promptDetail ? <Text style={texts.fine}>{promptDetail}</Text> : null}
          </>
        )}
      </Touch>
      {status ? <Text style={[texts.small, styles.status]}>{status}</Text> : null}
    </FormPlace>
  );
}

const styles = themedStyles(() => ({
  field: { gap: Spacing.xs, marginBottom: Spacing.lg },
  note: { color: Colors.text },
  box: {
    minHeight: 160,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    marginTop: Spacing.sm,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  round: { alignSelf: 'center', width: 120, height: 120, minHeight: 0, borderRadius: 60 },
  filled: { borderWidth: 2, borderColor: Colors.gold },
  final: { opacity: 0.6 },
  status: { textAlign: 'center', color: Colors.success },
}));
