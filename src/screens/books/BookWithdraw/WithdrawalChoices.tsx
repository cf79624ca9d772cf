import { Text, View } from 'react-native';

import type { BookCopy, WithdrawalStatus } from '../../../api/books';
import { Icon } from '../../../components/icons/Icon';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { copyLabel } from '../shared/copyPlace';

interface CopyProps {
  copies: BookCopy[];
  chosen?: string;
  onChoose: (copy: string) => void;
}

export function CopyChoice({ copies, chosen = '', onChoose }: CopyProps) {
  const choices = copies.map((copy, index) => ({
    key: copy.uuid,
    title: copyLabel(copy, index, copy.distance),
  }));
  const [only, another] = choices;
  if (!only) {
    return (
      <InfoBanner
        variant="danger"
        icon="alert-triangle"
        message={
          "Aucun exemplaire actif n'a été transmis pour ce livre.\nRetournez à la fiche du livre et réessayez. Si le problème persiste, contactez un administrateur."
        }
      />
    );
  }
  if (!another) {
    return (
      <View style={styles.only}>
        <Icon name="check-circle" size={18} color={Colors.gold} />
        <Text style={[texts.medium, layout.fill]}>{only.title}</Text>
      </View>
    );
  }
  return (
    <View role="radiogroup" accessibilityLabel="Quel exemplaire retirer ?" style={layout.stack}>
      <SectionTitle look="capitals">Quel exemplaire retirer ?</SectionTitle>
      {choices.map(({ key, title }) => (
        <ChoiceRow
          key={key}
          title={title}
          isChosen={key === chosen}
          onPress={() => onChoose(key)}
        />
      ))}
    </View>
  );
}

interface ReasonTexts {
  id: WithdrawalStatus;
  label: string;
  description: string;
  icon: IconName;
}

const REASONS: ReasonTexts[] = [
  {
    id: 'lost',
    label: 'Livre perdu',
    description: 'Le livre a été perdu pendant ou après un emprunt. Il ne peut pas être réintégré.',
    icon: 'x-circle',
  },
  {
    id: 'damaged',
    label: 'Livre abîmé',
    description:
      'Le livre est trop abîmé pour continuer à circuler. Vous pourrez le réintégrer après réparation.',
    icon: 'alert-triangle',
  },
  {
    id: 'withdrawn',
    label: 'Retrait volontaire',
    description: 'Vous souhaitez retirer temporairement votre livre du catalogue.',
    icon: 'archive',
  },
];

interface ReasonProps {
  chosen: WithdrawalStatus | null;
  onChoose: (reason: WithdrawalStatus) => void;
}

export const ReasonChoice = ({ chosen, onChoose }: ReasonProps) => (
  <View role="radiogroup" accessibilityLabel="Motif du retrait" style={layout.stack}>
    <SectionTitle look="capitals">Motif du retrait</SectionTitle>
    {REASONS.map(({ id, label, description, icon }) => (
      <ChoiceRow
        key={id}
        icon={icon}
        title={label}
        detail={description}
        accessibilityHint={description}
        tone={id === 'lost' ? 'danger' : 'gold'}
        isChosen={id === chosen}
        onPress={() => onChoose(id)}
      />
    ))}
  </View>
);

const styles = themedStyles(() => ({
  only: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
}));
