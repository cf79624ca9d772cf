import { useEffect, useRef, useState, type CSSProperties } from 'react';

import { Colors, Typography } from '../../theme/tokens';
import { chosenValue, valueToDate } from './dateFields';
import type { DatePickerButtonProps } from './DatePickerButton';

/**
 * The browser's date field lies invisibly over the app's, until it has the focus. A typed value counts when
 * the field is left: the first digits of a year already make a valid date.
 */
export function DatePickerButton({
  label,
  value,
  mode,
  today,
  minimumDate,
  maximumDate,
  disabled,
  onChoose,
  onClear,
  children,
}: DatePickerButtonProps) {
  const field = useRef<HTMLInputElement>(null);
  const isTyped = useRef(false);
  const [hasFocus, setFocus] = useState(false);
  const held = value && chosenValue(valueToDate(value, mode, today), mode);
  useEffect(() => {
    if (field.current) field.current.value = held;
  }, [held]);

  const take = ({ value: text, validity }: HTMLInputElement) => {
    if (text === held || validity.badInput) return;
    if (text) onChoose(valueToDate(text, mode, today));
    else onClear();
  };
  return (
    <div style={place}>
      <div aria-hidden>{children}</div>
      <input
        ref={field}
        type={mode}
        aria-label={label}
        disabled={disabled}
        defaultValue={held}
        min={mode === 'date' && minimumDate ? chosenValue(minimumDate, mode) : undefined}
        max={mode === 'date' && maximumDate ? chosenValue(maximumDate, mode) : undefined}
        onClick={({ currentTarget }) => {
          try {
            currentTarget.showPicker();
          } catch {
            // Without a picker, the date can be typed.
          }
        }}
        onKeyDown={() => {
          isTyped.current = true;
        }}
        onChange={({ currentTarget }) => {
          if (!isTyped.current) take(currentTarget);
        }}
        onFocus={() => setFocus(true)}
        onBlur={({ currentTarget }) => {
          isTyped.current = false;
          setFocus(false);
          take(currentTarget);
          // Drops a rejected entry. An accepted one comes back as `value`.
          currentTarget.value = held;
        }}
        style={{
          ...input,
          color: Colors.text,
          backgroundColor: Colors.bgCard,
          opacity: hasFocus ? 1 : 0,
        }}
      />
    </div>
  );
}

const place: CSSProperties = { position: 'relative', flex: 1, minWidth: 0 };
const input: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  boxSizing: 'border-box',
  padding: '0 12px',
  border: 0,
  borderRadius: 12,
  font: `16px ${Typography.sans}`,
  cursor: 'pointer',
};
