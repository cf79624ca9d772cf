import { useEffect, useState, type ComponentProps, type RefObject } from 'react';
import { ScrollView, Text, View, useWindowDimensions, type TextInput } from 'react-native';

import { friends } from '../../../api/friends';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { GrowingField } from '../../../components/inputs/GrowingField';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { useRecord } from '../../../hooks/useRecord';
import { a11yLive, MIN_TAP_SIZE } from '../../../platform/a11y';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { tint } from '../../../theme/palettes';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { insertMention, typedName } from './mentions';
import { EVERYONE_COLOR } from './MentionText';

const TYPING_PAUSE_MS = 250;
const MOST_SUGGESTIONS = 8;
const TALLEST_LIST = 220;
/** The height of the field at its tallest, with its bar. */
const BELOW_LIST = 180;

/** The name to search for after a pause in typing; emptied without a pause. */
function useSearchedName(text: string): string {
  const name = typedName(text);
  const [searched, setSearched] = useState('');
  if (name === '' && searched !== '') setSearched('');
  useEffect(() => {
    if (name === '') return;
    const timer = setTimeout(() => setSearched(name), TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [text, name]);
  return searched;
}

interface Props extends ComponentProps<typeof GrowingField> {
  ref: RefObject<TextInput | null>;
  canUseAll: boolean;
}

export function MentionInput({ canUseAll, ref, ...field }: Props) {
  const { value, onChangeText } = field;
  const searched = useSearchedName(value);
  const choose = (name: string) => {
    onChangeText(insertMention(value, searched, name));
    ref.current?.focus();
  };
  return (
    <View style={layout.fill}>
      <GrowingField {...field} ref={ref} />
      {searched !== '' && (
        <Suggestions
          searched={searched}
          withEveryone={canUseAll && /^a/i.test(typedName(value))}
          onChoose={choose}
        />
      )}
    </View>
  );
}

interface SuggestionsProps {
  searched: string;
  withEveryone: boolean;
  onChoose: (name: string) => void;
}

function Suggestions({ searched, withEveryone, onChoose }: SuggestionsProps) {
  const { height } = useWindowDimensions();
  const room = useHeightAboveKeyboard() ?? height;
  const { data: members = [], isLoading } = useRecord(
    ['mention', searched],
    () => friends.searchPublic(searched, { limit: MOST_SUGGESTIONS, mention: 1 }),
    { freshFor: 0 },
  );
  const isEmpty = members.length === 0 && !withEveryone;
  return (
    <View style={[styles.list, { maxHeight: Math.min(TALLEST_LIST, room - BELOW_LIST) }]}>
      {isLoading || isEmpty ? (
        <Text {...a11yLive()} style={[texts.small, styles.notice]}>
          {isLoading ? 'Recherche…' : 'Aucun membre trouvé.'}
        </Text>
      ) : (
        <ScrollView keyboardShouldPersistTaps="always">
          {withEveryone && (
            <Touch
              label="Mentionner tous les membres (@all)"
              onPress={() => onChoose('all')}
              style={[styles.row, styles.everyone]}
            >
              <View style={styles.disc}>
                <Icon name="users" size={14} color="#fff" />
              </View>
              <View style={layout.shrink}>
                <Text style={[texts.medium, texts.bold, { color: EVERYONE_COLOR }]}>all</Text>
                <Text style={texts.fine}>Notifier tous les membres</Text>
              </View>
            </Touch>
          )}
          {members.map(({ uuid, name, pseudo, avatar_url: picture, is_contributor: writes }) => {
            const shown = pseudo || name;
            return (
              <Touch
                key={uuid}
                label={`Mentionner ${shown}`}
                onPress={() => {
                  if (shown) onChoose(shown);
                }}
                style={styles.row}
              >
                <Avatar uri={picture} name={shown} userUuid={uuid} size={24} />
                <ShortText lines={1} style={[texts.medium, texts.bold, layout.shrink]}>
                  {shown}
                </ShortText>
                {!!writes && <Icon name="award" size={12} />}
              </Touch>
            );
          })}
        </ScrollView>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  list: {
    position: 'absolute',
    bottom: '100%',
    left: 0,
    right: 0,
    borderTopWidth: 2,
    borderColor: Colors.gold,
    backgroundColor: Colors.bgCard,
    boxShadow: '0 -4px 12px rgba(0,0,0,0.12)',
  },
  notice: { padding: Spacing.md },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: MIN_TAP_SIZE,
    paddingVertical: Spacing.xs,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderColor: Colors.borderFaint,
  },
  everyone: { backgroundColor: tint(EVERYONE_COLOR, 0.08) },
  disc: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: EVERYONE_COLOR,
  },
}));
