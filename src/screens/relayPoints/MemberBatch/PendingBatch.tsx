import { ScrollView, Text } from 'react-native';

import { apiErrorMessage } from '../../../api/client/errors';
import { cancelMemberBatch, type MemberBatchDetail } from '../../../api/transfers';
import { Button } from '../../../components/buttons/Button';
import { SharingButtons } from '../../../components/buttons/SharingButtons';
import { CodeCard } from '../../../components/codes/CodeCard';
import { CopyCode } from '../../../components/codes/CopyCode';
import { QrImage } from '../../../components/codes/QrImage';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Page } from '../../../components/pages/Page';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { ask } from '../../../feedback/ask';
import { useSend } from '../../../hooks/useSend';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { frenchSpacing } from '../../../utils/frenchSpacing';

interface Props {
  batch: MemberBatchDetail;
  onCancelled: () => void;
  onDone: () => void;
}

export function PendingBatch({ batch, onCancelled, onDone }: Props) {
  const { send, isBusy } = useSend();

  const cancel = async () => {
    const answer = await send(() => cancelMemberBatch(batch.uuid), {
      done: 'Lot annulé. Les exemplaires sont de nouveau disponibles.',
      refusal: "Erreur lors de l'annulation.",
      failure: apiErrorMessage,
    });
    if (answer) onCancelled();
  };
  const askToCancel = () =>
    ask(
      'Annuler le lot ?',
      'Cette action est irréversible. Les exemplaires redeviendront disponibles.',
      { no: 'Non', yes: 'Oui, annuler', onYes: cancel, isDestructive: true, icon: 'x-circle' },
    );

  return (
    <Page title={null} edges={['top', 'bottom']}>
      <ScreenHeader title="Lot en attente de validation" showBell={false} />
      <ScrollView contentContainerStyle={styles.content}>
        <Card style={styles.state}>
          <Icon name="clock" size={48} color={Colors.orange} />
          <Text style={[texts.heading, texts.centred]}>
            {`${counted(batch.itemCount, 'livre')} à transférer`}
          </Text>
          {batch.toMemberName ? (
            <Text
              style={[texts.muted, texts.centred]}
            >{`Destinataire : ${batch.toMemberName}`}</Text>
          ) : null}
        </Card>
        {batch.qrToken ? (
          <BatchCode {...batch} token={batch.qrToken} />
        ) : (
          <Text style={[texts.muted, texts.centred]}>Erreur lors de la génération du QR.</Text>
        )}
        <Text style={[texts.small, texts.centred, texts.italic]}>
          Les exemplaires sont marqués « indisponibles » au catalogue jusqu&apos;à ce que le
          destinataire scanne le QR code. Si le transfert est annulé, les exemplaires redeviendront
          disponibles automatiquement.
        </Text>
        <Button
          look="dangerOutline"
          icon="x-circle"
          label="Annuler le lot"
          loading={isBusy()}
          onPress={askToCancel}
          style={styles.wide}
        />
        <Button look="outline" label="Terminer" onPress={onDone} style={styles.wide} />
      </ScrollView>
    </Page>
  );
}

function BatchCode({ itemCount, token, qrExpiresAt }: MemberBatchDetail & { token: string }) {
  return (
    <>
      <Text style={[texts.muted, texts.centred]}>
        {frenchSpacing(
          "Présentez ce QR code au destinataire. Il devra le scanner dans l'app (FAB → « Scanner QR de remise » ou Mes livres → « Valider ») pour valider la réception physique des livres.",
        )}
      </Text>
      <QrImage code={token} />
      <CodeCard label="Token de remise" code={token} expiresAt={qrExpiresAt} look="dark" />
      <CopyCode
        code={token}
        label="Copier le token"
        accessibilityLabel="Copier le token de remise"
        toast="Token copié dans le presse-papier."
      />
      <SharingButtons
        message={`Tezi Varandel — Transfert en lot (${itemCount} livre(s))\n\nToken de remise : ${token}\n\nScannez ce token dans l'app pour valider la réception.`}
        title="Tezi Varandel — Transfert en lot"
        sms={`Tezi Varandel — Token de remise en lot : ${token}`}
        failure="Partage impossible — copiez le token manuellement."
        accessibilityLabels={['Partager via WhatsApp', 'Partager par SMS']}
        isFilled
      />
    </>
  );
}

const styles = themedStyles(() => ({
  content: { alignItems: 'center', gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  state: { alignSelf: 'stretch', alignItems: 'center', gap: Spacing.xs },
  wide: { alignSelf: 'stretch' },
}));
