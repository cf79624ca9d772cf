import { useState } from 'react';
import { View } from 'react-native';

import type { Book, BookCopy } from '../../../api/books';
import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { Chip } from '../../../components/inputs/Chip';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Input } from '../../../components/inputs/Input';
import { layout } from '../../../theme/texts';
import { conditionText } from '../../../utils/conditionText';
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
  const [chosen, setChosen] = useState<string | null>(null);
  const { isSending, request } = useBorrowRequest(book, copies, rules);
  const close = () => {
    setChosen(null);
    onClose();
  };
  const send = async () => {
    await request(days, chosen, targetCopyUuid);
    close();
  };
  const free = copies?.filter(isFree) ?? [];
  return (
    <PageSheet
      visible={visible}
      title="Demander l'emprunt"
      bookTitle={book.title}
      onClose={close}
      footer={
        <ConfirmButtons
          needsNetwork
          icon="send"
          label="Envoyer la demande"
          accessibilityLabel="Envoyer la demande d'emprunt"
          confirmFlex={2}
          loading={isSending}
          onPress={send}
          cancelAccessibilityLabel="Annuler et fermer le formulaire"
          onCancel={close}
        />
      }
    >
      <QueueBanner queueDisplay={queueDisplay} />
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
      <DurationChoice rules={rules} days={days} onDays={setTypedDays} />
    </PageSheet>
  );
}

function textsOf(copy: BookCopy, index: number) {
  const name = `Exemplaire ${index + 1}`;
  const place = copyPlace(copy);
  const state = conditionText(copy.condition_state);
  return {
    title: `${name} · ${place}`,
    detail: state ? `État : ${state}` : 'État non précisé',
    accessibilityLabel: `${name} — ${place} — ${state || 'état non précisé'}`,
  };
}

interface DurationProps {
  rules: BorrowRules;
  days: string;
  onDays: (days: string) => void;
}

function DurationChoice({ rules, days, onDays }: DurationProps) {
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
