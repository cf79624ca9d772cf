import { Pressable, Text, View } from 'react-native';

import { isSet } from '../../../../api/auth';
import type { HolderCandidate } from '../../../../api/copies';
import { a11yBtn, a11yChosen } from '../../../../utils/a11y';
import { Icon } from '../../../../components/icons/Icon';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';

interface Props {
  member: HolderCandidate;
  isChosen: boolean;
  onChoose: () => void;
}

export function MemberRow({ member, isChosen, onChoose }: Props) {
  const { name, phone, city } = member;
  return (
    <Pressable
      {...a11yBtn(`Sélectionner le membre ${name}`)}
      {...a11yChosen(isChosen)}
      onPress={onChoose}
      style={({ pressed }) => [styles.row, isChosen && styles.chosen, pressed && styles.pressed]}
    >
      <View style={styles.initial}>
        <Text style={styles.letter}>{[...name][0]}</Text>
      </View>
      <View style={styles.texts}>
        <View style={styles.heading}>
          <Text style={styles.name}>{name}</Text>
          {isSet(member.is_relay_member) && <Text style={styles.badge}>Relais</Text>}
        </View>
        <Text style={styles.detail}>{[phone, city].filter(Boolean).join(' · ')}</Text>
      </View>
      {isChosen && <Icon name="check" size={18} color={Colors.gold} />}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
    borderRadius: Radius.sm,
  },
  chosen: { backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  initial: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  letter: { color: Colors.gold, fontFamily: Typography.serif, fontSize: 16 },
  texts: { flex: 1 },
  // Beside a long name there is no room on a small phone.
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.sm },
  name: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 19 },
  badge: {
    paddingHorizontal: 6,
    borderRadius: Radius.full,
    backgroundColor: Colors.successBg,
    color: Colors.success,
    fontFamily: Typography.sansBold,
    fontSize: 11,
    lineHeight: 18,
  },
  detail: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
