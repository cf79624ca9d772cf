import { useEffect, useRef } from 'react';
import { ScrollView, Text, View, type TextInput } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import { PageNotice } from '../../../components/pages/PageNotice';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { SEGMENTS } from './useSegments';
import type { SpaceSearchEntry } from './useSpaceSearch';

const BEFORE_FOCUS_MS = 100;

interface BarProps {
  query: string;
  onChange: (query: string) => void;
}

export function SpaceSearchBar({ query, onChange }: BarProps) {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), BEFORE_FOCUS_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <SearchField
      ref={field}
      value={query}
      onChangeText={onChange}
      placeholder="Rechercher : sessions, thème, amis, badges…"
      accessibilityLabel="Rechercher dans l'Espace"
      style={styles.bar}
    />
  );
}

interface ResultsProps {
  query: string;
  found: SpaceSearchEntry[];
}

export function SpaceSearchResults({ query, found }: ResultsProps) {
  if (found.length === 0) {
    return <PageNotice icon="search" text={`Aucun résultat pour « ${query} ».`} />;
  }
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.results}>
      {found.map(({ label, icon, tab, action }, place) => (
        <Touch key={`${label} ${place}`} label={label} onPress={action} style={styles.result}>
          <Icon name={icon} size={20} />
          <View style={layout.fill}>
            <Text style={texts.medium}>{label}</Text>
            <Text style={texts.label}>{SEGMENTS.find(({ key }) => key === tab)?.label}</Text>
          </View>
          <Icon name="chevron-right" size={18} color={Colors.textMuted} />
        </Touch>
      ))}
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  bar: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  results: { paddingHorizontal: Spacing.md, paddingBottom: 170 },
  result: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.md,
    minHeight: 60,
    paddingVertical: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
}));
