import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { Spinner } from '../../../platform/views/Spinner';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { toneColors, type Tone } from '../../../theme/tones';

export const KEY_FORMAT_HINT =
  'Minuscules, chiffres, tirets et underscores. Unique et immuable après création.';
export const NETWORK_ERROR = 'Erreur réseau. Réessayez.';

export const EntryCard = ({
  children,
  actions,
}: {
  children: ReactNode;
  actions: ActionsProps;
}) => (
  <View style={styles.card}>
    {children}
    <View style={layout.columns}>
      <Button
        look="outline"
        size="card"
        icon="edit-3"
        label="Éditer"
        accessibilityLabel={`Éditer ${actions.name}`}
        onPress={actions.onEdit}
        style={layout.fill}
      />
      <Button
        look="dangerOutline"
        size="card"
        icon="trash-2"
        label="Supprimer"
        accessibilityLabel={`Supprimer ${actions.name}`}
        loading={actions.isBusy}
        onPress={actions.onRemove}
        style={layout.fill}
      />
    </View>
  </View>
);

interface HeadProps {
  icon?: string | null;
  tone?: Tone;
  title: string;
  children: ReactNode;
}

export function EntryHead({ icon, tone = 'gold', title, children }: HeadProps) {
  const { text: ink, background, frame } = toneColors(tone);
  return (
    <View style={styles.head}>
      <View style={[styles.disc, { borderColor: frame, backgroundColor: background }]}>
        <Icon name={icon || 'trophy'} size={20} color={ink} />
      </View>
      <View style={layout.fill}>
        <Text style={texts.strong}>{title}</Text>
        {children}
      </View>
    </View>
  );
}

export const EntryPills = ({ children }: { children: ReactNode }) => (
  <View style={styles.pills}>{children}</View>
);

interface ActionsProps {
  /** With its article, "le badge Soleil": screen readers say it after the action. */
  name: string;
  isBusy: boolean;
  onEdit: () => void;
  onRemove: () => void;
}

interface NoEntriesProps {
  record: { isLoading: boolean; failure: string | null; retry: () => void };
  icon: IconName;
  text: string;
}

export const NoEntries = ({ record, icon, text }: NoEntriesProps) => (
  <View style={styles.none}>
    {record.isLoading ? (
      <Spinner />
    ) : record.failure !== null ? (
      <LoadFailure record={record} />
    ) : (
      <>
        <Icon name={icon} size={40} color={Colors.textFaint} />
        <Text style={[texts.muted, styles.noneText]}>{text}</Text>
      </>
    )}
  </View>
);

interface FieldProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  placeholder: string;
  hint?: string;
  required?: boolean;
  isLocked?: boolean;
  isKey?: boolean;
  isNumber?: boolean;
  isLong?: boolean;
  isSending: boolean;
}

export function EntryField({
  label,
  value,
  onChange,
  placeholder,
  hint,
  required,
  isLocked = false,
  isKey = false,
  isNumber = false,
  isLong = false,
  isSending,
}: FieldProps) {
  return (
    <View style={isLocked && styles.locked}>
      <Input
        label={label}
        required={required}
        value={value}
        placeholder={placeholder}
        editable={!isLocked && !isSending}
        multiline={isLong}
        keyboardType={isNumber ? 'numeric' : 'default'}
        {...(isKey && { autoCapitalize: 'none', autoCorrect: false })}
        onChangeText={(text) => onChange(isNumber ? text.replace(/\D/g, '') : text)}
        style={layout.field}
      />
      {hint ? <Text style={[texts.fine, styles.hint]}>{hint}</Text> : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 10,
    padding: 12,
    ...frame(),
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderWidth: 1,
    borderRadius: 22,
  },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  none: { alignItems: 'center', gap: 12, paddingVertical: Spacing.lg },
  noneText: { ...texts.italic, textAlign: 'center' },
  locked: { opacity: 0.8 },
  hint: { marginTop: Spacing.xs },
}));
