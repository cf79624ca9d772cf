import { View } from 'react-native';

import type { AdminBorrowRow } from '../../../api/adminBorrows';
import { Input } from '../../../components/inputs/Input';
import { IconLine } from '../../../components/texts/IconLine';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { titleOf } from './loanFacts';

export const AboutLoan = ({ loan }: { loan: AdminBorrowRow }) => (
  <View style={styles.lines}>
    <IconLine icon="book" text={titleOf(loan)} lines={1} color={Colors.text} />
    <IconLine icon="user" text={loan.member_name || '—'} lines={1} />
  </View>
);

interface NoteProps {
  label?: string;
  placeholder: string;
  value: string;
  isLocked: boolean;
  onChange: (text: string) => void;
}

export const NoteField = ({
  label = 'Note admin (optionnel)',
  placeholder,
  value,
  isLocked,
  onChange,
}: NoteProps) => (
  <Input
    label={label}
    placeholder={placeholder}
    multiline
    numberOfLines={3}
    value={value}
    editable={!isLocked}
    onChangeText={onChange}
    inputStyle={styles.note}
    style={layout.field}
  />
);

const styles = themedStyles(() => ({
  lines: { gap: 4 },
  note: { minHeight: 72 },
}));
