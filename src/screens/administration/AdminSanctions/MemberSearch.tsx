import { ScrollView, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { adminMembers } from '../../../api/adminMembers';
import { Icon } from '../../../components/icons/Icon';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Input } from '../../../components/inputs/Input';
import { Avatar } from '../../../components/members/Avatar';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { useRecord } from '../../../hooks/useRecord';
import { useTypingPause } from '../../../hooks/useTypingPause';
import { Spinner } from '../../../platform/views/Spinner';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import type { Suspect } from './SuspensionSheet';

const SHORTEST_SEARCH = 2;
const MAX_RESULTS = 20;

interface Props {
  typed: string;
  onType: (text: string) => void;
  onPick: (member: Suspect) => void;
}

export function MemberSearch({ typed, onType, onPick }: Props) {
  const { bottom } = useSafeAreaInsets();
  const wanted = typed.trim();
  const search = useTypingPause(wanted, 300);
  const isLong = wanted.length >= SHORTEST_SEARCH;
  const found = useRecord(
    ['admin', 'members', 'search', search],
    () => adminMembers.list({ status: 'active', page: 1, limit: MAX_RESULTS, search }),
    { enabled: isLong && search.length >= SHORTEST_SEARCH, shows: ['members'], freshFor: 0 },
  );
  const isSearching = isLong && (search !== wanted || found.isLoading);
  const members = (isLong && !isSearching && found.data) || [];
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.content, { paddingBottom: Spacing.lg + bottom }]}
    >
      <Input
        label="Recherchez un membre à suspendre :"
        placeholder="Nom ou téléphone…"
        returnKeyType="search"
        autoCorrect={false}
        value={typed}
        onChangeText={onType}
      />
      {isSearching && <Spinner />}
      {members.map(({ uuid, name, phone, email }) => (
        <ChoiceRow
          key={uuid}
          title={name}
          detail={[phone, email].filter(Boolean).join(' · ')}
          picture={<Avatar name={name} size={36} />}
          end={<Icon name="user-x" size={18} color={Colors.red} />}
          accessibilityLabel={`Suspendre ${name}`}
          onPress={() => onPick({ uuid, name })}
        />
      ))}
      {isLong && !isSearching && found.failure !== null && <LoadFailure record={found} />}
      {isLong && !isSearching && found.failure === null && members.length === 0 && (
        <Text style={[texts.muted, texts.centred]}>Aucun membre trouvé.</Text>
      )}
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  content: { gap: 10, padding: Spacing.md },
}));
