import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isSet } from '../../../api/auth';
import type { Borrow } from '../../../api/borrows';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { PageButton } from '../../../components/buttons/PageButton';
import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { queueCountOf } from './loanFacts';
import { loanTitle } from '../shared/bookNames';
import { LoanFacts } from './LoanFacts';

interface Choosing {
  /** Of the loan for which a code, or an extension, is being asked: one at a time. */
  codeUuid: string | null;
  extendingUuid: string | null;
  onPassOn: (loan: Borrow) => void;
  onReturn: (loan: Borrow) => void;
  onShowCode: (loan: Borrow) => void;
  onContact: (loan: Borrow) => void;
  onExtend: (loan: Borrow) => void;
}

interface Props extends Choosing {
  loan?: Borrow;
  onClose: () => void;
  onClosed: () => void;
}

/** What the member can do with a book to give back. */
export function LoanActionSheet({ loan, onClose, onClosed, ...choosing }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet
      visible={!!loan}
      title={loan && loanTitle(loan)}
      maxHeight="85%"
      onClose={onClose}
      onClosed={onClosed}
    >
      {loan && (
        <ScrollView
          contentContainerStyle={[styles.body, { paddingBottom: Spacing.lg + bottom }]}
        >
          <LoanFacts loan={loan} />
          <Text {...a11yHdr(2)} style={styles.question}>
            Que voulez-vous faire ?
          </Text>
          <Choices loan={loan} {...choosing} />
        </ScrollView>
      )}
    </BottomSheet>
  );
}

function Choices({ loan, codeUuid, extendingUuid, ...actions }: Choosing & { loan: Borrow }) {
  const { status, owner_name, owner_uuid } = loan;
  const waiting = queueCountOf(loan);
  const isWaitedFor = waiting > 0;
  const isRunning = status === 'active' || status === 'overdue';
  return (
    <>
      {isRunning && isWaitedFor && (
        <Choice
          above={`① Transférer au membre suivant dans la file (${waiting} en attente)`}
          below="Montrez le QR au membre suivant. Il le scanne pour confirmer."
        >
          <PageButton
            icon="send"
            label="Générer le QR de transfert"
            accessibilityLabel="Transférer au suivant"
            disabled={!!codeUuid}
            onPress={() => actions.onPassOn(loan)}
          />
        </Choice>
      )}
      {(isRunning || status === 'relay_pending') && (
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
          <PageButton
            look="outline"
            icon="map-pin"
            label="Choisir un Point Relais"
            accessibilityLabel="Rendre à un Point Relais"
            onPress={() => actions.onReturn(loan)}
          />
        </Choice>
      )}
      {status === 'return_pending' && (
        <Choice above="Afficher le QR de retour (déjà généré)">
          <PageButton
            icon="qr-code"
            label="Afficher le QR de retour"
            loading={codeUuid === loan.uuid}
            disabled={!!codeUuid}
            onPress={() => actions.onShowCode(loan)}
          />
        </Choice>
      )}
      {owner_uuid && !isSet(loan.holder_is_org) && (
        <PageButton
          look="outline"
          icon="message-circle"
          label={`Contacter ${owner_name || 'le prêteur'}`}
          onPress={() => actions.onContact(loan)}
        />
      )}
      {isRunning && (
        <PageButton
          look="outline"
          icon="clock"
          label="Demander une extension"
          disabled={!!extendingUuid}
          onPress={() => actions.onExtend(loan)}
        />
      )}
    </>
  );
}

interface ChoiceProps {
  above: string;
  below?: string;
  children: ReactNode;
}

/** A button between what it is for and what follows. */
const Choice = ({ above, below, children }: ChoiceProps) => (
  <View style={styles.choice}>
    <Text style={styles.note}>{above}</Text>
    {children}
    {below ? <Text style={styles.note}>{below}</Text> : null}
  </View>
);

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, paddingTop: Spacing.xs, paddingHorizontal: Spacing.md },
  question: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15 },
  choice: { gap: 6 },
  note: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
}));
