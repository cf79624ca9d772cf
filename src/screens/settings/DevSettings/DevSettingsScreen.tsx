import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { getApiBase } from '../../../api/client/transport';
import { Button } from '../../../components/buttons/Button';
import { Input } from '../../../components/inputs/Input';
import { SectionCard } from '../../../components/lists/SectionCard';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { FormScreen } from '../../../components/pages/FormScreen';
import { FactRow } from '../../../components/texts/FactRow';
import { IconLine } from '../../../components/texts/IconLine';
import { ask } from '../../../feedback/ask';
import { useBusy } from '../../../hooks/useBusy';
import { alert } from '../../../platform/device/alert';
import { updates } from '../../../platform/device/updates';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { frenchSpacing } from '../../../utils/frenchSpacing';

/** In a released app the service's address is fixed, and most buttons here are disabled. */
const isProduction = !__DEV__;

const LONGEST_WAIT_MS = 5000;

interface ServerTest {
  ok: boolean;
  /** 0 when no answer came. */
  status: number;
  ms: number;
}

async function testServer(address: string): Promise<ServerTest> {
  const start = Date.now();
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), LONGEST_WAIT_MS);
  const { ok, status } = await fetch(`${address.replace(/\/+$/, '')}/health`, {
    signal: abort.signal,
  }).catch(() => ({ ok: false, status: 0 }));
  clearTimeout(timer);
  return { ok, status, ms: Date.now() - start };
}

const refuse = (message: string) => alert('Non disponible', message, [{ text: 'OK' }]);

const askToRestart = () =>
  ask(
    "Redémarrer l'app ?",
    "L'app va se fermer puis se rouvrir par le système de mises à jour. Les images déjà chargées avec l'ancienne URL seront purgées.",
    {
      yes: 'Redémarrer',
      onYes: () => updates.restart().catch(() => undefined),
      isDestructive: true,
      by: 'phone',
    },
  );

export function DevSettingsScreen() {
  const navigation = useNavigation();
  const address = getApiBase();
  const [typed, setTyped] = useState('');
  const [result, setResult] = useState<ServerTest | null>(null);
  const [isTesting, run] = useBusy();

  const detect = () => {
    setResult(null);
    refuse(
      "L'auto-détection n'est plus supportée. L'adresse se règle par API_BASE, dans le fichier .env.local.",
    );
  };
  const test = () => {
    const tested = (typed || address).trim();
    if (!tested) {
      alert('Aucune URL à tester', 'Saisissez une URL ou cliquez sur "Détecter".');
      return;
    }
    setResult(null);
    void run(async () => setResult(await testServer(tested)));
  };

  return (
    <FormScreen right={false} contentContainerStyle={styles.content}>
      {isProduction && (
        <InfoBanner
          variant="warning"
          message="Build de production : la surcharge d'URL est désactivée. La variable API_BASE fixe l'adresse de l'API à la construction, dans app.config.ts."
        />
      )}

      <SectionCard title="État actuel">
        <FactRow selectable label="URL résolue" value={address || '(non résolue)'} />
        <FactRow selectable label="Surcharge dev" value="(aucune)" />
        <FactRow selectable label="Mode" value={isProduction ? 'Production' : 'Développement'} />
      </SectionCard>

      <SectionCard title="URL du serveur dev">
        <Text style={texts.muted}>
          Saisissez l&apos;URL complète (scheme + IP + port). Ex : http://192.168.1.20:3000
        </Text>
        <Input
          accessibilityLabel="URL du serveur dev"
          placeholder="http://192.168.x.x:3000"
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="url"
          value={typed}
          onChangeText={setTyped}
          style={layout.field}
        />
        <View style={layout.columns}>
          <Button
            look="outline"
            icon="navigation"
            label="Détecter"
            accessibilityLabel="Détecter automatiquement le serveur sur le sous-réseau local"
            disabled={isProduction}
            onPress={detect}
            style={layout.fill}
          />
          <Button
            look="outline"
            icon="activity"
            label="Tester"
            accessibilityLabel="Tester la connexion au serveur"
            loading={isTesting}
            disabled={isProduction}
            onPress={test}
            style={layout.fill}
          />
        </View>
        {result && (
          <IconLine
            icon={result.ok ? 'check-circle' : 'x-circle'}
            color={result.ok ? Colors.success : Colors.danger}
            text={textOf(result)}
          />
        )}
        <View style={layout.columns}>
          <Button
            label="Enregistrer"
            accessibilityLabel="Enregistrer l'URL"
            disabled={isProduction}
            onPress={() =>
              refuse(
                "L'adresse de l'API est désormais fixée à la construction, par app.config.ts et .env.local. Pour en changer, modifiez .env.local et relancez le serveur de développement, ou construisez un nouvel APK.",
              )
            }
            style={layout.fill}
          />
          <Button
            look="dangerOutline"
            icon="trash-2"
            label="Effacer"
            accessibilityLabel="Effacer la surcharge et revenir à l'URL d'env"
            disabled
            style={layout.fill}
          />
        </View>
      </SectionCard>

      <SectionCard title="Appliquer">
        <Text style={texts.muted}>
          Après avoir changé l&apos;URL, les nouvelles requêtes utiliseront la nouvelle valeur. Les
          images déjà chargées avec l&apos;ancienne URL restent en cache jusqu&apos;au redémarrage
          de l&apos;app.
        </Text>
        <Button
          look="outline"
          icon="refresh-cw"
          label="Redémarrer l'app"
          accessibilityLabel="Redémarrer l'app pour appliquer complètement"
          onPress={askToRestart}
        />
      </SectionCard>

      <SectionCard title="Diagnostic OTA">
        <Text style={texts.muted}>
          L&apos;écran de diagnostic montre les mises à jour sur cet appareil : canal, version du
          runtime, manifest du bundle chargé, et un bouton qui force une vérification. Utile quand
          le compteur de téléchargements reste à 0 ou que les mises à jour ne s&apos;appliquent pas.
        </Text>
        <Button
          look="outline"
          icon="refresh-cw"
          label="Diagnostic OTA"
          accessibilityLabel="Ouvrir l'écran de diagnostic OTA"
          onPress={() => navigation.navigate('OtaDiagnostics')}
        />
      </SectionCard>

      <SectionCard title="Aide mémoire">
        {REMINDERS.map((line) => (
          <Text key={line} style={texts.small}>
            {frenchSpacing(line)}
          </Text>
        ))}
      </SectionCard>
    </FormScreen>
  );
}

const REMINDERS = [
  "• Le serveur de développement doit écouter sur toutes les interfaces (0.0.0.0:3000), pas seulement sur 127.0.0.1, pour que le téléphone l'atteigne.",
  "• Le mobile et l'ordinateur doivent être sur le même réseau WiFi.",
  "• En partage de connexion, l'adresse du serveur est en général celle de la passerelle (ex : 192.168.43.1).",
  "• L'auto-détection essaie /health sur le port 3000 de la passerelle, de 192.168.0.1 à 192.168.9.1.",
];

const textOf = ({ ok, status, ms }: ServerTest) =>
  `${ok ? 'Serveur OK' : 'Échec'} (${status ? `HTTP ${status}` : 'réseau'}) — ${ms} ms`;

const styles = themedStyles(() => ({
  content: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
}));
