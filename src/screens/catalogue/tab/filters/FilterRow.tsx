import { Text, View } from 'react-native';

import type { Translate } from '../../../../i18n/createTranslate';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import type { Filters } from '../data/controls';
import { FilterDropdown } from './FilterDropdown';
import { LanguageChip } from './LanguageChip';
import { SquareChip } from './SquareChip';
import { genreLabel, genreOptions, sortOptions } from './options';

export type ViewMode = 'list' | 'grid';

interface Props {
  filters: Filters;
  choose: (change: Partial<Filters>) => void;
  chooseGenre: (genre: string) => void;
  viewMode: ViewMode;
  setViewMode: (mode: ViewMode) => void;
  /** Relay members and administrators look for titles that they can move. */
  mayFilterCopies: boolean;
  /** How many books these filters leave. */
  result: string;
  t: Translate;
}

export function FilterRow({
  filters: { genre, sort, language, multiCopy },
  choose,
  chooseGenre,
  viewMode,
  setViewMode,
  mayFilterCopies,
  result,
  t,
}: Props) {
  const sorts = sortOptions(t);
  return (
    <View style={styles.row}>
      <View style={styles.dropdowns}>
        <FilterDropdown
          label={t('catalogue.filter_genre')}
          valueLabel={genreLabel(t, genre)}
          options={genreOptions(t)}
          value={genre}
          onSelect={chooseGenre}
          style={styles.share}
          t={t}
        />
        <FilterDropdown
          label={t('catalogue.filter_sort')}
          valueLabel={sorts.find(({ value }) => value === sort)?.label ?? t('catalogue.sort_recent')}
          options={sorts}
          value={sort}
          onSelect={(chosen) => choose({ sort: chosen })}
          style={styles.share}
          t={t}
        />
      </View>
      <View style={styles.chips}>
        <LanguageChip
          value={language}
          onSelect={(chosen) => choose({ language: chosen })}
          t={t}
        />
        {viewMode === 'list' ? (
          <SquareChip
            icon="layers"
            label="Passer en vue grille"
            onPress={() => setViewMode('grid')}
          />
        ) : (
          <SquareChip icon="list" label="Passer en vue liste" onPress={() => setViewMode('list')} />
        )}
        {mayFilterCopies && (
          <SquareChip
            icon="layers"
            text="2+"
            label="Filtrer les livres avec 2+ exemplaires"
            active={multiCopy}
            isToggle
            onPress={() => choose({ multiCopy: !multiCopy })}
          />
        )}
      </View>
      <Text style={styles.result}>{result}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  // On narrow phones, or with a long genre, the chips go under the two lists, whose texts could not
  // be read otherwise. The result stands beside them there, and under everything where all fits one
  // line.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  dropdowns: { flexDirection: 'row', flexGrow: 1, flexShrink: 1, gap: Spacing.sm },
  share: { flexGrow: 1, flexShrink: 1 },
  chips: { flexDirection: 'row', gap: Spacing.sm },
  result: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 110,
    minHeight: 16,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 12,
    lineHeight: 16,
  },
}));
