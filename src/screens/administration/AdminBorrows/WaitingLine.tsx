import { Text, View } from 'react-native';

import {
  adminBorrows,
  type AdminBorrowRow,
  type AdminQueueMember,
} from '../../../api/adminBorrows';
import { apiErrorMessage } from '../../../api/client/errors';
import { IconTouchable } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ask } from '../../../feedback/ask';
import { alert } from '../../../platform/device/alert';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { LoanBlock } from './LoanBlock';
import { queueOf } from './loanFacts';
import { useDecision } from './useDecision';

interface Props {
  loan: AdminBorrowRow;
  canEject: boolean;
  onChange: (loan: AdminBorrowRow) => void;
}

export function WaitingLine({ loan, canEject, onChange }: Props) {
  const { ejected, askToEject } = useEjection(loan, onChange);
  const members = queueOf(loan);
  return (
    <LoanBlock
      title="File d'attente"
      end={
        members.length > 0 && (
          <StatusBadge label={counted(members.length, 'personne')} variant="info" />
        )
      }
    >
      {members.length === 0 && (
        <Text style={texts.small}>Aucune file d&apos;attente pour cet exemplaire.</Text>
      )}
      {members.map((member, index) => {
        const isAccepted = member.status === 'accepted';
        return (
          <View key={member.borrow_uuid ?? index} style={styles.row}>
            <Text style={texts.accent}>{`#${member.queue_position ?? index + 1}`}</Text>
            <View style={styles.member}>
              <Text style={[texts.medium, layout.shrink]}>{member.borrower_name || 'Membre'}</Text>
              <StatusBadge
                label={isAccepted ? 'Accepté' : 'En attente'}
                variant={isAccepted ? 'gold' : 'neutral'}
                style={styles.badge}
              />
            </View>
            {canEject &&
              (ejected && ejected === member.borrow_uuid ? (
                <Spinner color={Colors.danger} style={styles.button} />
              ) : (
                <IconTouchable
                  name="user-x"
                  size={20}
                  color={Colors.danger}
                  disabled={ejected !== null}
                  accessibilityLabel={`Éjecter ${member.borrower_name || 'ce membre'} de la file d'attente`}
                  onPress={() => askToEject(member)}
                  style={styles.button}
                />
              ))}
          </View>
        );
      })}
    </LoanBlock>
  );
}

function useEjection(loan: AdminBorrowRow, onChange: (loan: AdminBorrowRow) => void) {
  const { decide, busyKey } = useDecision();

  const eject = async (entryUuid: string) => {
    const answer = await decide(entryUuid, () => adminBorrows.eject(entryUuid), apiErrorMessage);
    if (!answer) return;
    onChange({
      ...loan,
      queue_count: Number(answer.data?.queue_count) || 0,
      queue_members: queueOf(loan)
        .filter(({ borrow_uuid: uuid }) => uuid !== entryUuid)
        .map((member, index) => ({ ...member, queue_position: index + 1 })),
    });
    alert('Succès', answer.message || "Membre retiré de la file d'attente.");
  };

  const askToEject = ({ borrow_uuid: uuid, borrower_name: name }: AdminQueueMember) => {
    if (!uuid || busyKey !== null) return;
    ask(
      "Éjecter de la file d'attente",
      `Retirer ${name || 'ce membre'} de la file d'attente ?\n\nLe membre sera notifié, l'exemplaire éventuellement verrouillé sera libéré et le suivant sera promu si un exemplaire est disponible.`,
      {
        yes: 'Éjecter',
        onYes: () => eject(uuid),
        isDestructive: true,
        by: 'phone',
        cancelable: true,
      },
    );
  };
  return { ejected: busyKey, askToEject };
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  member: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: 4,
  },
  badge: { alignSelf: 'center' },
  button: { width: 44, height: 44, marginRight: -8 },
}));
