import { Text, View } from 'react-native';

import type { BookCopy } from '../../../api/books';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { ChoiceList } from '../BookDetail/ChoiceList';
import { buildCopyLabel } from './buildCopyLabel';
import { Heading } from './Heading';

interface Props {
  /** Those that can still be withdrawn. */
  copies: BookCopy[];
  chosen?: string;
  onChoose: (copy: string) => void;
}

/** Which copy leaves the catalogue. The only one there is needs no choice. */
export function CopyChoice({ copies, chosen = '', onChoose }: Props) {
  const choices = copies.map((copy, index) => ({
    key: copy.uuid,
    title: buildCopyLabel(copy, index, copy.distance),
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
        <Text numberOfLines={2} style={styles.label}>
          {only.title}
        </Text>
      </View>
    );
  }
  return (
    <View>
      <Heading>Quel exemplaire retirer ?</Heading>
      <ChoiceList
        accessibilityLabel="Quel exemplaire retirer ?"
        choices={choices}
        chosen={chosen}
        onChoose={onChoose}
        titleLines={2}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  only: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  label: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 14,
    lineHeight: 20,
  },
}));
