import { useRoute, type RouteProp } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { CoverImage } from '../../../components/book/CoverImage';
import { FormScreen } from '../../../components/pages/FormScreen';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Input } from '../../../components/inputs/Input';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { PageButton } from '../../../components/buttons/PageButton';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { CopyChoice } from './CopyChoice';
import { Heading } from './Heading';
import { ReasonCard } from './ReasonCard';
import { REASONS } from './reasons';
import { useCopyWithdrawal } from './useCopyWithdrawal';

type Params = MainStackParams['BookWithdraw'];

const LOST_WARNING =
  "Un livre déclaré perdu ne peut pas être réintégré automatiquement. Seul un administrateur peut annuler cette action.\n\nSi un emprunt est en cours, il sera automatiquement clôturé et l'emprunteur sera notifié.";

/** A holder says that a copy can no longer be lent. */
export function BookWithdrawScreen() {
  const { params } = useRoute<RouteProp<Partial<MainStackParams>, 'BookWithdraw'>>();
  return (
    <FormScreen contentContainerStyle={styles.page}>
      {params?.book ? <WithdrawalForm {...params} /> : <Text style={styles.text}>Book not found</Text>}
    </FormScreen>
  );
}

function WithdrawalForm({ book, copies = [], copyUuid }: Params) {
  const { t } = useLanguage();
  const navigation = useAppNavigation();
  const active = copies.filter((copy) => copy?.uuid && !copy.withdrawal_status);
  const withdrawal = useCopyWithdrawal(book, active, copyUuid);
  const { reason, details, setReason, setDetails } = withdrawal;
  const goBack = () => navigation.goBack();
  return (
    <>
      <ScreenHeader title={t('withdraw.title')} onBack={goBack} showBell={false} style={styles.bar} />
      <BookCard book={book} />
      <CopyChoice copies={active} chosen={withdrawal.chosen} onChoose={withdrawal.choose} />
      <View accessibilityRole="radiogroup" accessibilityLabel="Motif du retrait">
        <Heading>Motif du retrait</Heading>
        <View style={styles.reasons}>
          {REASONS.map((each) => (
            <ReasonCard
              key={each.id}
              reason={each}
              isChosen={each.id === reason}
              onChoose={() => setReason(each.id)}
            />
          ))}
        </View>
      </View>
      <View>
        <Heading>Motif détaillé (optionnel)</Heading>
        <Input
          multiline
          numberOfLines={3}
          maxLength={500}
          accessibilityLabel="Motif détaillé (optionnel)"
          placeholder="Ex : perdu lors du retour au point de dépôt…"
          value={details}
          onChangeText={setDetails}
          style={styles.field}
          inputStyle={styles.details}
        />
      </View>
      {reason === 'lost' && (
        <InfoBanner variant="danger" icon="alert-triangle" message={LOST_WARNING} />
      )}
      <View style={styles.buttons}>
        <WithdrawButton {...withdrawal} />
        <OutlineButton label="Annuler" onPress={goBack} />
      </View>
    </>
  );
}

const BookCard = ({ book }: { book: Book }) => (
  <View style={styles.book}>
    <CoverImage
      coverExternal={book.cover_external}
      coverUrl={book.cover_url}
      accessibilityLabel={`Couverture de ${book.title}`}
      style={styles.cover}
    />
    <View style={styles.titles}>
      <Text style={styles.title}>{book.title}</Text>
      {book.author ? <Text style={styles.text}>{book.author}</Text> : null}
    </View>
  </View>
);

function WithdrawButton(withdrawal: ReturnType<typeof useCopyWithdrawal>) {
  const { reason, isSending, isReady, handleWithdraw } = withdrawal;
  const { isOffline } = useOfflineDisabled();
  const isLost = reason === 'lost';
  const action = isLost ? 'Déclarer perdu' : 'Retirer du catalogue';
  return (
    <PageButton
      needsNetwork
      look={isLost ? 'danger' : 'primary'}
      icon={isLost ? 'x-circle' : 'archive'}
      label={isOffline ? 'Hors-ligne — indisponible' : action}
      busyLabel="Traitement…"
      accessibilityLabel={isLost ? 'Déclarer le livre perdu' : 'Retirer du catalogue'}
      disabled={!isReady}
      loading={isSending && !isOffline}
      onPress={handleWithdraw}
      style={isOffline ? styles.cutOff : undefined}
    />
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.lg, padding: Spacing.md, paddingBottom: Spacing.xl },
  bar: { marginHorizontal: -Spacing.sm, paddingHorizontal: 0 },
  book: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.md,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  cover: { width: 56, height: 78, borderRadius: Radius.sm },
  titles: { flex: 1, gap: Spacing.xs },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 24 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14 },
  reasons: { gap: Spacing.sm },
  field: { marginBottom: 0 },
  details: { minHeight: 84 },
  buttons: { gap: Spacing.sm },
  cutOff: { opacity: 0.25 },
}));
