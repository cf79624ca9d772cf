import { useState } from 'react';
import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { SectionCard } from '../../../components/lists/SectionCard';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { normalizeTime, typedTime } from '../../../utils/openingHours';
import { PreferenceSwitches, type TabProps } from './PreferenceSwitches';

export const NotificationsTab = ({ shown, onChange }: TabProps) => (
  <>
    <SectionCard title="Canaux">
      <PreferenceSwitches
        shown={shown}
        onChange={onChange}
        rows={[
          [
            'notif_push_enabled',
            'bell',
            'Notifications push',
            'Alertes en temps réel sur votre téléphone',
          ],
          [
            'notif_email_enabled',
            'email',
            'Notifications par email',
            'Récapitulatifs et confirmations par email',
          ],
          [
            'notif_sms_enabled',
            'comment',
            'Notifications par SMS',
            'SMS pour les rappels urgents (selon forfait)',
          ],
        ]}
      />
      <View style={styles.quiet}>
        <Icon name="moon" size={20} color={Colors.textMuted} />
        <View style={layout.lines}>
          <Text style={texts.strong}>Heures tranquilles</Text>
          <Text style={texts.small}>
            Pas de push entre ces heures (ex: 22:00 → 07:00). Les notifications restent visibles
            dans l&apos;app.
          </Text>
          <View style={styles.hours}>
            <HourField
              label="Début des heures tranquilles (HH:MM)"
              placeholder="22:00"
              value={shown.notif_quiet_hours_start}
              onChange={(hour) => onChange({ notif_quiet_hours_start: hour })}
            />
            <Text style={texts.muted}>→</Text>
            <HourField
              label="Fin des heures tranquilles (HH:MM)"
              placeholder="07:00"
              value={shown.notif_quiet_hours_end}
              onChange={(hour) => onChange({ notif_quiet_hours_end: hour })}
            />
          </View>
        </View>
      </View>
    </SectionCard>
    <SectionCard title="Événements">
      <PreferenceSwitches
        shown={shown}
        onChange={onChange}
        rows={[
          [
            'notif_borrow_requests',
            'mail-open',
            "Demandes d'emprunt",
            "Quand quelqu'un demande à emprunter votre livre",
          ],
          [
            'notif_borrow_updates',
            'refresh-cw',
            "Mises à jour d'emprunts",
            'Acceptations, refus, retours confirmés',
          ],
          [
            'notif_reminders',
            'clock',
            "Rappels d'échéance",
            'Rappels J-3 et J-1 avant la date de retour',
          ],
          ['notif_messages', 'message-circle', 'Messages', 'Nouvelles conversations et réponses'],
          ['notif_friends', 'users', 'Amis', "Demandes d'amitié reçues"],
          ['notif_admin', 'shield', 'Annonces admin', 'Messages et décisions des administrateurs'],
        ]}
      />
    </SectionCard>
  </>
);

interface HourFieldProps {
  label: string;
  placeholder: string;
  value: string | null;
  onChange: (hour: string | null) => void;
}

function HourField({ label, placeholder, value, onChange }: HourFieldProps) {
  /** Shown while the member types. What is sent meanwhile is a whole time: "7" as "07:00". */
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <Input
      accessibilityLabel={label}
      placeholder={placeholder}
      keyboardType="numbers-and-punctuation"
      maxLength={5}
      value={typed ?? value ?? ''}
      onChangeText={(text) => {
        const time = typedTime(text);
        setTyped(time);
        onChange(normalizeTime(time) || null);
      }}
      onBlur={() => setTyped(null)}
      style={styles.hour}
      inputStyle={styles.digits}
    />
  );
}

const styles = themedStyles(() => ({
  quiet: { flexDirection: 'row', gap: 12 },
  hours: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginTop: Spacing.sm },
  hour: { width: 84, marginBottom: 0 },
  digits: { paddingHorizontal: 4, textAlign: 'center' },
}));
