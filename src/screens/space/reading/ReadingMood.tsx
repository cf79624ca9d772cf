import { useEffect, useRef, useState } from 'react';
import { Text, View, type TextInput } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Chip } from '../../../components/inputs/Chip';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { GrowingField } from '../../../components/inputs/GrowingField';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { a11yHdr, minHitSlop } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { getMoods } from './moods';
import { useReadingMood } from './useReadingMood';

interface Props {
  onMoodChange?: (mood: string | null) => void;
}

export function ReadingMood({ onMoodChange }: Props) {
  const { mood, quote, isLoaded, choose, setQuote, saveQuote } = useReadingMood(onMoodChange);
  return (
    <View style={[styles.card, mood && { borderColor: mood.color, backgroundColor: mood.bg }]}>
      <View style={styles.header}>
        <View style={styles.square}>
          <Icon name="sparkles" size={16} />
        </View>
        <View style={layout.fill}>
          <Text {...a11yHdr(2)} style={texts.heading}>
            Votre humeur
          </Text>
          <Text style={texts.small}>
            {(isLoaded && mood?.description) || "Comment vous sentez-vous aujourd'hui\u00a0?"}
          </Text>
        </View>
        {mood && (
          <Touch
            label="Effacer l'humeur"
            hitSlop={minHitSlop}
            onPress={() => choose(mood.id)}
            style={layout.tap}
          >
            <Text style={[texts.small, styles.clear]}>Effacer</Text>
          </Touch>
        )}
      </View>
      <ChipGroup title="Votre humeur" isTitleHidden>
        {getMoods().map(({ id, label, icon, color }) => (
          <Chip
            key={id}
            label={label}
            accessibilityLabel={`Humeur ${label}`}
            icon={icon}
            color={color}
            look="filled"
            active={id === mood?.id}
            onPress={() => choose(id)}
            style={id === mood?.id && styles.chosen}
          />
        ))}
      </ChipGroup>
      {isLoaded && mood && <Quote text={quote} onChange={setQuote} onLeave={saveQuote} />}
    </View>
  );
}

const LONGEST_QUOTE = 200;

interface QuoteProps {
  text: string;
  onChange: (text: string) => void;
  onLeave: () => void;
}

function Quote({ text, onChange, onLeave }: QuoteProps) {
  const [isEditing, setEditing] = useState(false);
  const field = useRef<TextInput>(null);
  const before = useRef(text);
  const isInFront = useIsInFront();
  // A field keeps the focus when another page comes in front: leaving the page ends the editing
  // too.
  useEffect(() => {
    if (!isInFront) field.current?.blur();
  }, [isInFront]);
  const start = () => {
    void haptic('light');
    before.current = text;
    setEditing(true);
  };
  const end = () => {
    void haptic('light');
    setEditing(false);
    if (text !== before.current) onLeave();
  };
  return (
    <View style={styles.quote}>
      <Text style={texts.label}>
        {isEditing ? 'Votre citation (éditable)' : 'Votre citation du moment'}
      </Text>
      <GrowingField
        ref={field}
        value={text}
        onChangeText={onChange}
        onFocus={start}
        onBlur={end}
        placeholder="Tapez votre citation ou pensée du moment…"
        maxLength={LONGEST_QUOTE}
        returnKeyType="done"
        blurOnSubmit
        style={styles.words}
      />
      <Text style={texts.fine}>
        {isEditing
          ? `Appuyez ailleurs pour enregistrer · ${text.length}/${LONGEST_QUOTE}`
          : 'Touchez le texte pour modifier'}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 12,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  square: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 32,
    height: 32,
    borderRadius: Radius.sm,
    backgroundColor: Colors.goldBg,
  },
  clear: { textDecorationLine: 'underline' },
  chosen: { boxShadow: '0 2px 4px rgba(0,0,0,0.15)' },
  quote: { gap: Spacing.xs },
  words: {
    ...texts.quote,
    borderColor: 'transparent',
    backgroundColor: 'transparent',
    paddingHorizontal: Spacing.sm,
  },
}));
