import { Pressable, Text, View } from 'react-native';

import { useAuth } from '../../../app/AuthProvider';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { a11yBtn } from '../../../utils/a11y';
import { MentionInput } from './MentionInput';
import type { useCommentDraft } from './useCommentDraft';

interface Props {
  comment: ReturnType<typeof useCommentDraft>;
  isSending: boolean;
}

/** The field for a comment, and whom it answers. */
export function CommentComposer({ comment, isSending }: Props) {
  const { user } = useAuth();
  const { text, target } = comment.draft;
  const isDisabled = isSending || text.trim() === '';
  return (
    <View style={styles.composer}>
      {target && (
        <View style={styles.target}>
          <Text numberOfLines={1} style={[texts.small, styles.name]}>
            {`Répondre à ${target.name}`}
          </Text>
          <IconTouchable
            name="x"
            size={16}
            color={Colors.textMuted}
            accessibilityLabel="Annuler la réponse"
            onPress={() => comment.reply(null)}
            style={styles.cancel}
          />
        </View>
      )}
      <View style={styles.line}>
        <MentionInput
          value={text}
          onChangeText={comment.write}
          placeholder={
            target ? `Répondre à ${target.name}…` : 'Votre commentaire… (tapez @ pour mentionner)'
          }
          canUseAll={user?.role === 'super_admin'}
          minHeight={60}
          maxHeight={140}
        />
        <Pressable
          {...a11yBtn(isSending ? 'Envoi en cours…' : 'Envoyer le commentaire')}
          accessibilityState={{ disabled: isDisabled, busy: isSending }}
          aria-disabled={isDisabled}
          aria-busy={isSending}
          disabled={isDisabled}
          onPress={() => void comment.send()}
          style={({ pressed }) => [
            styles.send,
            pressed && styles.pressed,
            isDisabled && styles.disabled,
          ]}
        >
          {isSending ? (
            <Text style={[texts.strong, styles.dots]}>…</Text>
          ) : (
            <Icon name="send" size={20} color={Colors.textInverse} />
          )}
        </Pressable>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  composer: {
    paddingVertical: Spacing.sm,
    paddingHorizontal: Spacing.md,
    borderTopWidth: 1,
    borderColor: Colors.borderFaint,
    backgroundColor: Colors.bgCard,
  },
  target: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  name: { flex: 1, color: Colors.gold },
  cancel: { marginVertical: -6 },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.sm },
  send: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: Spacing.sm,
    borderRadius: 22,
    backgroundColor: Colors.gold,
  },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.4 },
  dots: { color: Colors.textInverse },
}));
