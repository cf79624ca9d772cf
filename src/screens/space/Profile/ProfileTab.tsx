import { useNavigation } from '@react-navigation/native';
import { useState, type Ref } from 'react';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { mediaAddress } from '../../../api/client/mediaAddress';
import type { Position } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { Sections } from '../../../components/pages/Sections';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { parseGenres } from '../../../utils/genres';
import { pinnedPosition } from '../../../utils/positions';
import { ReadingMood } from '../reading/ReadingMood';
import { CompletionBanner } from './CompletionBanner';
import { GenreChips } from './GenreChips';
import { MyInformation } from './MyInformation';
import { ProfileCoverUpload } from './ProfileCoverUpload';
import { ProfileFields } from './ProfileFields';
import { ProfileHero } from './ProfileHero';
import { ProfileStatsBar } from './ProfileStatsBar';
import { useStatsDelta } from './spaceData';
import type { ProfileForm } from './useProfileForm';
import { useProfilePictures } from './useProfilePictures';

export type Overlay = 'wizard' | 'share' | 'preview' | 'displayName' | 'relayHours';

interface Props {
  user: User;
  form: ProfileForm;
  formRef: Ref<View>;
  hasPulled: boolean;
  onOpen: (overlay: Overlay) => void;
}

export function ProfileTab({ user, form, formRef, hasPulled, onOpen }: Props) {
  const navigation = useNavigation();
  const pictures = useProfilePictures();
  const { data: delta } = useStatsDelta(hasPulled);
  const [mood, setMood] = useState<string | null>(null);
  const { isEditing } = form;
  const rating = Number(user.rating);

  const pin = (from: Position | null) =>
    navigation.navigate('LocationPicker', {
      initialLat: from?.lat,
      initialLng: from?.lng,
      returnScreen: 'Profile',
    });
  const openReviews = () => navigation.navigate('Reviews', { filter: 'mine' });
  return (
    <View>
      <ProfileCoverUpload
        coverUrl={mediaAddress(user.cover_url)}
        uploading={pictures.isCoverOnItsWay}
        offline={pictures.isOffline}
        onPress={pictures.changeCover}
      />
      {pictures.bannerCutter}
      <ProfileHero
        user={user}
        mood={mood}
        isEditing={isEditing}
        isAvatarOnItsWay={pictures.isAvatarOnItsWay}
        isOffline={pictures.isOffline}
        onChangeAvatar={pictures.changeAvatar}
        onEdit={form.edit}
        onShare={() => onOpen('share')}
      />
      <View style={styles.cards}>
        <Sections>
          <ProfileStatsBar
            stats={[
              {
                icon: 'book-open',
                value: user.books_count ?? 0,
                label: 'Livres',
                delta: delta?.books,
                onPress: () => navigation.navigate('Catalogue', { filter: 'mine' }),
              },
              {
                icon: 'refresh-cw',
                value: user.total_borrows ?? 0,
                label: 'Échanges',
                delta: delta?.borrows,
                onPress: () => navigation.navigate('Borrows'),
              },
              {
                icon: 'star',
                value: rating ? rating.toFixed(1) : '—',
                label: 'Note',
                onPress: openReviews,
              },
              {
                icon: 'message-circle',
                value: user.review_count ?? 0,
                label: 'Revues',
                delta: delta?.reviews,
                onPress: openReviews,
              },
            ]}
          />
          <GenreChips
            genres={parseGenres(user.preferred_genres)}
            onPressGenre={(genre) => navigation.navigate('Catalogue', { genre })}
            onAddGenres={() => onOpen('wizard')}
          />
          <CompletionBanner
            user={user}
            onPin={() => pin(pinnedPosition(user))}
            onComplete={() => onOpen('wizard')}
          />
          <Card>
            <View ref={formRef} style={styles.heading}>
              <Text
                {...a11yHdr(2)}
                maxFontSizeMultiplier={1.4}
                style={[texts.label, texts.bold, styles.title]}
              >
                Mes informations
              </Text>
              <Button
                // Another button for each state: the second half of a double tap must not undo the
                // first.
                key={String(isEditing)}
                size="card"
                look={isEditing ? 'tinted' : 'outline'}
                icon={isEditing ? 'eye' : 'edit-3'}
                label={isEditing ? 'Aperçu' : 'Éditer'}
                accessibilityLabel={isEditing ? 'Passer en mode aperçu' : 'Passer en mode édition'}
                disabled={form.isSending}
                onPress={isEditing ? form.leave : form.edit}
              />
            </View>
            {isEditing ? (
              <ProfileFields
                user={user}
                form={form}
                onChooseName={() => onOpen('displayName')}
                onPin={() => pin(form.values.position)}
              />
            ) : (
              <MyInformation user={user} onOpenHours={() => onOpen('relayHours')} />
            )}
          </Card>
          <ReadingMood onMoodChange={setMood} />
        </Sections>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  cards: { gap: Spacing.md, padding: Spacing.md },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginBottom: Spacing.sm,
  },
  title: { flex: 1, color: Colors.text },
}));
