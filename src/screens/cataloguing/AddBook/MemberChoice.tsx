import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import type { HolderCandidate } from '../../../api/copies';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { SearchField } from '../../../components/inputs/SearchField';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { SquareButton } from '../shared/SquareButton';

const MOST_SHOWN = 20;

interface Props {
  members: HolderCandidate[];
  isSearching: boolean;
  searchMembers: (text: string) => void;
  chosen: number | null;
  onChoose: (member: number) => void;
}

export function MemberChoice({ members, isSearching, searchMembers, chosen, onChoose }: Props) {
  const [text, setText] = useState('');
  const search = () => searchMembers(text);
  return (
    <>
      <View style={layout.columns}>
        <SearchField
          hasIcon={false}
          placeholder="Rechercher par nom, téléphone, ville…"
          accessibilityLabel="Rechercher par nom, téléphone, ville…"
          value={text}
          onChangeText={setText}
          onSubmitEditing={search}
          style={styles.field}
        />
        <SquareButton icon="search" accessibilityLabel="Rechercher un membre" onPress={search} />
      </View>
      {isSearching ? (
        <Spinner />
      ) : members.length === 0 ? (
        <Text style={texts.small}>Aucun membre trouvé.</Text>
      ) : (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
          {members.slice(0, MOST_SHOWN).map((member) => (
            <ChoiceRow
              key={member.uuid}
              look="plain"
              role="button"
              title={member.name}
              detail={[member.phone, member.city].filter(Boolean).join(' · ')}
              accessibilityLabel={`Sélectionner le membre ${member.name}`}
              picture={<Initial name={member.name} />}
              badge={!!member.is_relay_member && <Text style={styles.badge}>Relais</Text>}
              isChosen={member.id === chosen}
              onPress={() => onChoose(member.id)}
            />
          ))}
        </ScrollView>
      )}
      {chosen === null && (
        <Text style={texts.small}>{"Par défaut, l'exemplaire sera attribué à vous (admin)."}</Text>
      )}
      <Text style={texts.small}>20 premiers résultats — affinez votre recherche</Text>
    </>
  );
}

const Initial = ({ name }: { name: string }) => (
  <View style={styles.initial}>
    <Text style={styles.letter}>{[...name][0]}</Text>
  </View>
);

const styles = themedStyles(() => ({
  field: { flex: 1, marginBottom: 0 },
  // Twenty rows would push the rest of the form out of sight.
  list: { maxHeight: 290 },
  initial: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  letter: { color: Colors.gold, fontFamily: Typography.serif, fontSize: 16 },
  badge: {
    paddingHorizontal: 6,
    borderRadius: Radius.full,
    backgroundColor: Colors.successBg,
    color: Colors.success,
    fontFamily: Typography.sansBold,
    fontSize: 11,
    lineHeight: 18,
  },
}));
