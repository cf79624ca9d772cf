import { Text } from 'react-native';

import type { ApiResponse } from '../../../api/client/api';
import { devices, type AuthSession } from '../../../api/devices';
import { Button } from '../../../components/buttons/Button';
import { listOfRecord } from '../../../components/lists/listOfRecord';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { ListPage } from '../../../components/pages/ListPage';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { ask } from '../../../feedback/ask';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { texts } from '../../../theme/texts';
import { Spacing } from '../../../theme/tokens';
import { DeviceCard } from './DeviceCard';

const OTHERS = 'others';

/** Members who fear an intruder look here: nothing stored on the phone, only what the service says. */
export function SessionsScreen() {
  const leave = useLeavePage('Profile');
  const { send, isBusy } = useSend();
  const record = useRecord(['devices'], devices.list, { shows: ['devices'], onlyNew: true });
  const { data = [], answer, failure } = record;

  const signOut = (key: string, request: () => Promise<ApiResponse>, done: string) =>
    send(request, { key, done, failure: { cut: 'Erreur réseau.', fault: 'Erreur réseau.' } });

  const askToSignOut = ({ id, device_label: label }: AuthSession) =>
    ask(
      'Révoquer cette session ?',
      `La session ${label ? `« ${label} » ` : ''}sera immédiatement déconnectée. Elle devra se reconnecter.`,
      {
        yes: 'Révoquer',
        onYes: () => signOut(String(id), () => devices.signOut(id), 'Session révoquée.'),
        isDestructive: true,
      },
    );
  const askToSignOutOthers = () =>
    ask(
      'Révoquer toutes les autres sessions ?',
      'Toutes les sessions sauf celle-ci seront immédiatement déconnectées.',
      {
        yes: 'Tout révoquer',
        onYes: () => signOut(OTHERS, devices.signOutOthers, 'Autres sessions révoquées.'),
        isDestructive: true,
      },
    );

  return (
    <ListPage
      right={false}
      onBack={leave}
      list={listOfRecord({ ...record, data: answer }, data)}
      renderItem={({ item }) => (
        <DeviceCard
          session={item}
          isSigningOut={isBusy(String(item.id))}
          isBlocked={isBusy()}
          onSignOut={() => askToSignOut(item)}
        />
      )}
      header={
        <Text style={texts.muted}>
          Ces appareils sont connectés à votre compte Tezi Varandel. Révoquez ceux que vous ne
          reconnaissez pas.
        </Text>
      }
      empty={{
        icon: 'shield',
        title: 'Aucune autre session active',
        subtitle:
          'Vous êtes connecté uniquement sur cet appareil. Si vous vous connectez ailleurs (autre téléphone, navigateur…), la session apparaîtra ici et vous pourrez la révoquer à tout moment.',
      }}
      end={
        data.length > 1 ? (
          <Button
            look="dangerOutline"
            icon="shield-off"
            label="Révoquer toutes les autres sessions"
            accessibilityHint="Déconnecte tous les autres appareils immédiatement."
            loading={isBusy(OTHERS)}
            onPress={askToSignOutOthers}
          />
        ) : null
      }
    >
      {answer && <InfoBanner variant="danger" message={failure} style={{ margin: Spacing.md }} />}
    </ListPage>
  );
}
