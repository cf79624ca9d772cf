import { Text, View } from 'react-native';

import { isSame } from '../../../api/client/saveOver';
import { isInService, type Depot } from '../../../api/places';
import { relayPoints, type RelayPointChanges } from '../../../api/relayPoints';
import { WeeklyHoursEditor } from '../../../components/hours/WeeklyHoursEditor';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useStillOpen } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { buildTypedSchedule, parseWeeklyHours, unwrapHoursText } from '../../../utils/openingHours';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { wrongHours } from './wrongHours';

interface Props {
  depot: Depot | null;
  onClose: () => void;
  onSaved: (depot: Depot, changes: RelayPointChanges) => void;
}

/** Such as "8h-17h (sauf jours fériés)", whose remark the weekly editor would drop. */
const HAS_REMARK = /\d[h:]\d*\s*-\s*\d+[h:]\d*\s*[^\s\d,]/i;

function fieldsOf(depot: Depot | null) {
  const hours = unwrapHoursText(depot?.opening_hours ?? depot?.hours) ?? '';
  return {
    name: depot?.name ?? '',
    address: depot?.address ?? '',
    phone: depot?.phone ?? '',
    hours,
    /** Null when the stored text has no known form: it is then edited as text. */
    week: HAS_REMARK.test(hours) ? null : parseWeeklyHours(hours),
    isActive: !!depot && isInService(depot),
  };
}

type Fields = ReturnType<typeof fieldsOf>;

/** Hours that nobody has touched stay as they are, also those that the editor can't write. */
const newWeekOf = ({ hours, week }: Fields) =>
  isSame(week, parseWeeklyHours(hours)) ? null : week;

function changesOf(fields: Fields): RelayPointChanges {
  const week = newWeekOf(fields);
  return {
    name: fields.name.trim(),
    address: fields.address.trim(),
    phone: fields.phone.trim(),
    opening_hours: week ? buildTypedSchedule(week).str : fields.hours.trim() || null,
    is_active: fields.isActive ? 1 : 0,
  };
}

export function EditPointSheet({ depot, onClose, onSaved }: Props) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const isStillOpen = useStillOpen(depot && String(depot.id));
  const [fields, change, shown] = useSheetForm(depot, fieldsOf);
  const { week, isActive } = fields;
  const isSending = isBusy();

  const save = async () => {
    const newWeek = newWeekOf(fields);
    const { error: day } = newWeek ? buildTypedSchedule(newWeek) : {};
    const problem = (!fields.name.trim() && t('admin.common.required')) || (day && wrongHours(day));
    if (!depot || problem) {
      if (problem) showToast(problem, 'error');
      return;
    }
    const edit = {
      before: depot,
      typed: changesOf(fields),
      fieldsOf: (point: Depot) => changesOf(fieldsOf(point)),
    };
    const answer = await send(() => relayPoints.update(depot.id, edit), {
      done: t('admin.common.success'),
      refusal: t('admin.common.error'),
      failure: () => t('admin.common.error'),
    });
    if (!answer) return;
    onSaved(depot, answer.saved ?? {});
    if (isStillOpen()) onClose();
  };

  const text = (field: 'name' | 'address' | 'phone' | 'hours') => ({
    value: fields[field],
    editable: !isSending,
    onChangeText: (value: string) => change({ [field]: value }),
    style: layout.field,
  });
  return (
    <FormSheet
      visible={!!depot}
      title="Modifier le point relais"
      confirm={{
        label: t('admin.common.save'),
        loading: isSending,
        onPress: save,
        cancelLabel: t('admin.common.cancel'),
      }}
      onClose={onClose}
    >
      <Text style={texts.small}>{shown?.name}</Text>
      <Input label="Nom" required placeholder="Nom du point relais" {...text('name')} />
      <Input label="Adresse" placeholder="Adresse" {...text('address')} />
      <Input
        label="Téléphone"
        placeholder={PHONE_EXAMPLE}
        keyboardType="phone-pad"
        {...text('phone')}
      />
      <View style={layout.stack}>
        <FieldLabel>{"Horaires d'ouverture"}</FieldLabel>
        {week ? (
          <View style={isSending && styles.closed}>
            <WeeklyHoursEditor schedule={week} onChange={(changed) => change({ week: changed })} />
          </View>
        ) : (
          <>
            <Input
              accessibilityLabel="Horaires d'ouverture"
              placeholder="Lun-Ven 8h-17h, Sam 8h-12h"
              {...text('hours')}
            />
            <Text style={texts.fine}>
              {
                "Format libre historique non reconnu par l'éditeur hebdomadaire — conservé tel quel, modifiable manuellement."
              }
            </Text>
          </>
        )}
      </View>
      <ChoiceRow
        role="checkbox"
        tone="green"
        title={isActive ? 'Actif' : 'Inactif'}
        accessibilityLabel={isActive ? 'Désactiver ce point relais' : 'Activer ce point relais'}
        isChosen={isActive}
        disabled={isSending}
        onPress={() => change({ isActive: !isActive })}
      />
    </FormSheet>
  );
}

const styles = themedStyles(() => ({
  closed: { opacity: 0.6, pointerEvents: 'none' },
}));
