import { useState, type ReactNode } from 'react';
import { Platform, ScrollView, StyleSheet, Text, View } from 'react-native';

import { API_BASE } from '../../../api/client/transport';
import { appVersion, buildSettings } from '../../../buildSettings';
import { Touch } from '../../../components/buttons/Touch';
import { Page } from '../../../components/pages/Page';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useStillHere } from '../../../hooks/useStillHere';
import { a11yHdr, MIN_TAP_SIZE } from '../../../platform/a11y';
import type { Release } from '../../../platform/device/updateRelease';
import { updates } from '../../../platform/device/updates';
import { Spinner } from '../../../platform/views/Spinner';
import { Typography } from '../../../theme/tokens';

const UNKNOWN = '(non défini)';
const EXPECTED_CHANNEL = 'preview';
const BEFORE_RESTART_MS = 1000;

const VERSION = appVersion || UNKNOWN;
const RUNTIME = updates.runtimeVersion || UNKNOWN;

type Result = { isAvailable: boolean; release: Release | null } | string;

const messageOf = (error: unknown) => (error instanceof Error && error.message) || String(error);

export function OtaDiagnosticsScreen() {
  const leave = useLeavePage('Profile');
  const isStillHere = useStillHere();
  const [isChecking, setChecking] = useState(false);
  const [isDownloading, setDownloading] = useState(false);
  const [result, setResult] = useState<Result | null>(null);
  const [error, setError] = useState<string | null>(null);

  const start = () => {
    setError(null);
    setResult(null);
  };
  const restart = () =>
    updates.restart().catch((reason) => setError(`Reload échoué : ${messageOf(reason)}`));

  const check = async () => {
    setChecking(true);
    start();
    await updates
      .check()
      .then(setResult, (reason) => setError(`Check échoué : ${messageOf(reason)}`));
    setChecking(false);
  };
  const fetchNewest = async () => {
    const { isAvailable } = await updates.check();
    if (!isAvailable) return 'Aucune mise à jour disponible.';
    await updates.download();
    // A restart would interrupt a member who has left this page: the next start brings the update.
    setTimeout(() => void (isStillHere() && restart()), BEFORE_RESTART_MS);
    return 'Téléchargée. Redémarrage…';
  };
  const download = async () => {
    setDownloading(true);
    start();
    await fetchNewest().then(setResult, (reason) =>
      setError(`Téléchargement échoué : ${messageOf(reason)}`),
    );
    setDownloading(false);
  };

  return (
    <Page edges={['top', 'bottom']} style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <Touch label="Retour" onPress={leave} style={styles.back}>
          <Text style={styles.link}>‹ Retour</Text>
        </Touch>
        <Text {...a11yHdr()} style={styles.title}>
          Diagnostic OTA
        </Text>

        <Section title="APK installé">
          <InfoRow label="App version" value={VERSION} />
          <InfoRow label="Runtime version" value={RUNTIME} isGood={RUNTIME === VERSION} />
          <InfoRow
            label="Channel"
            value={updates.channel || UNKNOWN}
            isGood={updates.channel === EXPECTED_CHANNEL}
          />
          <InfoRow
            label="API_BASE (runtime)"
            value={API_BASE || '(null — BUG!)'}
            isGood={!!API_BASE}
          />
          <InfoRow
            label="apiBase (Constants)"
            value={buildSettings.apiBase || UNKNOWN}
            isGood={!!buildSettings.apiBase}
          />
        </Section>

        <Section title="Bundle chargé">
          {updates.running ? (
            <>
              <InfoRow label="Commit" value={updates.running.commitMessage} />
              <InfoRow label="Créé le" value={localTime(updates.running.publishedTime)} />
              <InfoRow label="Runtime" value={updates.running.runtimeVersion} />
            </>
          ) : (
            <Text style={styles.text}>Aucun manifest (embedded bundle).</Text>
          )}
        </Section>

        {VERSION !== UNKNOWN && RUNTIME !== VERSION && (
          <Section title="Mismatch détecté" isBad>
            <Text style={styles.text}>
              {`Runtime APK = "${RUNTIME}" mais app version = "${VERSION}". L'OTA sera ignoré tant que les versions ne matchent pas.`}
            </Text>
          </Section>
        )}
        {!API_BASE && (
          <Section title="API_BASE manquant" isBad>
            <Text style={styles.text}>
              {
                "Le bundle a été construit sans la variable API_BASE et sans apiBase de secours dans app.config.ts. L'app passera donc en mode hors-ligne à la connexion. Vérifiez le secret API_BASE du workflow de construction et apiBase dans app.config.ts."
              }
            </Text>
          </Section>
        )}

        <Section title="Actions">
          <Action label="Vérifier les mises à jour" isBusy={isChecking} onPress={check} />
          <Action label="Télécharger + redémarrer" isBusy={isDownloading} onPress={download} />
          <Action label="Redémarrer l'app" isOutlined onPress={restart} />
        </Section>

        {result && (
          <Section title="Résultat">
            {typeof result === 'string' ? (
              <Text style={styles.text}>{result}</Text>
            ) : (
              <>
                <InfoRow
                  label="MAJ disponible"
                  value={result.isAvailable ? 'OUI ✅' : 'Non'}
                  isGood={result.isAvailable}
                />
                {result.release && (
                  <>
                    <InfoRow label="Commit" value={result.release.commitMessage} />
                    <InfoRow label="Runtime" value={result.release.runtimeVersion} />
                  </>
                )}
              </>
            )}
          </Section>
        )}
        {error && (
          <Section title="Erreur" isBad>
            <Text selectable style={[styles.text, styles.code]}>
              {error}
            </Text>
          </Section>
        )}

        <Section title="Aide">
          {HELP.map((line) => (
            <Text key={line} style={styles.text}>
              {line}
            </Text>
          ))}
        </Section>
      </ScrollView>
    </Page>
  );
}

const HELP = [
  'Si tu vois cet écran, le nouveau bundle est bien chargé (pas de rollback).',
  'Runtime doit matcher app version et Channel doit être "preview".',
  "API_BASE (runtime) DOIT être une URL (pas null) — sinon l'app se met en mode hors-ligne.",
  'Utilise "Vérifier" pour forcer un check, puis "Télécharger + redémarrer" pour appliquer.',
];

const localTime = (moment?: string) => moment && new Date(moment).toLocaleString('fr-FR');

interface SectionProps {
  title: string;
  isBad?: boolean;
  children: ReactNode;
}

const Section = ({ title, isBad = false, children }: SectionProps) => (
  <View style={[styles.card, isBad && styles.badCard]}>
    <Text {...a11yHdr(2)} style={[styles.heading, isBad && styles.bad]}>
      {title}
    </Text>
    {children}
  </View>
);

interface InfoRowProps {
  label: string;
  value?: string;
  isGood?: boolean;
}

const InfoRow = ({ label, value, isGood = false }: InfoRowProps) => (
  <View style={styles.row}>
    <Text style={styles.text}>{label}</Text>
    <Text selectable style={[styles.text, styles.value, isGood && styles.good]}>
      {value || '(n/a)'}
    </Text>
  </View>
);

interface ActionProps {
  label: string;
  isBusy?: boolean;
  isOutlined?: boolean;
  onPress: () => Promise<void>;
}

const Action = ({ label, isBusy = false, isOutlined = false, onPress }: ActionProps) => (
  <Touch
    label={label}
    aria-busy={isBusy}
    disabled={isBusy}
    onPress={() => void onPress()}
    pressedStyle={styles.faded}
    style={[styles.button, isOutlined && styles.outlined, isBusy && styles.faded]}
  >
    {isBusy ? (
      <Spinner color={PAPER} />
    ) : (
      <Text style={[styles.buttonText, isOutlined && styles.link]}>{label}</Text>
    )}
  </Touch>
);

const PAPER = '#FFFFFF';
const INK = '#1F2933';
const ACCENT = '#1D4ED8';
const GREEN = '#15803D';
const RED = '#B91C1C';

// No colours of the theme: this page must also work when the theme is broken.
const styles = StyleSheet.create({
  page: { backgroundColor: '#F3F4F6' },
  content: { gap: 12, padding: 16, paddingBottom: 32 },
  back: { alignSelf: 'flex-start', minHeight: MIN_TAP_SIZE, justifyContent: 'center' },
  link: { color: ACCENT, fontFamily: Typography.sansMedium, fontSize: 15 },
  title: { color: INK, fontFamily: Typography.sansBold, fontSize: 22 },
  card: {
    gap: 8,
    padding: 14,
    borderWidth: 1,
    borderColor: '#D1D5DB',
    borderRadius: 12,
    backgroundColor: PAPER,
  },
  badCard: { borderColor: RED, backgroundColor: '#FEF2F2' },
  heading: { color: INK, fontFamily: Typography.sansBold, fontSize: 15 },
  bad: { color: RED },
  text: { color: INK, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  code: { color: RED, fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }) },
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
  value: { flexShrink: 1, minWidth: 0, marginLeft: 'auto', textAlign: 'right' },
  good: { color: GREEN, fontFamily: Typography.sansBold },
  button: {
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: ACCENT,
    borderRadius: 12,
    backgroundColor: ACCENT,
  },
  outlined: { backgroundColor: 'transparent' },
  faded: { opacity: 0.6 },
  buttonText: {
    color: PAPER,
    fontFamily: Typography.sansMedium,
    fontSize: 15,
    textAlign: 'center',
  },
});
