import { Text, View } from 'react-native';

import type { AdminSetting } from '../../../api/configuration';
import { Button } from '../../../components/buttons/Button';
import { IconTouchable } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';

interface Props {
  setting: AdminSetting;
  typed?: string;
  isBusy: boolean;
  onType: (text: string) => void;
  onSave: () => void;
  onReset: () => void;
}

function rangeOf({ min_value: least, max_value: most }: AdminSetting): string {
  if ((least ?? most ?? null) === null) return '';
  return `${least ?? ''}–${most ?? '∞'}`;
}

export function SettingRow({ setting, typed, isBusy, onType, onSave, onReset }: Props) {
  const { t } = useLanguage();
  const { label, description, type, value, updated_at, updated_by_name } = setting;
  const stored = String(value ?? '');
  const range = rangeOf(setting);
  const date = formatDate(updated_at, { weekday: undefined, month: 'short' });
  return (
    <View style={styles.row}>
      <View style={layout.row}>
        <Text style={[texts.strong, layout.fill]}>{label}</Text>
        <IconTouchable
          name="rotate-ccw"
          size={18}
          color={Colors.textMuted}
          accessibilityLabel={`Réinitialiser ${label}`}
          onPress={isBusy ? undefined : onReset}
        />
      </View>
      {description ? <Text style={texts.small}>{description}</Text> : null}
      <View style={layout.row}>
        <ValueField
          label={label}
          value={typed ?? stored}
          placeholder={stored}
          isNumber={type !== 'csv'}
          isChanged={typed !== undefined}
          onType={onType}
        />
        {range ? <Text style={texts.fine}>{range}</Text> : null}
      </View>
      {typed !== undefined && (
        <Button
          size="card"
          icon="check"
          label={t('admin.common.save')}
          busyLabel={t('admin.common.loading')}
          loading={isBusy}
          accessibilityLabel={`Enregistrer ${label}`}
          onPress={onSave}
        />
      )}
      {date ? (
        <Text style={[texts.fine, texts.italic]}>
          {`Modifié le ${date}${updated_by_name ? ` par ${updated_by_name}` : ''}`}
        </Text>
      ) : null}
    </View>
  );
}

interface NewProps {
  name: string;
  typed?: string;
  isBusy: boolean;
  onType: (text: string) => void;
  onCreate: () => void;
}

export const MissingSettingRow = ({ name, typed, isBusy, onType, onCreate }: NewProps) => (
  <View style={[styles.row, styles.missing]}>
    <Text style={texts.strong}>{name}</Text>
    <Text style={[texts.small, texts.italic]}>
      {
        "Ce paramètre n'existe pas encore en base de données. Exécutez la migration 060 (backfill_settings) ou créez-le manuellement via SQL."
      }
    </Text>
    <ValueField
      label={name}
      value={typed ?? ''}
      placeholder="Valeur par défaut (ex: 48)"
      isNumber
      isChanged={typed !== undefined}
      onType={onType}
    />
    {typed !== undefined && (
      <Button
        size="card"
        icon="plus"
        label="Créer le paramètre"
        busyLabel="Création…"
        loading={isBusy}
        accessibilityLabel={`Créer le paramètre ${name}`}
        onPress={onCreate}
      />
    )}
  </View>
);

interface FieldProps {
  label: string;
  value: string;
  placeholder: string;
  isNumber: boolean;
  isChanged: boolean;
  onType: (text: string) => void;
}

const ValueField = ({ label, value, placeholder, isNumber, isChanged, onType }: FieldProps) => (
  <Input
    accessibilityLabel={label}
    placeholder={placeholder}
    keyboardType={isNumber ? 'numeric' : 'default'}
    value={value}
    onChangeText={onType}
    style={styles.field}
    inputStyle={isChanged && styles.changed}
  />
);

const styles = themedStyles(() => ({
  row: {
    gap: Spacing.sm,
    padding: 12,
    ...frame(),
  },
  missing: { opacity: 0.7 },
  field: { flex: 1, minWidth: 0, marginBottom: 0 },
  changed: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
}));
