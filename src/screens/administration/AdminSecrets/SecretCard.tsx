import { Text, TextInput, View } from 'react-native';

import type { AdminSecret } from '../../../api/secrets';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { a11yField, minHitSlop } from '../../../platform/a11y';
import { maskedInput } from '../../../platform/input/maskedInput';
import { Spinner } from '../../../platform/views/Spinner';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../../theme/tokens';
import { deviceTime } from '../../../utils/dates';

const BULLETS = '•'.repeat(16);

interface Props {
  secret: AdminSecret;
  revealed?: string;
  isRevealing: boolean;
  isTesting: boolean;
  isSaving: boolean;
  /** Undefined unless the value is being edited. */
  typed?: string;
  onReveal: () => void;
  onEdit: () => void;
  onType: (value: string) => void;
  onTest: () => void;
  onClear: () => void;
  onCancel: () => void;
  onSave: () => void;
}

export function SecretCard(props: Props) {
  const { secret, typed } = props;
  const hasValue = !!secret.has_value;
  return (
    <View style={styles.card}>
      <View style={layout.row}>
        <View style={styles.names}>
          <Text style={texts.strong}>{secret.label}</Text>
          {!!secret.is_required && <StatusBadge label="REQUIS" variant="gold" />}
        </View>
        {hasValue ? (
          <StatusBadge label="Configuré" variant="success" icon="check-circle" />
        ) : (
          <StatusBadge label="Manquant" variant="warning" icon="alert-triangle" />
        )}
      </View>
      {secret.description ? <Text style={texts.small}>{secret.description}</Text> : null}
      <Text style={[texts.code, styles.key]}>{secret.key_name}</Text>
      {typed === undefined ? <Value {...props} hasValue={hasValue} /> : <Editor {...props} />}
      {secret.updated_at ? (
        <Text style={texts.fine}>{`Modifié le ${deviceTime(secret.updated_at)}`}</Text>
      ) : null}
    </View>
  );
}

function Value(props: Props & { hasValue: boolean }) {
  const { secret, hasValue, revealed, isRevealing, isTesting } = props;
  const isHidden = hasValue && !!secret.is_secret && revealed === undefined;
  return (
    <>
      <View style={layout.row}>
        <Text numberOfLines={1} style={[texts.code, styles.value]}>
          {hasValue ? (revealed ?? BULLETS) : '(non configuré)'}
        </Text>
        {isHidden && isRevealing && <Spinner />}
        {isHidden && !isRevealing && (
          <Action icon="eye" label="Révéler" color={Colors.gold} onPress={props.onReveal} />
        )}
      </View>
      <View style={styles.actions}>
        <Action icon="edit-3" label="Modifier" color={Colors.gold} onPress={props.onEdit} />
        {isTesting ? (
          <Spinner />
        ) : (
          <Action
            icon="check-circle"
            label="Tester"
            color={Colors.success}
            disabled={!hasValue}
            onPress={props.onTest}
          />
        )}
        {hasValue && (
          <Action icon="trash-2" label="Effacer" color={Colors.red} onPress={props.onClear} />
        )}
      </View>
    </>
  );
}

interface ActionProps {
  icon: IconName;
  label: string;
  color: string;
  disabled?: boolean;
  onPress: () => void;
}

const Action = ({ icon, label, color, disabled = false, onPress }: ActionProps) => (
  <Touch
    label={label}
    hitSlop={minHitSlop}
    disabled={disabled}
    onPress={onPress}
    style={[layout.tap, styles.action, disabled && styles.disabled]}
  >
    <Icon name={icon} size={16} color={color} />
    <Text style={[texts.medium, { color }]}>{label}</Text>
  </Touch>
);

function Editor({ secret, typed, isSaving, onType, onCancel, onSave }: Props) {
  const { style: mask, ...masked } = secret.is_secret ? maskedInput : {};
  return (
    <View style={layout.row}>
      <TextInput
        {...a11yField(`Nouvelle valeur de ${secret.label}`)}
        {...masked}
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        maxFontSizeMultiplier={1.4}
        value={typed}
        onChangeText={onType}
        editable={!isSaving}
        placeholder="Nouvelle valeur..."
        placeholderTextColor={Colors.textMuted}
        style={[texts.code, styles.field, mask]}
      />
      <Round
        icon="check"
        label="Enregistrer"
        color={Colors.green}
        isBusy={isSaving}
        onPress={onSave}
      />
      <Round icon="x" label="Annuler" color={Colors.red} onPress={onCancel} />
    </View>
  );
}

const Round = ({
  icon,
  label,
  color,
  isBusy = false,
  onPress,
}: Omit<ActionProps, 'disabled'> & { isBusy?: boolean }) => (
  <Touch
    label={label}
    disabled={isBusy}
    onPress={onPress}
    style={[styles.round, { backgroundColor: color }]}
  >
    {isBusy ? (
      <Spinner color={Colors.textInverse} />
    ) : (
      <Icon name={icon} size={18} color={Colors.textInverse} />
    )}
  </Touch>
);

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.sm,
    padding: 12,
    ...frame(),
  },
  names: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  key: { color: Colors.textMuted, fontSize: 12, lineHeight: 17 },
  value: { flex: 1, minHeight: 22 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.md },
  action: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  disabled: { opacity: 0.4 },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: Colors.gold,
    borderRadius: Radius.sm,
    backgroundColor: Colors.bgInput,
  },
  round: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 22,
  },
}));
