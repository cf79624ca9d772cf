import { useNavigation } from '@react-navigation/native';
import { useState, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import { tellChanged } from '../../../api/client/reloads';
import { configuration } from '../../../api/configuration';
import { Icon } from '../../../components/icons/Icon';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useSend } from '../../../hooks/useSend';
import { a11yHdr } from '../../../platform/a11y';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { FLAG_GROUPS } from './flagGroups';
import { PauseCard } from './PauseCard';

export function FeatureFlagsScreen() {
  const navigation = useNavigation();
  const { loading, refresh } = useFeatureFlags();
  const { isOn, isSending, toggle } = useFlagSwitches();
  const [isRefreshing, run] = useBusy();
  const reload = () => {
    tellChanged('rules');
    return refresh();
  };
  return (
    <ScrollPage
      right={false}
      onBack={() => backToDashboard(navigation)}
      backLabel="Retour au dashboard"
      records={[{ isRefreshing, refresh: () => run(reload) }]}
    >
      <InfoBanner message="Activez ou désactivez à distance des fonctionnalités. Désactivées, elles disparaissent pour TOUS les utilisateurs. En cas d'indisponibilité du backend, les fonctionnalités restent activées par défaut (fail-open) — ce panneau ne peut les masquer QUE si le serveur est joignable." />
      <Group
        title="Emprunts"
        icon="refresh-cw"
        description="Une pause vaut pour tous les membres. Les emprunts en cours continuent."
      >
        <PauseCard />
      </Group>
      {FLAG_GROUPS.map(({ id, title, icon, description, flags }) => (
        <Group key={id} title={title} icon={icon} description={description}>
          {flags.map((flag) => (
            <View key={flag.flagKey} style={[styles.card, !isOn(flag.flagKey) && styles.cardOff]}>
              <SwitchRow
                label={flag.label}
                hint={flag.description}
                icon={flag.icon}
                isOn={isOn(flag.flagKey)}
                disabled={isSending(flag.flagKey)}
                accessibilityLabel={`Activer : ${flag.label}`}
                onChange={(next) => void toggle(flag.flagKey, next)}
              />
            </View>
          ))}
        </Group>
      ))}
      <Text style={[texts.fine, texts.centred]}>
        {loading
          ? 'Synchronisation avec le serveur en cours…'
          : 'Les changements prennent effet immédiatement pour tous les utilisateurs connectés.'}
      </Text>
    </ScrollPage>
  );
}

function useFlagSwitches() {
  const { isEnabled, refresh } = useFeatureFlags();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [changes, setChanges] = useState<{ key: string; isOn: boolean }[]>([]);

  const toggle = async (key: string, isOn: boolean) => {
    if (isBusy()) return;
    const change = { key, isOn };
    const forget = () => setChanges((all) => all.filter((other) => other !== change));
    setChanges((all) => [change, ...all]);
    const answer = await send(() => configuration.switchFlag(key, isOn), {
      key,
      refusal: 'Erreur lors de la mise à jour du flag.',
      failure: () => "Erreur réseau — le flag n'a pas été modifié.",
    });
    if (answer) showToast(answer.message || `Flag ${key} ${isOn ? 'activé' : 'désactivé'}.`);
    else forget();
    // After a failure too: when only the answer was lost, the service has made the change.
    await refresh();
    forget();
  };
  const isOn = (key: string) =>
    changes.find((change) => change.key === key)?.isOn ?? isEnabled(key);
  return { isOn, isSending: isBusy, toggle };
}

interface GroupProps {
  title: string;
  icon: IconName;
  description: string;
  children: ReactNode;
}

const Group = ({ title, icon, description, children }: GroupProps) => (
  <View style={layout.stack}>
    <View style={layout.row}>
      <View style={styles.square}>
        <Icon name={icon} size={18} />
      </View>
      <Text {...a11yHdr(2)} style={texts.heading}>
        {title}
      </Text>
    </View>
    <Text style={texts.small}>{description}</Text>
    {children}
  </View>
);

const styles = themedStyles(() => ({
  square: { padding: 7, borderRadius: Radius.sm, backgroundColor: Colors.goldBg },
  card: {
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  cardOff: { borderColor: Colors.borderFaint, opacity: 0.85 },
}));
