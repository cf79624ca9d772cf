import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Animated, Platform, Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import type { DailyRiddle } from '../../../api/riddles';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { ShortText } from '../../../components/texts/ShortText';
import { useToast } from '../../../feedback/useToast';
import { shareText } from '../../../platform/device/shareText';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { RIDDLE_MAX_ATTEMPTS, shareTextOf } from './riddleTexts';

interface Props {
  riddle: DailyRiddle;
  book: Partial<Book>;
  fadesIn: boolean;
}

export function Reveal({ riddle, book, fadesIn }: Props) {
  const navigation = useNavigation();
  const leave = useLeavePage();
  const { showToast } = useToast();
  const reduceMotion = useReduceMotion();
  const isMoving = fadesIn && !reduceMotion;
  const [progress] = useState(() => new Animated.Value(isMoving ? 0 : 1));
  useEffect(() => {
    const movement = Animated.timing(progress, {
      toValue: 1,
      duration: 400,
      useNativeDriver: Platform.OS !== 'web',
    });
    movement.start();
    return () => movement.stop();
  }, [progress]);

  const isWon = riddle.status === 'won';
  const ink = isWon ? Colors.green : Colors.red;
  const { streak = 0, attempts_count: used = 0 } = riddle;
  const { title, author, genre, language } = book;
  const share = async () => {
    const said = await shareText(shareTextOf(riddle), `BOOK ZORANI' #${riddle.id}`).catch(
      () => null,
    );
    if (said) showToast(said);
  };
  const rise = progress.interpolate({ inputRange: [0, 1], outputRange: [30, 0] });
  return (
    <Animated.View
      style={[
        styles.card,
        { borderColor: ink, opacity: progress, transform: [{ translateY: rise }] },
      ]}
    >
      <View style={layout.row}>
        <Icon name={isWon ? 'check-circle' : 'book-open'} size={18} color={ink} />
        <Text style={[texts.strong, { color: ink }]}>
          {isWon ? `Trouvé en ${used}/${RIDDLE_MAX_ATTEMPTS} !` : 'La réponse était'}
        </Text>
      </View>
      <View style={styles.book}>
        <CoverImage cover={book} style={styles.cover} />
        <View style={styles.facts}>
          <Text numberOfLines={3} style={texts.heading}>
            {title}
          </Text>
          {author ? (
            <ShortText lines={2} style={texts.muted}>
              {author}
            </ShortText>
          ) : null}
          <View style={styles.chips}>
            {genre ? <StatusBadge label={genre} variant="gold" /> : null}
            {language ? <StatusBadge label={language} /> : null}
          </View>
        </View>
      </View>
      {isWon && streak > 0 && (
        <StatusBadge icon="zap" label={`Jour ${streak}/10 du cycle`} variant="gold" size="md" />
      )}
      {isWon ? (
        <Button
          icon="share-2"
          label="Partager"
          accessibilityLabel="Partager mon résultat"
          onPress={share}
        />
      ) : (
        <Button
          icon="book-open"
          label="Emprunter ce livre"
          accessibilityLabel={`Emprunter ${title ?? ''}`}
          onPress={() =>
            title && navigation.navigate('Catalogue', { initialSearch: title, focusSearch: true })
          }
        />
      )}
      <Button
        look="outline"
        label="Retour"
        accessibilityLabel="Retour à l'accueil"
        onPress={leave}
      />
      <Text style={[texts.small, styles.tomorrow]}>
        Rejouer demain — un nouveau défi chaque jour.
      </Text>
    </Animated.View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.md,
    padding: Spacing.md,
    borderWidth: 2,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  book: { flexDirection: 'row', gap: Spacing.md },
  cover: { width: 70, height: 105, borderRadius: Radius.sm },
  facts: { flex: 1, gap: Spacing.xs },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xs },
  tomorrow: { ...texts.italic, textAlign: 'center' },
}));
