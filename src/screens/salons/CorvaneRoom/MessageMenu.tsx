import { ScrollView, Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { REACTION_EMOJI } from '../../../components/chat/reactionEmoji';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { useNextStep } from '../../../hooks/useNextStep';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { isUnsent } from '../../../utils/chatMessages';
import type { RoomMessage } from './threads';

interface Props {
  message: RoomMessage | null;
  isOwn: boolean;
  isMod: boolean;
  isArchived: boolean;
  onClose: () => void;
  onReact: (message: RoomMessage, emoji: string) => void;
  onReply: (message: RoomMessage) => void;
  onPin: (message: RoomMessage, isPinned: boolean) => void;
  onEdit: (message: RoomMessage) => void;
  onRemove: (message: RoomMessage) => void;
}

export function MessageMenu({ message, isOwn, isMod, isArchived, onClose, ...on }: Props) {
  const { leaveFor, start } = useNextStep(onClose);
  const mayEdit = (each: RoomMessage) =>
    (isOwn || isMod) &&
    !each.is_deleted &&
    each.attachment_type !== 'image' &&
    // An unsent text is corrected in the field for new messages, which an archived salon has closed.
    !(isArchived && isUnsent(each));
  // An editor's keyboard or a question can only open once the dialog has closed.
  const choose = (action: () => void) => () => leaveFor(action);
  return (
    <CenteredDialog
      visible={message !== null}
      label="Message"
      outsideLabel="Fermer"
      onClose={onClose}
      onClosed={start}
      style={styles.card}
    >
      {message && (
        <ScrollView contentContainerStyle={styles.body}>
          <Text {...a11yHdr(2)} style={[texts.label, styles.title]}>
            Message
          </Text>
          <Text numberOfLines={4} style={texts.body}>
            {previewOf(message)}
          </Text>
          {!message.is_deleted && !isUnsent(message) && (
            <View style={styles.emojis}>
              {REACTION_EMOJI.map((emoji) => (
                <Touch
                  key={emoji}
                  label={`Réagir avec ${emoji}`}
                  onPress={choose(() => on.onReact(message, emoji))}
                  style={styles.emoji}
                >
                  <Text allowFontScaling={false} style={styles.glyph}>
                    {emoji}
                  </Text>
                </Touch>
              ))}
            </View>
          )}
          {!isArchived && <Action label="Répondre" onPress={choose(() => on.onReply(message))} />}
          {isMod && !isUnsent(message) && (
            <Action
              label={message.is_pinned ? 'Désépingler' : 'Épingler'}
              onPress={choose(() => on.onPin(message, !message.is_pinned))}
            />
          )}
          {mayEdit(message) && (
            <Action label="Modifier" onPress={choose(() => on.onEdit(message))} />
          )}
          {(isOwn || isMod) && (
            <Action look="danger" label="Supprimer" onPress={choose(() => on.onRemove(message))} />
          )}
          <Action look="neutral" label="Annuler" onPress={onClose} />
        </ScrollView>
      )}
    </CenteredDialog>
  );
}

function previewOf({ content, attachment_type: type }: RoomMessage): string {
  if (type === 'image') return '📷 Image';
  return content || '(vide)';
}

interface ActionProps {
  label: string;
  look?: 'gold' | 'danger' | 'neutral';
  onPress: () => void;
}

const Action = ({ label, look = 'gold', onPress }: ActionProps) => (
  <Touch label={label} onPress={onPress} style={[styles.action, styles[look]]}>
    <Text style={[texts.medium, { color: look === 'neutral' ? Colors.textMuted : Colors[look] }]}>
      {label}
    </Text>
  </Touch>
);

const styles = themedStyles(() => ({
  card: { maxWidth: 360, borderWidth: 1, borderColor: Colors.border },
  body: { gap: Spacing.sm, padding: Spacing.md },
  title: { ...texts.bold, color: Colors.textFaint, letterSpacing: 1 },
  emojis: { flexDirection: 'row', justifyContent: 'space-between', marginVertical: Spacing.xs },
  emoji: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 48,
    height: 48,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.full,
  },
  glyph: { fontSize: 24 },
  action: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    borderWidth: 1.5,
    borderRadius: Radius.md,
  },
  gold: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  danger: { borderColor: Colors.dangerBorder, backgroundColor: Colors.dangerCard },
  neutral: { borderColor: Colors.borderFaint },
}));
