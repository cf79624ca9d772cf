import { useState } from 'react';
import { ActivityIndicator, ScrollView, Text, View } from 'react-native';

import { Input } from '../../../../components/inputs/Input';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { SquareButton } from '../../shared/SquareButton';
import type { NewCopiesState } from '../form/useNewCopies';
import { ChoiceBox } from './ChoiceBox';
import { MemberRow } from './MemberRow';

const SHOWN = 20;

export function MemberChoice({ newCopies }: { newCopies: NewCopiesState }) {
  const { copies, change, members, isSearching, searchMembers } = newCopies;
  const [text, setText] = useState('');
  const search = () => searchMembers(text);
  return (
    <ChoiceBox title="Choisir le membre relais détenteur :">
      <View style={styles.search}>
        <Input
          placeholder="Rechercher par nom, téléphone, ville…"
          returnKeyType="search"
          autoCorrect={false}
          value={text}
          onChangeText={setText}
          onSubmitEditing={search}
          style={styles.field}
          inputStyle={styles.text}
        />
        <SquareButton icon="search" accessibilityLabel="Rechercher un membre" onPress={search} />
      </View>
      {isSearching && <ActivityIndicator size="small" color={Colors.gold} />}
      {!isSearching && members.length === 0 && <Text style={styles.hint}>Aucun membre trouvé.</Text>}
      {!isSearching && members.length > 0 && (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
          {members.slice(0, SHOWN).map((member) => (
            <MemberRow
              key={member.uuid}
              member={member}
              isChosen={member.id === copies.memberId}
              onChoose={() => change({ memberId: member.id })}
            />
          ))}
        </ScrollView>
      )}
      {copies.memberId === null && (
        <Text style={styles.hint}>{"Par défaut, l'exemplaire sera attribué à vous (admin)."}</Text>
      )}
      <Text style={styles.hint}>20 premiers résultats — affinez votre recherche</Text>
    </ChoiceBox>
  );
}

const styles = themedStyles(() => ({
  search: { flexDirection: 'row', gap: Spacing.sm },
  field: { flex: 1, marginBottom: 0 },
  text: { fontSize: 13 },
  // Twenty rows would push the rest of the form out of sight.
  list: { maxHeight: 290 },
  hint: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
