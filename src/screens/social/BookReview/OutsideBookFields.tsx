import { useState } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { fieldFrame } from '../../../components/inputs/fieldFrame';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import type { useForm } from '../../../hooks/useForm';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { GENRES_ALL } from '../../../utils/genres';
import { CoverField } from './CoverField';
import type { ReviewForm } from './reviewForm';

interface Props {
  form: ReturnType<typeof useForm<ReviewForm>>;
  /** A cover is sent with a new review only. */
  hasCover: boolean;
  isClosed: boolean;
}

export function OutsideBookFields({ form, hasCover, isClosed }: Props) {
  const { extGenre, cover } = form.values;
  return (
    <View style={layout.stack}>
      <FieldLabel>Livre concerné</FieldLabel>
      <Input
        placeholder="Titre du livre *"
        {...form.field('extTitle')}
        editable={!isClosed}
        style={layout.field}
      />
      <Input
        placeholder="Auteur (optionnel)"
        {...form.field('extAuthor')}
        editable={!isClosed}
        style={layout.field}
      />
      <GenreField genre={extGenre} onChange={(genre) => form.change({ extGenre: genre })} />
      {hasCover && <CoverField cover={cover} onChange={(next) => form.change({ cover: next })} />}
    </View>
  );
}

function GenreField({ genre, onChange }: { genre: string; onChange: (genre: string) => void }) {
  const [isOpen, setOpen] = useState(false);
  const choose = (chosen: string) => {
    onChange(chosen);
    setOpen(false);
  };
  return (
    <>
      <Touch
        label={`Genre sélectionné : ${genre || 'aucun'}`}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.genre}
      >
        <Text maxFontSizeMultiplier={1.4} style={[texts.body, layout.fill, !genre && styles.none]}>
          {genre || 'Genre (optionnel)'}
        </Text>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={Colors.textMuted} />
      </Touch>
      {isOpen && (
        <ChipGroup
          title="Genre"
          isTitleHidden
          options={GENRES_ALL.map((name) => ({
            key: name,
            label: name,
            accessibilityLabel: `Sélectionner le genre ${name}`,
          }))}
          chosen={genre}
          onPress={choose}
        />
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  genre: {
    ...fieldFrame.box,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 48,
  },
  none: { color: Colors.textFaint },
}));
