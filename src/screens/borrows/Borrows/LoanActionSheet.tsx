import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { borrows, type Borrow } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/client/errors';
import { CoverImage } from '../../../components/book/CoverImage';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useNextStep } from '../../../hooks/useNextStep';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { greeting, loanAuthor, loanTitle } from '../shared/loanTexts';
import { useCodePage } from '../shared/useCodePage';
import { useWriteAboutBook } from '../shared/useWriteAboutBook';
import { daysLeft, isRunning, queueCountOf, URGENT_DAYS } from './loanState';

interface Props {
  loan: Borrow | null;
  onClose: () => void;
  onPassOn: (loan: Borrow) => void;
  onReturn: (loan: Borrow) => void;
  onExtend: (loan: Borrow) => void;
}

export function LoanActionSheet({ loan, onClose, onPassOn, onReturn, onExtend }: Props) {
  const { leaveFor, start } = useNextStep(onClose);
  return (
    <BottomSheet
      visible={!!loan}
      title={loan ? loanTitle(loan) : ''}
      maxHeight="85%"
      closesWithPage
      onClose={onClose}
      onClosed={start}
    >
      {loan && (
        <>
          <LoanFacts loan={loan} />
          <Text {...a11yHdr(2)} style={texts.strong}>
            Que voulez-vous faire ?
          </Text>
          <Choices
            loan={loan}
            onPassOn={() => leaveFor(() => onPassOn(loan))}
            onReturn={() => leaveFor(() => onReturn(loan))}
            onExtend={() => leaveFor(() => onExtend(loan))}
          />
        </>
      )}
    </BottomSheet>
  );
}

function LoanFacts({ loan }: { loan: Borrow }) {
  const { owner_name, holder_phone } = loan;
  const days = useTimed((now) => daysLeft(loan, loan.relay_deadline ?? loan.due_date, now));
  const remaining = days < 0 ? `En retard de ${-days}j` : counted(days, 'jour restant');
  return (
    <View style={styles.book}>
      <CoverImage
        cover={loan}
        accessibilityLabel={`Couverture de ${loanTitle(loan)}`}
        style={styles.cover}
      />
      <View style={styles.facts}>
        <Text style={texts.muted}>{loanAuthor(loan)}</Text>
        {owner_name ? (
          <Text style={texts.muted}>
            Détenu par: <Text style={texts.accent}>{owner_name}</Text>
          </Text>
        ) : null}
        <PhoneLink phone={holder_phone} name={owner_name || 'le détenteur'} />
        {isRunning(loan) && (
          <Text style={[texts.strong, { color: days <= URGENT_DAYS ? Colors.red : Colors.gold }]}>
            {remaining}
          </Text>
        )}
      </View>
    </View>
  );
}

interface ChoicesProps {
  loan: Borrow;
  onPassOn: () => void;
  onReturn: () => void;
  onExtend: () => void;
}

function Choices({ loan, onPassOn, onReturn, onExtend }: ChoicesProps) {
  const write = useWriteAboutBook();
  const { isAsking, showAgain } = useReturnCode(loan);
  const { status, owner_name, owner_uuid } = loan;
  const waiting = queueCountOf(loan);
  const isWaitedFor = waiting > 0;
  return (
    <>
      {isRunning(loan) && isWaitedFor && (
        <Choice
          above={`① Transférer au membre suivant dans la file (${waiting} en attente)`}
          below="Montrez le QR au membre suivant. Il le scanne pour confirmer."
        >
          <GoldButton
            icon="send"
            label="Générer le QR de transfert"
            accessibilityLabel="Transférer au suivant"
            onPress={onPassOn}
          />
        </Choice>
      )}
      {(isRunning(loan) || status === 'relay_pending') && (
        <Choice
          above={
            isWaitedFor
              ? "② Déposer au Point Relais (file d'attente en cours)"
              : '② Rendre le livre à un Point Relais'
          }
          below={
            isWaitedFor
              ? 'Le livre y attendra le membre suivant — vous serez libéré dès le dépôt.'
              : 'Le relais scannera votre QR de retour pour confirmer.'
          }
        >
          <OutlineButton
            icon="map-pin"
            label="Choisir un Point Relais"
            accessibilityLabel="Rendre à un Point Relais"
            onPress={onReturn}
          />
        </Choice>
      )}
      {status === 'return_pending' && (
        <Choice above="Afficher le QR de retour (déjà généré)">
          <GoldButton
            icon="qr-code"
            label="Afficher le QR de retour"
            loading={isAsking}
            onPress={showAgain}
          />
        </Choice>
      )}
      {owner_uuid && !loan.holder_is_org && (
        <OutlineButton
          icon="message-circle"
          label={`Contacter ${owner_name || 'le prêteur'}`}
          onPress={() =>
            write({
              userUuid: owner_uuid,
              name: owner_name ?? '',
              bookUuid: loan.book_uuid || loan.uuid,
              message: greeting(owner_name ?? '', loanTitle(loan), loanAuthor(loan)),
            })
          }
        />
      )}
      {isRunning(loan) && (
        <OutlineButton icon="clock" label="Demander une extension" onPress={onExtend} />
      )}
    </>
  );
}

function useReturnCode(loan: Borrow) {
  const { showToast } = useToast();
  const openCode = useCodePage(loan.uuid);
  const [isAsking, run] = useBusy();

  const ask = async () => {
    const { success, data } = await borrows.returnCode(loan.uuid);
    if (!success || !data?.qr) return;
    openCode({
      mode: 'return_handover',
      borrowUuid: loan.uuid,
      qrData: data.qr,
      instruction: 'Montrez ce QR au récepteur.',
      bookTitle: loanTitle(loan),
    });
  };
  const tellFailure = (error: unknown) => showToast(apiErrorMessage(error), 'error');
  return { isAsking, showAgain: () => void run(() => ask().catch(tellFailure)) };
}

interface ChoiceProps {
  above: string;
  below?: string;
  children: ReactNode;
}

const Choice = ({ above, below, children }: ChoiceProps) => (
  <View style={styles.choice}>
    <Text style={texts.small}>{above}</Text>
    {children}
    {below ? <Text style={texts.small}>{below}</Text> : null}
  </View>
);

const styles = themedStyles(() => ({
  book: { flexDirection: 'row', gap: Spacing.md },
  cover: { width: 60, height: 85, borderRadius: Radius.sm },
  facts: { flex: 1, gap: Spacing.xs },
  choice: { gap: 6 },
}));
