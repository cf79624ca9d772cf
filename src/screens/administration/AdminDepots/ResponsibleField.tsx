import { ScrollView, Text, View } from 'react-native';

import { relayPoints, type FoundMember } from '../../../api/relayPoints';
import { IconTouchable } from '../../../components/icons/Icon';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { SearchField } from '../../../components/inputs/SearchField';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';

const SHORTEST_SEARCH = 2;

interface Props {
  chosen: FoundMember | null;
  search: string;
  onSearch: (text: string) => void;
  onChoose: (member: FoundMember | null) => void;
}

export function ResponsibleField({ chosen, search, onSearch, onChoose }: Props) {
  const words = search.trim();
  const isSearch = words.length >= SHORTEST_SEARCH;
  const found = useRecord(['responsible', words], () => relayPoints.findResponsible(words), {
    enabled: isSearch,
  });
  const known = useLastKnown(found.data) ?? [];
  const members = isSearch && !found.failure ? known.filter((each) => !each.is_relay_member) : [];
  return (
    <View style={layout.stack}>
      <FieldLabel>Membre responsable (optionnel)</FieldLabel>
      {chosen ? (
        <View style={styles.chosen}>
          <Text style={[texts.medium, layout.fill]}>
            {[chosen.name, chosen.phone].filter(Boolean).join(' · ')}
          </Text>
          <IconTouchable
            name="x"
            size={18}
            color={Colors.green}
            accessibilityLabel="Délier le membre"
            onPress={() => onChoose(null)}
          />
        </View>
      ) : (
        <>
          {members.length > 0 && (
            <ScrollView
              nestedScrollEnabled
              keyboardShouldPersistTaps="handled"
              style={styles.found}
            >
              {members.map((member) => (
                <ChoiceRow
                  key={member.uuid}
                  look="plain"
                  title={member.name}
                  detail={member.phone || member.email}
                  accessibilityLabel={`Sélectionner ${member.name}`}
                  onPress={() => onChoose(member)}
                />
              ))}
            </ScrollView>
          )}
          <View style={layout.row}>
            <SearchField
              value={search}
              onChangeText={onSearch}
              placeholder="Nom ou téléphone…"
              accessibilityLabel="Membre responsable (optionnel)"
              style={layout.fill}
            />
            {found.isLoading && <Spinner />}
          </View>
          <Text style={texts.fine}>
            {
              "Un membre-relais ne peut pas être responsable d'un point relais : il est exclu des résultats. Le membre choisi deviendra membre-relais de ce point."
            }
          </Text>
        </>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  chosen: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 12,
    borderWidth: 1,
    borderColor: Colors.greenBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.greenCard,
  },
  found: {
    // Leaves room for the search field below, on a small phone with its keyboard open.
    maxHeight: 100,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
}));
