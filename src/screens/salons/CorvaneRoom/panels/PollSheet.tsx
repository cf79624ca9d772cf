import { useRef } from 'react';
import { ScrollView, View } from 'react-native';

import { Button } from '../../../../components/buttons/Button';
import { IconTouchable } from '../../../../components/icons/Icon';
import { ChoiceRow } from '../../../../components/inputs/ChoiceRow';
import { FieldLabel } from '../../../../components/inputs/FieldLabel';
import { Input } from '../../../../components/inputs/Input';
import { layout } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing } from '../../../../theme/tokens';
import type { WritingSheetState } from './useWritingSheet';
import { WritingSheet } from './WritingSheet';

export interface NewPoll {
  question: string;
  options: string[];
  isMultiple: boolean;
}

export const NO_POLL: NewPoll = { question: '', options: ['', ''], isMultiple: false };

const trimmed = ({ question, options, isMultiple }: NewPoll): NewPoll => ({
  question: question.trim(),
  options: options.map((option) => option.trim()).filter(Boolean),
  isMultiple,
});

interface Props {
  sheet: WritingSheetState<NewPoll>;
  onCreate: (poll: NewPoll) => Promise<unknown>;
}

export function PollSheet({ sheet, onCreate }: Props) {
  const scroller = useRef<ScrollView>(null);
  const { values, change } = sheet;
  const { question, options, isMultiple } = values;
  const poll = trimmed(values);

  const addOption = () => {
    change({ options: [...options, ''] });
    setTimeout(() => scroller.current?.scrollToEnd({ animated: true }), 60);
  };
  return (
    <WritingSheet
      title="Nouveau sondage"
      sheet={sheet}
      scroller={scroller}
      isComplete={poll.question !== '' && poll.options.length >= 2}
      action={{
        label: 'Créer',
        accessibilityLabel: 'Créer le sondage',
        onPress: () => sheet.save(() => onCreate(poll)),
      }}
    >
      <Input
        required
        label="Question"
        placeholder="Que lisez-vous ce mois-ci ?"
        maxLength={200}
        value={question}
        onChangeText={(text) => change({ question: text })}
      />
      <FieldLabel>Options (min. 2)</FieldLabel>
      {options.map((option, index) => (
        <View key={index} style={styles.option}>
          <Input
            placeholder={`Option ${index + 1}`}
            maxLength={100}
            value={option}
            onChangeText={(text) =>
              change({ options: options.map((each, place) => (place === index ? text : each)) })
            }
            style={[layout.field, layout.fill]}
          />
          {options.length > 2 && (
            <IconTouchable
              name="x"
              size={18}
              color={Colors.danger}
              accessibilityLabel={`Supprimer l'option ${index + 1}`}
              onPress={() => change({ options: options.filter((_, each) => each !== index) })}
            />
          )}
        </View>
      ))}
      <Button
        look="outline"
        size="card"
        icon="plus"
        label="Ajouter une option"
        onPress={addOption}
        style={styles.add}
      />
      <ChoiceRow
        title="Choix multiple"
        accessibilityLabel={`${isMultiple ? 'Désactiver' : 'Activer'} le choix multiple`}
        role="checkbox"
        mark="box"
        isChosen={isMultiple}
        onPress={() => change({ isMultiple: !isMultiple })}
        style={styles.choice}
      />
    </WritingSheet>
  );
}

const styles = themedStyles(() => ({
  option: { flexDirection: 'row', alignItems: 'center', marginTop: Spacing.sm },
  add: { marginTop: 12 },
  choice: { marginVertical: Spacing.md },
}));
