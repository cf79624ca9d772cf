import { useState } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { minHitSlop } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { FilterDropdown, FilterSheet } from './FilterDropdown';
import {
  genreLabel,
  genreOptions,
  languageLabel,
  languageOptions,
  shortLanguage,
  sortOptions,
} from './filterOptions';
import { ALL, type Filters } from './useCatalogueControls';

export type ViewMode = 'list' | 'grid';

interface Props {
  filters: Filters;
  choose: (change: Partial<Filters>) => void;
  chooseGenre: (genre: string) => void;
  viewMode: ViewMode;
  setViewMode: (mode: ViewMode) => void;
  mayFilterCopies: boolean;
  result: string;
}

export function FilterRow({
  filters: { genre, sort, language, multiCopy },
  choose,
  chooseGenre,
  viewMode,
  setViewMode,
  mayFilterCopies,
  result,
}: Props) {
  const { t } = useLanguage();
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
        />
        <FilterDropdown
          label={t('catalogue.filter_sort')}
          valueLabel={
            sorts.find(({ value }) => value === sort)?.label ?? t('catalogue.sort_recent')
          }
          options={sorts}
          value={sort}
          onSelect={(chosen) => choose({ sort: chosen })}
        />
      </View>
      <View style={layout.columns}>
        <LanguageChip value={language} onSelect={(chosen) => choose({ language: chosen })} />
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
      <Text style={[texts.fine, styles.result]}>{result}</Text>
    </View>
  );
}

interface LanguageChipProps {
  value: string;
  onSelect: (language: string) => void;
}

function LanguageChip({ value, onSelect }: LanguageChipProps) {
  const { t } = useLanguage();
  const [isOpen, setOpen] = useState(false);
  const title = t('catalogue.filter_language');
  const isActive = value !== '' && value !== ALL;
  const spoken = isActive
    ? `${title}. ${t('catalogue.selected_label')}: ${languageLabel(t, value)}.`
    : `${title}. ${languageLabel(t, ALL)}.`;
  return (
    <>
      <SquareChip
        icon="globe"
        label={spoken}
        text={isActive ? shortLanguage(t, value) : undefined}
        active={isActive}
        onPress={() => setOpen(true)}
      />
      <FilterSheet
        title={title}
        options={languageOptions(t)}
        value={value || ALL}
        visible={isOpen}
        onSelect={onSelect}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

interface SquareChipProps {
  icon: IconName;
  /** For screen readers. */
  label: string;
  text?: string;
  active?: boolean;
  /** A press turns it on or off: screen readers say which it is. */
  isToggle?: boolean;
  onPress: () => void;
}

function SquareChip({ icon, label, text, active = false, isToggle, onPress }: SquareChipProps) {
  const color = active ? Colors.textInverse : Colors.gold;
  return (
    <Touch
      label={label}
      isChosen={isToggle ? active : undefined}
      hitSlop={minHitSlop}
      onPress={onPress}
      style={[styles.chip, active && styles.active]}
    >
      <Icon name={icon} size={text ? 12 : 18} color={color} />
      {text ? (
        <Text numberOfLines={1} style={[styles.text, { color }]}>
          {text}
        </Text>
      ) : null}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  // On narrow phones, or with a long genre, the chips wrap to a second line, with the number of books
  // beside them. Otherwise that number has the second line to itself.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  dropdowns: { flexDirection: 'row', flexGrow: 1, flexShrink: 1, gap: Spacing.sm },
  result: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 110,
    minHeight: 17,
  },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    minWidth: 44,
    height: 44,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  active: { borderColor: Colors.gold, backgroundColor: Colors.gold },
  text: { fontFamily: Typography.sansBold, fontSize: 12 },
}));
