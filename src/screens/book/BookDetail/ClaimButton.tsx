import { isSet } from '../../../api/auth';
import { books, type Book } from '../../../api/books';
import { retroactive } from '../../../api/retroactive';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Button } from '../../../components/buttons/Button';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { alert } from '../../../platform/alert';

const REFUSAL = 'Réclamation impossible';

/** For a book that was declared in somebody's hands, where the member may ask for it. */
export function ClaimButton({ book }: { book: Book }) {
  const navigation = useAppNavigation();
  const { send, isBusy } = useSend();
  const isClaiming = isBusy();
  const { data } = useRecord(['book', book.uuid, 'claimable'], () => books.claimable(book.uuid), {
    shows: ['copies', 'loans'],
  });
  if (!isSet(data?.claimable)) return null;

  const claim = async () => {
    const answer = await send(() => retroactive.claim(book.uuid), {
      refusal: REFUSAL,
      failure: (error) => (error as Error).message || REFUSAL,
      done: 'Réclamation enregistrée',
    });
    // By then the member may be on another page, which stays.
    if (answer && navigation.isFocused()) navigation.goBack();
  };
  const confirm = () =>
    alert(
      '📖 Réclamer ce livre',
      'En réclamant ce livre, vous vous engagez à le recevoir dans les 14 jours. Le détenteur actuel sera notifié.',
      [
        { text: 'Annuler', style: 'cancel' },
        { text: 'Confirmer', onPress: () => void claim() },
      ],
    );
  return (
    <Button
      look="blue"
      icon="flag"
      label={isClaiming ? 'Réclamation...' : 'Réclamer ce livre'}
      accessibilityLabel={isClaiming ? 'Réclamation en cours' : `Réclamer "${book.title}"`}
      disabled={isClaiming}
      onPress={confirm}
    />
  );
}
