import { Pressable, Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { toneColors, type Tone } from '../../../components/notices/tones';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, MIN_TAP_SIZE, minHitSlop } from '../../../utils/a11y';

const TONES: Tone[] = ['gold', 'green', 'warning', 'info', 'red'];

interface Props {
  genres: string[];
  onPressGenre: (genre: string) => void;
  onAddGenres: () => void;
}

/** What the member likes to read: each genre opens its shelf. */
export const GenreChips = ({ genres, onPressGenre, onAddGenres }: Props) => (
  <Card style={styles.card}>
    <View style={styles.heading}>
      <Icon name="tag" size={16} />
      <SectionTitle look="capitals" style={styles.title}>
        Mes préférences littéraires
      </SectionTitle>
    </View>
    {genres.length > 0 ? (
      <>
        <Text style={texts.small}>Touchez un genre pour explorer le catalogue.</Text>
        <View style={styles.chips}>
          {genres.map((genre, place) => (
            <GenreChip
              key={`${genre} ${place}`}
              genre={genre}
              tone={TONES[place % TONES.length]!}
              onPress={() => onPressGenre(genre)}
            />
          ))}
        </View>
      </>
    ) : (
      <Pressable
        {...a11yBtn('Ajoutez vos genres préférés pour mieux être recommandé')}
        hitSlop={minHitSlop}
        onPress={onAddGenres}
        style={({ pressed }) => [styles.invitation, pressed && styles.pressed]}
      >
        <View style={styles.plus}>
          <Icon name="plus" size={18} />
        </View>
        <View style={styles.title}>
          <Text style={texts.strong}>Ajoutez vos genres préférés</Text>
          <Text style={texts.small}>
            {"Sélectionnez jusqu'à 5 genres pour recevoir des recommandations personnalisées."}
          </Text>
        </View>
        <Icon name="chevron-right" size={18} color={Colors.textMuted} />
      </Pressable>
    )}
  </Card>
);

interface ChipProps {
  genre: string;
  tone: Tone;
  onPress: () => void;
}

function GenreChip({ genre, tone, onPress }: ChipProps) {
  const { text, background, frame } = toneColors(tone);
  return (
    <Pressable
      {...a11yBtn(`Explorer le catalogue pour le genre ${genre}`)}
      onPress={onPress}
      style={({ pressed }) => [
        styles.chip,
        { borderColor: frame, backgroundColor: background },
        pressed && styles.pressed,
      ]}
    >
      <Icon name="book-open" size={14} color={text} />
      <Text style={[texts.small, texts.bold, styles.genre, { color: text }]}>{genre}</Text>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 10 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  title: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: MIN_TAP_SIZE,
    maxWidth: '100%',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  genre: { flexShrink: 1 },
  pressed: { opacity: 0.7 },
  invitation: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
  },
  plus: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
}));
