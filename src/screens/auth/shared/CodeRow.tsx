import { useRef, useState } from 'react';
import { TextInput, View } from 'react-native';

import { a11yField, a11yHidden } from '../../../platform/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { type CodeCells, CODE_LENGTH, typeInCell, typeWhole } from './codeCells';

interface Props {
  cells: CodeCells;
  onChange: (cells: CodeCells) => void;
  /** The field behind the cells holds a whole code: the phone fills it in from the SMS. */
  onFilled: (code: string) => void;
  cellLabel: (position: number, digit: string) => string;
  /**
   * Names the field behind the cells for screen readers. That field then has the focus first, and is
   * the only one that the phone fills in. Without a name, members type into the cells.
   */
  fieldLabel?: string;
  /** Emptying a cell moves the focus to the previous one. */
  stepsBack?: boolean;
}

/** Six cells for the digits of a code, over an invisible field that holds the whole code. */
export function CodeRow({
  cells,
  onChange,
  onFilled,
  cellLabel,
  fieldLabel,
  stepsBack = false,
}: Props) {
  const fields = useRef<(TextInput | null)[]>([]);
  const [active, setActive] = useState<number | 'whole'>();
  const code = cells.join('');
  const current = active === 'whole' ? Math.min(code.length, CODE_LENGTH - 1) : active;

  const changeWhole = (text: string) => {
    const next = typeWhole(cells, text);
    const whole = next.join('');
    // A seventh digit is dropped: the same code need not be checked again.
    if (whole === code) return;
    onChange(next);
    if (whole.length === CODE_LENGTH) onFilled(whole);
  };
  const changeCell = (index: number, text: string) => {
    const next = typeInCell(cells, index, text, { stepsBack });
    onChange(next.cells);
    fields.current[next.focus]?.focus();
  };

  return (
    <View style={styles.row}>
      <TextInput
        value={code}
        onChangeText={changeWhole}
        onFocus={() => setActive('whole')}
        onBlur={() => setActive(undefined)}
        keyboardType="number-pad"
        autoComplete="one-time-code"
        caretHidden
        style={styles.whole}
        {...(fieldLabel
          ? { autoFocus: true, ...a11yField(fieldLabel) }
          : { focusable: false, ...a11yHidden })}
      />
      {cells.map((digit, index) => (
        <TextInput
          key={index}
          ref={(field) => {
            fields.current[index] = field;
          }}
          autoFocus={!fieldLabel && index === 0}
          value={digit}
          onChangeText={(text) => changeCell(index, text)}
          onKeyPress={(event) => {
            if (event.nativeEvent.key !== 'Backspace' || digit || index === 0) return;
            // A browser would also delete the digit of the cell that gets the focus.
            event.preventDefault?.();
            fields.current[index - 1]?.focus();
          }}
          onFocus={() => setActive(index)}
          onBlur={() => setActive(undefined)}
          keyboardType="number-pad"
          autoComplete={fieldLabel ? 'off' : 'one-time-code'}
          maxFontSizeMultiplier={1.4}
          selectionColor={Colors.gold}
          style={[styles.cell, digit && styles.filled, index === current && styles.current]}
          {...a11yField(cellLabel(index + 1, digit))}
        />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 6 },
  whole: { position: 'absolute', width: 1, height: 1, padding: 0, opacity: 0.01 },
  cell: {
    flex: 1,
    minWidth: 0,
    height: 56,
    padding: 0,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 22,
    textAlign: 'center',
  },
  filled: { borderColor: Colors.goldBorder },
  current: { borderColor: Colors.gold },
}));
