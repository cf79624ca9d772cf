import { useState } from 'react';
import { View } from 'react-native';

import type { Book, BookCopy } from '../../../api/books';
import { Button } from '../../../components/buttons/Button';
import { Chip } from '../../../components/inputs/Chip';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Input } from '../../../components/inputs/Input';
import { useSheetState } from '../../../hooks/useSheetEntries';
import { layout } from '../../../theme/texts';
import { copyPlace, isFree } from '../shared/copyPlace';
import { Question } from '../shared/Question';
import { PageSheet } from './PageSheet';
import { QueueBanner } from './QueueBanner';
import type { QueueDisplay } from './queueDisplay';
import { useBorrowRequest, type BorrowRules } from './useBorrowRequest';

const USUAL_DAYS = ['7', '14', '21', '30'];

interface Props {
  visible: boolean;
  book: Book;
  copies?: BookCopy[];
  targetCopyUuid?: string;
  rules: BorrowRules;
  queueDisplay: QueueDisplay | null;
  onClose: () => void;
}

export function BorrowSheet({
  visible,
  book,
  copies,
  targetCopyUuid,
  rules,
  queueDisplay,
  onClose,
}: Props) {
  const [typedDays, setTypedDays] = useState<string | null>(null);
  const days = typedDays ?? String(rules.usualDays);
  const { isSending, request } = useBorrowRequest(book.uuid, copies, rules);
  const send = async (copy: string | null) => {
    await request(days, [copy, targetCopyUuid]);
    onClose();
  };
  return (
    <PageSheet
      visible={visible}
      title="Demander l'emprunt"
      bookTitle={book.title}
      onClose={onClose}
    >
      <QueueBanner queueDisplay={queueDisplay} />
      <BorrowForm
        free={copies?.filter(isFree) ?? []}
        rules={rules}
        days={days}
        isSending={isSending}
        onDays={setTypedDays}
        onSend={send}
        onCancel={onClose}
      />
    </PageSheet>
  );
}

interface FormProps {
  free: BookCopy[];
  rules: BorrowRules;
  days: string;
  isSending: boolean;
  onDays: (days: string) => void;
  onSend: (copy: string | null) => Promise<void>;
  onCancel: () => void;
}

function BorrowForm({ free, rules, days, isSending, onDays, onSend, onCancel }: FormProps) {
  const [chosen, setChosen] = useSheetState<string | null>('copy', () => null);
  return (
    <>
      {free.length > 1 && (
        <Question
          title="Choisir l'exemplaire"
          answersLabel="Choix de l'exemplaire à emprunter"
          hint={
            !chosen &&
            "Sélectionnez l'exemplaire à emprunter, ou laissez non sélectionné pour laisser le serveur choisir automatiquement."
          }
        >
          {free.map((copy, index) => (
            <ChoiceRow
              key={copy.uuid}
              {...textsOf(copy, index)}
              isChosen={copy.uuid === chosen}
              onPress={() => setChosen(copy.uuid)}
            />
          ))}
        </Question>
      )}
      <DurationChoice rules={rules} days={days} onDays={onDays} />
      <View style={layout.stack}>
        <Button
          needsNetwork
          icon="send"
          label="Envoyer la demande"
          accessibilityLabel="Envoyer la demande d'emprunt"
          loading={isSending}
          onPress={() => onSend(chosen)}
        />
        <Button
          look="outline"
          label="Annuler"
          accessibilityLabel="Annuler et fermer le formulaire"
          onPress={onCancel}
        />
      </View>
    </>
  );
}

function textsOf(copy: BookCopy, index: number) {
  const name = `Exemplaire ${index + 1}`;
  const place = copyPlace(copy);
  const state = copy.condition_state;
  return {
    title: `${name} · ${place}`,
    detail: state ? `État : ${state}` : 'État non précisé',
    accessibilityLabel: `${name} — ${place} — ${state || 'état non précisé'}`,
  };
}

function DurationChoice({ rules, days, onDays }: Pick<FormProps, 'rules' | 'days' | 'onDays'>) {
  const { leastDays, mostDays } = rules;
  return (
    <Question title={`Durée souhaitée (${leastDays}–${mostDays} jours)`}>
      <View role="radiogroup" accessibilityLabel="Durée de l'emprunt" style={layout.columns}>
        {USUAL_DAYS.map((each) => (
          <Chip
            key={each}
            role="radio"
            label={`${each}j`}
            accessibilityLabel={`${each} jours`}
            active={each === days}
            onPress={() => onDays(each)}
            style={layout.fill}
          />
        ))}
      </View>
      <Input
        keyboardType="number-pad"
        placeholder="Nombre de jours"
        accessibilityLabel={`Durée personnalisée en jours (entre ${leastDays} et ${mostDays})`}
        value={days}
        onChangeText={onDays}
        style={layout.field}
      />
    </Question>
  );
}
