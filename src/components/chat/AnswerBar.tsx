import { View } from 'react-native';

import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon, IconTouchable } from '../icons/Icon';
import { ShortText } from '../texts/ShortText';

interface Props {
  author: string;
  content: string;
  onPress?: () => void;
  onCancel: () => void;
}

export function AnswerBar({ author, content, onPress, onCancel }: Props) {
  const quote = (
    <>
      <View style={styles.author}>
        <Icon name="corner-up-left" size={12} />
        <ShortText lines={1} style={[texts.fine, texts.accent, layout.shrink]}>
          {author}
        </ShortText>
      </View>
      <ShortText lines={1} style={texts.fine}>
        {content || '(message)'}
      </ShortText>
    </>
  );
  return (
    <View role="alert" aria-label={`Réponse à ${author} : ${content}`} style={styles.bar}>
      {onPress ? (
        <Touch label={`Aller au message cité de ${author}`} onPress={onPress} style={styles.quote}>
          {quote}
        </Touch>
      ) : (
        <View style={styles.quote}>{quote}</View>
      )}
      <IconTouchable
        name="x"
        size={18}
        color={Colors.textMuted}
        accessibilityLabel="Annuler la réponse"
        onPress={onCancel}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: Spacing.md,
    borderTopWidth: 2,
    borderTopColor: Colors.gold,
    backgroundColor: Colors.bgCard,
  },
  quote: { flex: 1, justifyContent: 'center', minHeight: 44 },
  author: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
}));
