import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { secrets, type AdminSecret } from '../../../api/secrets';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { Notice } from '../../../components/notices/Notice';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { ask } from '../../../feedback/ask';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { SecretCard } from './SecretCard';
import { SecretsLog, type SecretsLogEntries } from './SecretsLog';
import { useRevealed } from './useRevealed';

const SECRET_CATEGORIES = [
  { key: 'sms', label: 'SMS', icon: 'smartphone' },
  { key: 'email', label: 'Email', icon: 'mail' },
  { key: 'push', label: 'Push Web', icon: 'bell' },
  { key: 'map', label: 'Cartographie', icon: 'map' },
  { key: 'security', label: 'Sécurité', icon: 'lock' },
  { key: 'integration', label: 'Intégrations', icon: 'help-circle' },
];

const LOG_ROWS = 50;

/** `opening` tells two openings of the same key's editor apart. */
interface Draft {
  key: string;
  opening: object;
  text: string;
}

export function AdminSecretsScreen() {
  const { showToast } = useToast();
  const navigation = useNavigation();
  const list = useRecord(['admin', 'secrets'], secrets.list, {
    freshFor: 0,
    shows: ['secrets'],
  });
  const { valueOf, isRevealing, reveal, hide } = useRevealed();
  const { send, isBusy } = useSend();
  const [category, setCategory] = useState('sms');
  const [draft, setDraft] = useState<Draft | null>(null);
  const [log, setLog] = useState<SecretsLogEntries | null>(null);

  useLeaveGuard({ isDirty: !!draft?.text, isSending: isBusy(`save ${draft?.key}`) });

  const reload = async () => {
    if (await list.refresh()) showToast('Erreur lors du chargement des clés.', 'error');
  };
  const save = async ({ key, opening, text }: Draft) => {
    if (!text.trim()) return showToast('Valeur vide non autorisée.', 'error');
    hide(key);
    const answer = await send(() => secrets.save(key, text), {
      key: `save ${key}`,
      done: `Clé '${key}' mise à jour.`,
      refusal: 'Erreur lors de la mise à jour.',
      failure: () => 'Erreur réseau lors de la mise à jour.',
    });
    if (!answer) return;
    hide(key);
    setDraft((open) => (open?.opening === opening ? null : open));
  };
  const clear = async ({ key_name: key, label }: AdminSecret) => {
    hide(key);
    await send(() => secrets.clear(key), {
      key: `clear ${key}`,
      done: `Clé '${label}' effacée.`,
      failure: () => "Erreur lors de l'effacement.",
    });
    hide(key);
  };
  const askToClear = (secret: AdminSecret) =>
    ask(
      'Effacer la clé',
      `Voulez-vous vraiment effacer la clé '${secret.label}' ? Cette action est irréversible et désactivera l'intégration associée.`,
      { yes: 'Effacer', onYes: () => clear(secret), isDestructive: true },
    );
  const test = async ({ key_name: key }: AdminSecret) => {
    // A test that got no answer is reported in the same dialog as a failed one.
    const lost = (error: Error) => ({
      success: true,
      data: { success: false, message: error.message || 'Erreur réseau.', details: undefined },
    });
    const answer = await send(() => secrets.test(key).catch(lost), { key: `test ${key}` });
    if (!answer?.data) return;
    const { success, message = '', details } = answer.data;
    const more = details ? `\n\nDétails: ${JSON.stringify(details, null, 2)}` : '';
    TeziAlert.show(success ? '✅ Test réussi' : '❌ Test échoué', message + more, [{ text: 'OK' }]);
  };
  const openLog = async () => {
    const answer = await send(() => secrets.log(LOG_ROWS), {
      key: 'log',
      failure: () => 'Erreur lors du chargement du journal.',
    });
    if (answer) setLog(answer.data ?? []);
  };

  const rows = list.data ?? [];
  const { meta } = list.answer ?? {};
  const missing = meta?.required_missing ?? 0;
  const isUnencrypted = !!meta && !meta.master_key_configured;
  const shown = rows.filter((secret) => secret.category === category);
  return (
    <Page
      onBack={() => backToDashboard(navigation)}
      right={
        <IconTouchable
          name="clipboard"
          accessibilityLabel="Journal d audit"
          onPress={() => void openLog()}
        />
      }
    >
      {list.isLoading && <PageNotice isWaiting />}
      {list.failure && !list.data && (
        <EmptyState
          icon="cloud-off"
          title="Erreur lors du chargement des clés."
          subtitle={list.failure}
          action={list.retry}
          actionLabel="Réessayer"
        />
      )}
      {list.data && (
        <>
          {isUnencrypted && (
            <Notice
              tone="danger"
              icon="alert-triangle"
              text="MASTER_KEY non configurée — le chiffrement est désactivé. Définissez MASTER_KEY dans .env du backend."
              style={styles.notice}
            />
          )}
          {missing > 0 && (
            <Notice
              tone="warning"
              icon="alert-triangle"
              text={`${missing} clé(s) obligatoire(s) non configurée(s)`}
              style={styles.notice}
            />
          )}
          <ChipGroup
            title="Catégories"
            isTitleHidden
            isRow
            role="tab"
            options={SECRET_CATEGORIES.filter(({ key }) =>
              rows.some((secret) => secret.category === key),
            )}
            chosen={category}
            onPress={setCategory}
            style={styles.tabs}
            rowStyle={styles.categories}
          />
          <ScrollPage
            embedded
            records={[{ ...list, refresh: reload }]}
            contentContainerStyle={styles.cards}
          >
            {shown.map((secret) => {
              const { key_name: key } = secret;
              return (
                <SecretCard
                  key={key}
                  secret={secret}
                  revealed={valueOf(key)}
                  isRevealing={isRevealing(key)}
                  isTesting={isBusy(`test ${key}`)}
                  isSaving={isBusy(`save ${key}`)}
                  typed={draft?.key === key ? draft.text : undefined}
                  onReveal={() => reveal(key)}
                  onEdit={() => setDraft({ key, opening: {}, text: '' })}
                  onType={(text) => setDraft((open) => open && { ...open, text })}
                  onTest={() => void test(secret)}
                  onClear={() => askToClear(secret)}
                  onCancel={() => setDraft(null)}
                  onSave={() => draft && void save(draft)}
                />
              );
            })}
            {shown.length === 0 && (
              <EmptyState icon="inbox" title="Aucune clé dans cette catégorie." />
            )}
            <View style={styles.footer}>
              <Icon name="lock" size={12} color={Colors.textMuted} />
              <Text style={[texts.fine, layout.fill]}>
                {!isUnencrypted &&
                  'Toutes les clés sont chiffrées en AES-256-GCM en base de données. '}
                Chaque consultation et modification est journalisée.
              </Text>
            </View>
          </ScrollPage>
        </>
      )}
      <SecretsLog entries={log} onClose={() => setLog(null)} />
    </Page>
  );
}

const styles = themedStyles(() => ({
  cards: { gap: 12, paddingTop: Spacing.md },
  notice: { marginHorizontal: Spacing.md, marginTop: Spacing.sm },
  tabs: { marginTop: Spacing.sm },
  categories: { paddingHorizontal: Spacing.md },
  footer: { flexDirection: 'row', gap: 6, paddingHorizontal: Spacing.sm },
}));
