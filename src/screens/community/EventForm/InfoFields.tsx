import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { IconTouchable } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { DateInput } from '../../../components/inputs/DateInput';
import { Input } from '../../../components/inputs/Input';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { Roomy } from '../../../components/texts/Roomy';
import { useToast } from '../../../feedback/useToast';
import type { useForm } from '../../../hooks/useForm';
import { usePickedPoint } from '../../../hooks/usePickedPoint';
import { useTimed } from '../../../hooks/useTimed';
import { dateOf } from '../../../platform/views/dateFields';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../../theme/tokens';
import { calendarDay } from '../../../utils/dates';
import { mapPermalink, parseCoordsFromUrl } from '../../../utils/mapLinks';
import { wrongEnds, type EventFields } from './eventForm';

const RECURRENCES = (
  [
    ['none', 'Une fois'],
    ['weekly', 'Hebdo.'],
    ['biweekly', '2 sem.'],
    ['monthly', 'Mensuel'],
    ['yearly', 'Annuel'],
  ] as const
).map(([key, label]) => ({ key, label, accessibilityLabel: `Récurrence : ${label}` }));

const PRICES = [
  { key: 'free', label: 'Gratuit', icon: 'gift', accessibilityLabel: 'Événement gratuit' },
  { key: 'paid', label: 'Payant', icon: 'dollar-sign', accessibilityLabel: 'Événement payant' },
] as const;

type NameOf<Value> = {
  [Name in keyof EventFields]: EventFields[Name] extends Value ? Name : never;
}[keyof EventFields];

interface Props {
  form: ReturnType<typeof useForm<EventFields>>;
  isClosed: boolean;
}

export function InfoFields({ form, isClosed }: Props) {
  const { values, change } = form;
  const ends = wrongEnds(values);
  const today = dateOf(useTimed(calendarDay));
  const text = (name: NameOf<string>) => {
    // No message at the field: a toast says what is missing.
    const { error, ...field } = form.field(name);
    return { ...field, editable: !isClosed, style: layout.field };
  };
  const moment = (name: NameOf<string>) => ({
    ref: form.refOf(name),
    value: values[name],
    onChange: (value: string) => change({ [name]: value }),
    disabled: isClosed,
  });

  return (
    <View style={styles.fields}>
      <Input
        {...text('title')}
        label="TITRE"
        required
        placeholder="Ex : Club de lecture — Juin 2026"
      />
      <Input
        {...text('description')}
        label="DESCRIPTION"
        placeholder="Programme, thème, intervenants…"
        multiline
        inputStyle={styles.description}
      />
      <View style={styles.pair}>
        <Roomy>
          <DateInput {...moment('date')} label="DATE DÉBUT" required minimumDate={today} />
        </Roomy>
        <Roomy>
          <DateInput
            {...moment('date_end')}
            label="DATE FIN"
            minimumDate={values.date ? dateOf(values.date) : today}
            error={ends.date_end}
          />
        </Roomy>
      </View>
      <View style={styles.pair}>
        <Roomy>
          <DateInput {...moment('time_start')} label="HEURE DÉBUT" mode="time" />
        </Roomy>
        <Roomy>
          <DateInput {...moment('time_end')} label="HEURE FIN" mode="time" error={ends.time_end} />
        </Roomy>
      </View>
      <View style={styles.place}>
        <Input
          {...text('location')}
          label="LIEU"
          placeholder="Bibliothèque nationale, Antananarivo"
          style={styles.location}
        />
        <MapButton form={form} isClosed={isClosed} />
      </View>
      <Input
        {...text('location_url')}
        label="LIEN MAPS (optionnel)"
        placeholder="https://www.openstreetmap.org/…"
        keyboardType="url"
        autoCapitalize="none"
        autoCorrect={false}
      />
      <Input
        {...text('max_attendees')}
        label="PLACES MAX (laisser vide = illimité)"
        placeholder="50"
        keyboardType="numeric"
      />
      <Input
        {...text('contact_organizer')}
        label="CONTACT ORGANISATEUR (optionnel)"
        placeholder="WhatsApp, téléphone ou email"
      />
      <View style={styles.box}>
        <SwitchRow
          label="Autoriser les commentaires"
          hint="Les membres pourront commenter cet événement"
          isOn={values.allow_comments}
          onChange={(isOn) => change({ allow_comments: isOn })}
          disabled={isClosed}
        />
      </View>
      <ChipGroup
        title="TARIF"
        options={PRICES}
        chosen={values.is_free ? 'free' : 'paid'}
        onPress={(price) => change({ is_free: price === 'free' })}
        disabled={isClosed}
      />
      {!values.is_free && (
        <Input {...text('price')} accessibilityLabel="Tarif" placeholder="Ex : 5000 Ar, 10€…" />
      )}
      <DateInput
        {...moment('registration_deadline')}
        label="DATE LIMITE D'INSCRIPTION (optionnel)"
        minimumDate={today}
      />
      <View style={styles.hinted}>
        <Input
          {...text('cancellation_deadline_days')}
          label="DÉSINSCRIPTION POSSIBLE JUSQU'À (jours avant)"
          placeholder="1 (= la veille)"
          keyboardType="numeric"
        />
        <Text style={texts.fine}>
          {
            "1 = jusqu'à la veille · 3 = jusqu'à 3 jours avant · 0 = désinscription toujours possible"
          }
        </Text>
      </View>
      <ChipGroup
        title="RÉCURRENCE"
        options={RECURRENCES}
        chosen={values.recurrence}
        onPress={(recurrence) => change({ recurrence })}
        disabled={isClosed}
      />
      {values.recurrence !== 'none' && (
        <View style={styles.hinted}>
          <DateInput
            {...moment('recurrence_end')}
            label="FIN DE RÉCURRENCE (optionnel)"
            minimumDate={today}
          />
          <Text style={texts.fine}>Laissez vide pour une récurrence indéfinie</Text>
        </View>
      )}
    </View>
  );
}

function MapButton({ form, isClosed }: Props) {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<MainStackParams, 'EventForm'>>();
  const { showToast } = useToast();
  const { location, location_url: link } = form.values;

  usePickedPoint(({ lat, lng }) => {
    form.change({
      location_url: mapPermalink({ lat, lng }),
      location: location || `Position : ${lat.toFixed(5)}, ${lng.toFixed(5)}`,
    });
    showToast('Position enregistrée sur la carte.');
  });

  const pick = () => {
    const known = parseCoordsFromUrl(link);
    navigation.navigate('LocationPicker', {
      initialLat: known?.lat ?? null,
      initialLng: known?.lng ?? null,
      returnScreen: 'EventForm',
      // The map returns to the form of this event.
      returnParams: { event: params?.event },
    });
  };
  return (
    <IconTouchable
      name="map"
      size={20}
      accessibilityLabel="Ouvrir la carte pour fixer le lieu"
      onPress={isClosed ? undefined : pick}
      style={styles.map}
    />
  );
}

const styles = themedStyles(() => ({
  fields: { gap: Spacing.md },
  description: { height: 130 },
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  place: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.sm },
  location: { flex: 1, marginBottom: 0 },
  map: {
    width: 48,
    height: 48,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  box: {
    padding: 12,
    ...frame(),
  },
  hinted: { gap: 6 },
}));
