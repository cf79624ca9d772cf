import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import type { FriendReadingNow } from '../../../api/home';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { IconTouchable } from '../../../components/icons/Icon';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { Avatar } from '../../../components/members/Avatar';
import { Layer } from '../../../components/sheets/Layer';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHdr, a11yHidden, MIN_TAP_SIZE } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { numericDate } from '../../../utils/dates';
import { SectionHead } from './SectionHead';

export function StoriesRow({ friendsReadingNow }: { friendsReadingNow: FriendReadingNow[] }) {
  const [friend, setFriend] = useState<FriendReadingNow | null>(null);
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      {friendsReadingNow.length > 0 && (
        <View style={layout.stack}>
          <SectionHead title="Mes amis lisent" />
          <SidewaysRow style={styles.stories}>
            {friendsReadingNow.map((each) => (
              <Story
                key={each.user_uuid}
                friend={each}
                onPress={() => {
                  setFriend(each);
                  setOpen(true);
                }}
              />
            ))}
          </SidewaysRow>
        </View>
      )}
      {/* Outside the condition above: an open story stays when the friend returns the book meanwhile. */}
      <ReadingStoryModal friend={friend} visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

const Story = ({ friend, onPress }: { friend: FriendReadingNow; onPress: () => void }) => (
  <Touch
    label={`Voir ce que ${friend.user_name} lit en ce moment`}
    onPress={onPress}
    style={styles.story}
  >
    <View {...a11yHidden} style={styles.ring}>
      <CoverImage
        cover={{ cover_external: friend.book_cover_external, cover_url: friend.book_cover }}
        iconSize={18}
        style={styles.circle}
      />
      <View style={styles.veil} />
      <View style={styles.face}>
        <Avatar uri={friend.user_avatar} name={friend.user_name} size={28} />
      </View>
      <View style={styles.dot} />
    </View>
    <ShortText lines={1} style={[texts.fine, texts.centred]}>
      {friend.user_name}
    </ShortText>
  </Touch>
);

interface StoryProps {
  friend: FriendReadingNow | null;
  visible: boolean;
  onClose: () => void;
}

function ReadingStoryModal({ friend, visible, onClose }: StoryProps) {
  const navigation = useNavigation();
  const [isBookWanted, setBookWanted] = useState(false);
  if (!friend) return null;
  const { user_name: name, book_uuid: uuid, book_title: title, borrow_due_date: due } = friend;
  const openBook = () => {
    if (isBookWanted) navigation.navigate('Catalogue', { initialSearch: title, focusSearch: true });
    setBookWanted(false);
  };
  return (
    <Layer
      visible={visible}
      opaque
      animation="slide"
      label="En lecture"
      onClose={onClose}
      onClosed={openBook}
    >
      <SafeAreaView edges={['top', 'bottom']} style={styles.page}>
        <View style={styles.header}>
          <IconTouchable name="x" accessibilityLabel="Fermer" onPress={onClose} />
          <Text {...a11yHdr(1)} style={[texts.heading, styles.centred]}>
            En lecture
          </Text>
          <View style={styles.side} />
        </View>
        <ScrollView contentContainerStyle={styles.body}>
          <View style={[layout.row, styles.friend]}>
            <Avatar uri={friend.user_avatar} name={name} size={48} userUuid={friend.user_uuid} />
            <View style={layout.shrink}>
              <Text style={texts.strong}>{name}</Text>
              <Text style={texts.small}>lit en ce moment</Text>
            </View>
          </View>
          <CoverImage
            cover={{ cover_external: friend.book_cover_external, cover_url: friend.book_cover }}
            accessibilityLabel={`Couverture de ${title}`}
            style={styles.cover}
          />
          <Text style={[texts.title, styles.centred]}>{title}</Text>
          <Text style={texts.muted}>{friend.book_author}</Text>
          {due && <Text style={texts.accent}>{`À rendre avant le ${numericDate(due)}`}</Text>}
          {uuid ? (
            <Button
              icon="book-open"
              label="Voir dans le catalogue"
              accessibilityLabel={`Voir ${title} dans le catalogue`}
              onPress={() => {
                setBookWanted(true);
                onClose();
              }}
            />
          ) : null}
          <Text style={[texts.small, styles.hint]}>
            {`${name} lit ce livre en ce moment. Consultez-le dans le catalogue pour l'emprunter si un exemplaire est disponible.`}
          </Text>
        </ScrollView>
      </SafeAreaView>
    </Layer>
  );
}

const styles = themedStyles(() => ({
  // Lines the circles up with the heading, although the names below them are wider.
  stories: { gap: Spacing.sm, paddingLeft: Spacing.md - 5 },
  story: { alignItems: 'center', gap: Spacing.xs, width: 62 },
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 52,
    height: 52,
    borderWidth: 2,
    borderColor: Colors.gold,
    borderRadius: Radius.full,
  },
  circle: { width: 48, height: 48, borderRadius: Radius.full },
  veil: {
    position: 'absolute',
    width: 48,
    height: 48,
    borderRadius: Radius.full,
    backgroundColor: 'rgba(0,0,0,0.35)',
  },
  face: { position: 'absolute', borderWidth: 1, borderColor: '#fff', borderRadius: Radius.full },
  dot: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 10,
    height: 10,
    borderWidth: 1,
    borderColor: '#fff',
    borderRadius: Radius.full,
    backgroundColor: '#22C55E',
  },
  page: { flex: 1, backgroundColor: Colors.bg },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: Spacing.sm },
  side: { width: MIN_TAP_SIZE },
  centred: { flexGrow: 1, textAlign: 'center' },
  body: { alignItems: 'center', gap: Spacing.md, padding: Spacing.lg },
  friend: { maxWidth: '100%' },
  cover: { width: 180, height: 260, borderRadius: Radius.md },
  hint: { ...texts.italic, textAlign: 'center' },
}));
