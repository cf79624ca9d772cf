import { useImperativeHandle, useRef, type Ref } from 'react';
import { Text, View, type TextInput } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { ShortText } from '../../../components/texts/ShortText';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { MentionInput } from './MentionInput';
import { useCommentDraft, type Draft } from './useCommentDraft';

export interface ComposerHandle {
  reply: (target: Draft['target']) => void;
}

interface Props {
  reviewUuid: string;
  onPost: (draft: Draft) => Promise<boolean>;
  isPosting: boolean;
  ref: Ref<ComposerHandle>;
}

/** Holds the typed text itself, so that typing does not draw the comments again. */
export function CommentComposer({ reviewUuid, onPost, isPosting: isLoading, ref }: Props) {
  const { user } = useAuth();
  const { draft, isSending, write, reply, send } = useCommentDraft(reviewUuid, onPost);
  const isPosting = isLoading || isSending;
  const field = useRef<TextInput>(null);
  useImperativeHandle(ref, () => ({
    reply: (target) => {
      reply(target);
      field.current?.focus();
    },
  }));
  const { text, target } = draft;
  const isDisabled = isPosting || text.trim() === '';
  return (
    <View style={styles.composer}>
      {target && (
        <View style={layout.row}>
          <ShortText lines={1} style={[texts.small, styles.name]}>
            {`Répondre à ${target.name}`}
          </ShortText>
          <IconTouchable
            name="x"
            size={16}
            color={Colors.textMuted}
            accessibilityLabel="Annuler la réponse"
            onPress={() => reply(null)}
            style={styles.cancel}
          />
        </View>
      )}
      <View style={styles.line}>
        <MentionInput
          ref={field}
          value={text}
          onChangeText={write}
          editable={!isSending}
          placeholder={
            target ? `Répondre à ${target.name}…` : 'Votre commentaire… (tapez @ pour mentionner)'
          }
          canUseAll={user?.role === 'super_admin'}
          minHeight={60}
          maxHeight={140}
        />
        <Touch
          label={isPosting ? 'Envoi en cours…' : 'Envoyer le commentaire'}
          aria-busy={isPosting}
          disabled={isDisabled}
          onPress={() => void send()}
          style={[styles.send, isDisabled && styles.disabled]}
        >
          {isPosting ? (
            <Text style={[texts.strong, styles.dots]}>…</Text>
          ) : (
            <Icon name="send" size={20} color={Colors.textInverse} />
          )}
        </Touch>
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
  disabled: { opacity: 0.4 },
  dots: { color: Colors.textInverse },
}));
