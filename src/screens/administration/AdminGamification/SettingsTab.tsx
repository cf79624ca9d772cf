import { useState } from 'react';
import { Text, View } from 'react-native';

import { rewards as calls } from '../../../api/rewards';
import { Button } from '../../../components/buttons/Button';
import { Input } from '../../../components/inputs/Input';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { frame, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { NETWORK_ERROR } from './entries';
import { numberOf } from './entryRules';
import type { GameRecord } from './useGameData';

/** Settings that the service does not have yet: their switches only announce them. */
const ANNOUNCED_SETTINGS = [
  {
    label: "Afficher les défis sur l'accueil",
    hint: 'Kill switch global pour la section Défis',
  },
  {
    label: 'Notifications de gamification',
    hint: 'Alertes push pour les défis relevés et badges',
  },
  {
    label: 'Séries de lecture visibles',
    hint: "Afficher la série de jours sur l'accueil",
  },
];

export function SettingsTab({ settings }: { settings: GameRecord<'settings'> }) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [typed, setTyped] = useState<string | null>(null);
  const [off, setOff] = useState<readonly string[]>([]);
  const shown = typed ?? String(settings.data?.xp_per_review ?? 5);
  // When the member pulls to refresh, the stored value replaces what was typed.
  const { answer } = settings;
  const [known, setKnown] = useState(answer);
  if (answer !== known) {
    setKnown(answer);
    if (known) setTyped(null);
  }

  const save = async () => {
    void haptic('light');
    const value = numberOf(shown);
    const saved = await send(() => calls.saveXpPerReview(value), {
      done: `XP par revue : ${value}`,
      refusal: "Erreur lors de l'enregistrement",
      failure: () => NETWORK_ERROR,
    });
    // Text typed while the request was on its way has not been saved: it stays.
    if (saved) setTyped((latest) => (latest === typed ? String(value) : latest));
  };
  return (
    <>
      <SectionTitle>Paramètres</SectionTitle>
      <View style={styles.card}>
        <View style={layout.row}>
          <View style={layout.fill}>
            <Text style={texts.strong}>XP par revue de lecture</Text>
            <Text style={texts.small}>
              Points XP gagnés par un membre pour chaque revue publiée (0 = désactivé)
            </Text>
          </View>
          <Input
            accessibilityLabel="XP par revue de lecture"
            placeholder="5"
            keyboardType="numeric"
            value={shown}
            onChangeText={(text) => setTyped(text.replace(/\D/g, ''))}
            style={styles.field}
            inputStyle={styles.points}
          />
          <Button
            size="card"
            label="OK"
            accessibilityLabel="Enregistrer le paramètre XP par revue"
            loading={isBusy()}
            onPress={save}
          />
        </View>
        {ANNOUNCED_SETTINGS.map(({ label, hint }) => {
          const isOn = !off.includes(label);
          return (
            <SwitchRow
              key={label}
              label={label}
              hint={hint}
              isOn={isOn}
              onChange={() => {
                void haptic('light');
                setOff(isOn ? [...off, label] : off.filter((each) => each !== label));
                showToast('Bientôt disponible', 'info');
              }}
            />
          );
        })}
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.md,
    padding: 12,
    ...frame(),
  },
  field: { width: 64, marginBottom: 0 },
  points: { paddingHorizontal: 4, textAlign: 'center' },
}));
