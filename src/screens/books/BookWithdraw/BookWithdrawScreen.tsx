import { useRoute, type RouteProp } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import type { MainStackParams } from '../../../app/navigation/params';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Input } from '../../../components/inputs/Input';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { FormScreen } from '../../../components/pages/FormScreen';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { isActive } from '../shared/copyPlace';
import { useCopyWithdrawal } from './useCopyWithdrawal';
import { CopyChoice, ReasonChoice } from './WithdrawalChoices';

type Params = MainStackParams['BookWithdraw'];

const LOST_WARNING =
  "Un livre déclaré perdu ne peut pas être réintégré automatiquement. Seul un administrateur peut annuler cette action.\n\nSi un emprunt est en cours, il sera automatiquement clôturé et l'emprunteur sera notifié.";

export function BookWithdrawScreen() {
  const { params } = useRoute<RouteProp<Partial<MainStackParams>, 'BookWithdraw'>>();
  return (
    <FormScreen right={false} contentContainerStyle={styles.page}>
      {params?.book ? (
        <WithdrawalForm {...params} />
      ) : (
        <Text style={texts.muted}>Book not found</Text>
      )}
    </FormScreen>
  );
}

function WithdrawalForm({ book, copies = [], copyUuid }: Params) {
  const active = copies.filter(isActive);
  const withdrawal = useCopyWithdrawal(book, active, copyUuid);
  const { reason, details, setReason, setDetails, isReady, isSending, withdraw } = withdrawal;
  return (
    <>
      <BookCard book={book} />
      <CopyChoice copies={active} chosen={withdrawal.chosen} onChoose={withdrawal.choose} />
      <ReasonChoice chosen={reason} onChoose={setReason} />
      <View style={layout.stack}>
        <SectionTitle look="capitals">Motif détaillé (optionnel)</SectionTitle>
        <Input
          multiline
          numberOfLines={3}
          maxLength={500}
          accessibilityLabel="Motif détaillé (optionnel)"
          placeholder="Ex : perdu lors du retour au point de dépôt…"
          value={details}
          onChangeText={setDetails}
          style={layout.field}
          inputStyle={styles.details}
        />
      </View>
      {reason === 'lost' && (
        <InfoBanner variant="danger" icon="alert-triangle" message={LOST_WARNING} />
      )}
      <View style={layout.stack}>
        <WithdrawButton
          isLost={reason === 'lost'}
          isReady={isReady}
          isSending={isSending}
          onPress={withdraw}
        />
        <Button look="outline" label="Annuler" onPress={withdrawal.leave} />
      </View>
    </>
  );
}

const BookCard = ({ book }: { book: Book }) => (
  <View style={styles.book}>
    <CoverImage
      cover={book}
      accessibilityLabel={`Couverture de ${book.title}`}
      style={styles.cover}
    />
    <View style={styles.titles}>
      <Text style={texts.heading}>{book.title}</Text>
      {book.author ? <Text style={texts.muted}>{book.author}</Text> : null}
    </View>
  </View>
);

interface WithdrawButtonProps {
  isLost: boolean;
  isReady: boolean;
  isSending: boolean;
  onPress: () => void;
}

function WithdrawButton({ isLost, isReady, isSending, onPress }: WithdrawButtonProps) {
  const { isOffline } = useOfflineDisabled();
  return (
    <Button
      needsNetwork
      look={isLost ? 'danger' : 'gold'}
      icon={isLost ? 'x-circle' : 'archive'}
      label={isLost ? 'Déclarer perdu' : 'Retirer du catalogue'}
      offlineLabel="Hors-ligne — indisponible"
      busyLabel="Traitement…"
      accessibilityLabel={isLost ? 'Déclarer le livre perdu' : 'Retirer du catalogue'}
      disabled={!isReady}
      loading={isSending}
      onPress={onPress}
      style={isOffline && styles.cutOff}
    />
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.lg, padding: Spacing.md, paddingTop: Spacing.sm, paddingBottom: Spacing.xl },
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
  details: { minHeight: 84 },
  cutOff: { opacity: 0.25 },
}));
