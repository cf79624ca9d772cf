import { ActivityIndicator, Image, Pressable, Text, View } from 'react-native';

import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { a11yBtn, a11yHidden, minHitSlop } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { UploadedPicture } from './useUploadedPicture';

interface Props {
  label: string;
  note?: string;
  picture: UploadedPicture;
  buttonLabel: string;
  icon: IconName;
  prompt: string;
  promptDetail?: string;
  pickedText: string;
  uploadedText: string;
  isRound?: boolean;
  /** The form is on its way: what is being sent stays as it is. */
  isLocked: boolean;
  /** Said in place of `buttonLabel` once the picture is sent, and can no longer be changed. */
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
  const { uri, isPicked, isUploaded, isSending, pick } = picture;
  const isFinal = isUploaded && !!finalLabel;
  const isBlocked = isFinal || isLocked;
  const status = isUploaded ? uploadedText : isPicked && pickedText;
  return (
    <View style={styles.field}>
      <FieldLabel required>{label}</FieldLabel>
      {note ? <Text style={styles.note}>{note}</Text> : null}
      <Text style={styles.hint}>Format JPG, PNG ou WebP — moins de 1{'\u00a0'}Mo</Text>
      <Pressable
        onPress={pick}
        disabled={isBlocked}
        hitSlop={minHitSlop}
        style={({ pressed }) => [
          styles.box,
          isRound && styles.round,
          (isPicked || isUploaded) && styles.filled,
          pressed && styles.pressed,
          isFinal && styles.final,
        ]}
        {...a11yBtn(isFinal ? finalLabel : buttonLabel, { disabled: isBlocked })}
      >
        {isSending ? (
          <ActivityIndicator color={Colors.gold} />
        ) : uri ? (
          <Image
            source={{ uri }}
            resizeMode={isRound ? 'cover' : 'contain'}
            style={styles.picture}
            {...a11yHidden}
          />
        ) : (
          <>
            <Icon name={icon} size={24} />
            <Text style={styles.prompt}>{prompt}</Text>
            {promptDetail ? <Text style={styles.hint}>{promptDetail}</Text> : null}
          </>
        )}
      </Pressable>
      {status ? <Text style={styles.status}>{status}</Text> : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  field: { gap: Spacing.xs, marginBottom: Spacing.lg },
  note: { fontFamily: Typography.sans, fontSize: 13, lineHeight: 19, color: Colors.text },
  hint: {
    fontFamily: Typography.sans,
    fontSize: 12,
    lineHeight: 17,
    color: Colors.textMuted,
  },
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
  pressed: { opacity: 0.7 },
  final: { opacity: 0.6 },
  picture: { position: 'absolute', inset: 0 },
  prompt: { fontFamily: Typography.sansMedium, fontSize: 14, color: Colors.gold },
  status: {
    fontFamily: Typography.sansMedium,
    fontSize: 13,
    textAlign: 'center',
    color: Colors.success,
  },
}));
