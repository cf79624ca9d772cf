import type { Book, BookCopy } from '../../../api/books';
import { copies as copiesApi } from '../../../api/copies';
import { Chip } from '../../../components/inputs/Chip';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Input } from '../../../components/inputs/Input';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { useToast } from '../../../feedback/useToast';
import { useForm } from '../../../hooks/useForm';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useSend } from '../../../hooks/useSend';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { copyLabel, isActive } from '../shared/copyPlace';
import { Question } from '../shared/Question';
import { BookLine } from './PageSheet';

const REASONS = [
  ['lost', 'Perdu'],
  ['damaged', 'Abîmé'],
  ['withdrawn', 'Autre'],
] as const;

interface Withdrawal {
  chosen: string;
  type: (typeof REASONS)[number][0];
  details: string;
}

interface Props {
  visible: boolean;
  book: Book;
  copies?: BookCopy[];
  onClose: () => void;
}

export function WithdrawCopySheet({ visible, book, copies: all, onClose }: Props) {
  const { showToast } = useToast();
  const { isOffline } = useOfflineDisabled();
  const { send } = useSend();
  const copies = all?.filter(isActive) ?? [];
  const [only, another] = copies;
  const { values, change, field, submit, reset, isSending } = useForm<Withdrawal>({
    start: { chosen: only && !another ? only.uuid : '', type: 'lost', details: '' },
  });
  const close = () => {
    reset();
    onClose();
  };
  const { type } = values;
  // Another administrator may have withdrawn the chosen copy meanwhile.
  const chosen = copies.find(({ uuid }) => uuid === values.chosen);

  const withdraw = async () => {
    if (!chosen) return;
    const isDone = await submit(async ({ details }) => {
      const answer = await send(() =>
        copiesApi.withdraw(book.uuid, chosen.uuid, type, details.trim() || undefined),
      );
      if (answer) showToast(answer.message || 'Exemplaire retiré du catalogue');
      return answer;
    });
    if (isDone) close();
  };
  const missing = chosen || isOffline ? '' : ' — choisissez un exemplaire';
  const hint = only
    ? another &&
      !chosen &&
      `Ce livre a ${copies.length} exemplaires actifs — sélectionnez celui à retirer.`
    : all && 'Aucun exemplaire actif à retirer.';
  return (
    <FormSheet
      visible={visible}
      title="Retirer du catalogue"
      maxHeight="90%"
      onClose={close}
      confirm={{
        needsNetwork: true,
        icon: 'x-circle',
        label: 'Confirmer le retrait',
        confirmFlex: 1.5,
        busyLabel: 'Traitement…',
        accessibilityLabel: `Confirmer le retrait du catalogue${missing}`,
        disabled: !chosen,
        loading: isSending,
        onPress: withdraw,
      }}
    >
      <BookLine title={book.title} />
      <Question
        title="Choisir l'exemplaire à retirer"
        answersLabel="Choix de l'exemplaire à retirer du catalogue"
        hint={hint || undefined}
      >
        {copies.map((copy, index) => (
          <ChoiceRow
            key={copy.uuid}
            title={copyLabel(copy, index)}
            isChosen={copy === chosen}
            onPress={() => change({ chosen: copy.uuid })}
          />
        ))}
      </Question>
      <Question
        title="Motif du retrait"
        answersLabel="Motif du retrait"
        answersStyle={layout.columns}
      >
        {REASONS.map(([each, label]) => (
          <Chip
            key={each}
            label={label}
            active={each === type}
            onPress={() => change({ type: each })}
            style={layout.fill}
          />
        ))}
      </Question>
      <Question title="Détails (optionnel)">
        <Input
          multiline
          accessibilityLabel="Détails (optionnel)"
          placeholder="Expliquez la raison du retrait…"
          maxLength={500}
          {...field('details')}
          style={layout.field}
          inputStyle={styles.details}
        />
      </Question>
    </FormSheet>
  );
}

const styles = themedStyles(() => ({
  details: { minHeight: 80 },
}));
