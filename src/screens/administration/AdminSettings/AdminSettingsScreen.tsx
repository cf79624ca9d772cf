import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Text, View } from 'react-native';

import type { AdminSetting } from '../../../api/configuration';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { RecordNotice } from '../../../components/pages/RecordNotice';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ask } from '../../../feedback/ask';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { useAuth } from '../../../session/AuthProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { usePauseStatus } from '../shared/usePauseStatus';
import { MissingSettingRow, SettingRow } from './SettingRow';
import { useSettings } from './useSettings';

const SETTINGS_GROUPS = [
  {
    title: 'Emprunts',
    keys: ['borrow_limit', 'borrow_duration_default', 'borrow_duration_min', 'borrow_duration_max'],
  },
  { title: 'Prolongations', keys: ['max_extensions_borrower', 'max_extensions_admin'] },
  {
    title: 'Relais & Réservations',
    keys: ['relay_grace_days', 'reservation_confirm_hours', 'reminder_days_before'],
  },
  { title: 'QR Codes', keys: ['qr_handover_hours', 'qr_return_hours', 'qr_relay_hours'] },
  {
    title: 'Transferts en lot',
    keys: [
      'transfer_delay_urbain',
      'transfer_delay_regional',
      'transfer_delay_interregional',
      'transfer_delay_national',
    ],
  },
];

/** The route lets all administrators in, but only super-administrators may change the settings. */
export function AdminSettingsScreen() {
  const { user } = useAuth();
  const navigation = useNavigation();
  const isAdmitted = user?.role === 'super_admin';
  useEffect(() => {
    if (!isAdmitted) navigation.reset({ index: 0, routes: [{ name: 'MainTabs' }] });
  }, [navigation, isAdmitted]);
  return isAdmitted ? <SettingsList /> : null;
}

function SettingsList() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const settings = useSettings();
  const pause = usePauseStatus();

  const askToReset = ({ key_name: key, label }: AdminSetting) =>
    ask(t('admin.common.confirm'), `"${label}" sera remis à sa valeur par défaut.`, {
      no: t('admin.common.cancel'),
      yes: t('admin.common.confirm'),
      onYes: () => settings.reset(key),
      isDestructive: true,
    });

  const rowOf = (key: string) => {
    const setting = settings.settingOf(key);
    const shared = {
      typed: settings.typedFor(key),
      isBusy: settings.isBusy(key),
      onType: (text: string) => settings.type(key, text),
    };
    return setting ? (
      <SettingRow
        key={key}
        setting={setting}
        {...shared}
        onSave={() => settings.save(key)}
        onReset={() => askToReset(setting)}
      />
    ) : (
      <MissingSettingRow
        key={key}
        name={key}
        {...shared}
        onCreate={() => settings.save(key, 'Paramètre créé.')}
      />
    );
  };

  const { paused, updatedByName } = pause.data ?? {};
  return (
    <ScrollPage
      right={false}
      onBack={() => backToDashboard(navigation)}
      backLabel="Retour au dashboard"
      records={[settings.record, pause]}
      contentContainerStyle={styles.content}
    >
      <InfoBanner message="Les modifications prennent effet immédiatement sur toutes les nouvelles actions. Les emprunts en cours conservent leurs dates calculées à la création." />
      <SectionTitle look="capitals">{"Emprunts — Interrupteur d'urgence"}</SectionTitle>
      <Touch
        label="Ouvrir le panneau des feature flags"
        onPress={() => navigation.navigate('FeatureFlags')}
        style={styles.pause}
      >
        <View style={styles.pauseTexts}>
          <Text style={texts.strong}>Emprunts en pause</Text>
          <Text style={texts.small}>
            La gestion de la pause des emprunts a été regroupée avec les autres feature flags dans
            un panneau dédié. Touchez ici pour l&apos;ouvrir.
          </Text>
          <Text style={[texts.small, texts.italic, paused && { color: Colors.warning }]}>
            {!pause.data
              ? ''
              : paused
                ? `● Emprunts actuellement suspendus${updatedByName ? ` par ${updatedByName}` : ''}.`
                : 'Emprunts actifs — les membres peuvent emprunter normalement.'}
          </Text>
        </View>
        <Icon name="chevron-right" size={18} color={Colors.textMuted} />
      </Touch>
      {settings.record.data ? (
        SETTINGS_GROUPS.map(({ title, keys }) => (
          <View key={title} style={styles.group}>
            <SectionTitle look="capitals">{title}</SectionTitle>
            {keys.map(rowOf)}
          </View>
        ))
      ) : (
        <RecordNotice record={settings.record} />
      )}
    </ScrollPage>
  );
}

const styles = themedStyles(() => ({
  content: { gap: 12 },
  group: { gap: 10, marginTop: Spacing.sm },
  pause: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  pauseTexts: { flex: 1, gap: Spacing.xs },
}));
