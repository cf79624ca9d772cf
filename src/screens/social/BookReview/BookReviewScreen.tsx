import { useRoute, type RouteProp } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Icon } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { FormScreen } from '../../../components/pages/FormScreen';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { OutsideBookFields } from './OutsideBookFields';
import { RatingField } from './RatingField';
import { SHORTEST_REVIEW, type ReviewedBook } from './reviewForm';
import { useReviewForm } from './useReviewForm';

const MODES = [
  { key: 'catalogue', label: 'Catalogue', accessibilityLabel: 'Mode Catalogue' },
  { key: 'outside', label: 'Hors catalogue', accessibilityLabel: 'Mode Hors catalogue' },
] as const;

const HOW_TO_REVIEW =
  'Pour publier une revue sur un livre du catalogue, ouvrez sa fiche depuis le catalogue et utilisez le bouton "Écrire une revue".';

export function BookReviewScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'BookReview'>>();
  const { book: chosenBook, reviewUuid, editMode } = params ?? {};
  const { t } = useLanguage();
  const leave = useLeavePage();
  const isEdit = !!editMode && !!reviewUuid;
  const { form, book, isCatalogue, setOutside, isClosed, ...review } = useReviewForm(
    isEdit ? { reviewUuid } : { book: chosenBook },
  );
  const length = form.values.body.trim().length;
  const isLongEnough = length >= SHORTEST_REVIEW;
  return (
    <FormScreen
      title={isEdit ? 'Modifier la revue' : t('review.title')}
      right={false}
      contentContainerStyle={styles.page}
    >
      {review.failure !== null && <OutlineButton label="Réessayer" onPress={review.retry} />}
      <View style={[styles.fields, isClosed && styles.closed]}>
        {!isEdit && !chosenBook && (
          <SegmentedTabs
            tabs={MODES}
            activeKey={isCatalogue ? 'catalogue' : 'outside'}
            onTabPress={(mode) => setOutside(mode === 'outside')}
          />
        )}
        {book && <BookCard {...book} />}
        {isCatalogue && !book && <InfoBanner message={HOW_TO_REVIEW} />}
        {!isCatalogue && <OutsideBookFields form={form} hasCover={!isEdit} isClosed={isClosed} />}
        <Input
          label="Titre de votre revue"
          required
          placeholder="Ex : Une lecture bouleversante…"
          maxLength={200}
          {...form.field('title')}
          editable={!isClosed}
          style={layout.field}
        />
        <RatingField rating={form.values.rating} onChange={(rating) => form.change({ rating })} />
        <View>
          <View style={styles.above}>
            <FieldLabel required>Votre revue</FieldLabel>
            <Text style={[texts.fine, isLongEnough && styles.reached]}>
              {`${length}/${SHORTEST_REVIEW} min`}
            </Text>
          </View>
          <Input
            accessibilityLabel="Votre revue (obligatoire)"
            placeholder="Partagez votre ressenti, ce qui vous a marqué, à qui vous recommanderiez ce livre…"
            multiline
            {...form.field('body')}
            editable={!isClosed}
            style={layout.field}
            inputStyle={styles.body}
          />
          <Text style={[texts.fine, styles.below, isLongEnough && styles.reached]}>
            {`${length}/${SHORTEST_REVIEW} caractères minimum`}
          </Text>
        </View>
      </View>
      <GoldButton
        needsNetwork
        label={isEdit ? 'Enregistrer les modifications' : 'Publier la revue'}
        loading={form.isSending}
        disabled={!review.canSubmit}
        onPress={review.submit}
      />
      <OutlineButton label="Annuler" onPress={leave} />
    </FormScreen>
  );
}

const BookCard = ({ title, author }: ReviewedBook) => (
  <View style={styles.book}>
    <Icon name="book-open" size={20} color={Colors.gold} />
    <View style={layout.fill}>
      <Text style={texts.strong}>{title}</Text>
      {author ? <Text style={texts.small}>{author}</Text> : null}
    </View>
  </View>
);

const styles = themedStyles(() => ({
  page: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs },
  fields: { gap: Spacing.lg },
  closed: { opacity: 0.5, pointerEvents: 'none' },
  above: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: Spacing.sm,
    marginBottom: Spacing.xs,
  },
  below: { marginTop: Spacing.xs, textAlign: 'right' },
  reached: { color: Colors.success },
  body: { height: 160 },
  book: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
}));
