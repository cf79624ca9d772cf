import { useState } from 'react';

import type { Translate } from '../../../../i18n/createTranslate';
import { ALL } from '../data/controls';
import { FilterSheet } from './FilterSheet';
import { SquareChip } from './SquareChip';
import { languageLabel, languageOptions, shortLanguage } from './options';

interface Props {
  value: string;
  onSelect: (language: string) => void;
  t: Translate;
}

/** The language that the books are read in: small, since most members never change it. */
export function LanguageChip({ value, onSelect, t }: Props) {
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
        t={t}
      />
    </>
  );
}
