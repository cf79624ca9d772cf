import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { toneColors, type Tone } from '../../../theme/tones';

const TONES: Tone[] = ['gold', 'green', 'warning', 'info', 'red'];

interface Props {
  genres: string[];
  onPressGenre: (genre: string) => void;
  onAddGenres: () => void;
}

export const GenreChips = ({ genres, onPressGenre, onAddGenres }: Props) => (
  <Card style={styles.card}>
    <View style={layout.row}>
      <Icon name="tag" size={16} />
      <SectionTitle look="capitals" style={layout.fill}>
        Mes préférences littéraires
      </SectionTitle>
    </View>
    {genres.length > 0 ? (
      <>
        <Text style={texts.small}>Touchez un genre pour explorer le catalogue.</Text>
        <View style={layout.wrap}>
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
      <Touch
        label="Ajoutez vos genres préférés pour mieux être recommandé"
        onPress={onAddGenres}
        style={styles.invitation}
      >
        <View style={styles.plus}>
          <Icon name="plus" size={18} />
        </View>
        <View style={layout.fill}>
          <Text style={texts.strong}>Ajoutez vos genres préférés</Text>
          <Text style={texts.small}>
            {"Sélectionnez jusqu'à 5 genres pour recevoir des recommandations personnalisées."}
          </Text>
        </View>
        <Icon name="chevron-right" size={18} color={Colors.textMuted} />
      </Touch>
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
    <Touch
      label={`Explorer le catalogue pour le genre ${genre}`}
      onPress={onPress}
      style={[styles.chip, { borderColor: frame, backgroundColor: background }]}
    >
      <Icon name="book-open" size={14} color={text} />
      <Text style={[texts.small, texts.bold, layout.shrink, { color: text }]}>{genre}</Text>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 10 },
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
