import { Text, View } from 'react-native';

import type { QrPayload } from '../../../api/handovers';
import { SharingButtons } from '../../../components/buttons/SharingButtons';
import { CodeCard } from '../../../components/codes/CodeCard';
import { CopyCode } from '../../../components/codes/CopyCode';
import { QrImage } from '../../../components/codes/QrImage';
import { Card } from '../../../components/lists/Card';
import { GoldNote } from '../../../components/notices/GoldNote';
import { IconLine } from '../../../components/texts/IconLine';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import type { GenerateMode } from './qrModes';
import { ReceiverContactCard } from './ReceiverContactCard';

interface Props {
  code: QrPayload;
  mode: GenerateMode;
  borrowUuid?: string;
}

export function ShownCode({ code, mode, borrowUuid }: Props) {
  const { token, bookTitle, instruction } = code;
  return (
    <>
      {bookTitle || instruction ? (
        <View style={styles.texts}>
          {bookTitle ? <Text style={[texts.title, texts.centred]}>{bookTitle}</Text> : null}
          {instruction ? <Text style={[texts.muted, texts.centred]}>{instruction}</Text> : null}
        </View>
      ) : null}
      <QrImage code={token} />
      <CodeText {...code} />
      {mode.instruction && <GoldNote text={mode.instruction} style={styles.note} />}
      {mode.parcel && (
        <SharingButtons
          message={`Tezi Varandel — Code de confirmation :\n\n${token}\n\nSaisissez ce code dans l'application pour confirmer.`}
          title="Code de confirmation Tezi Varandel"
          sms={`Tezi Varandel — Token de transfert : ${token}`}
          failure="Partage impossible — copiez le token ci-dessous."
        />
      )}
      {!!code.fromDepot && <Batch {...code} />}
      {code.receiverContact && (
        <ReceiverContactCard
          contact={code.receiverContact}
          borrowUuid={borrowUuid}
          receiverName={code.receiverName}
          receiverUserUuid={code.receiverUserUuid}
        />
      )}
    </>
  );
}

const CodeText = ({ token, expiresAt }: QrPayload) => (
  <View style={styles.code}>
    <CodeCard label="Code de confirmation" code={token} expiresAt={expiresAt} />
    <CopyCode
      code={token}
      label="Copier le code"
      accessibilityLabel="Copier le code de confirmation dans le presse-papier"
    />
  </View>
);

function Batch({ fromDepot, toDepot, itemCount }: QrPayload) {
  const count = itemCount ?? 0;
  return (
    <Card style={styles.batch}>
      <IconLine icon="map-pin" text={fromDepot} />
      <IconLine icon="flag" text={toDepot} />
      <IconLine icon="package" text={counted(count, 'livre')} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  texts: { gap: 4 },
  note: { alignSelf: 'stretch', marginHorizontal: 0, marginVertical: 0 },
  code: { alignSelf: 'stretch', gap: 12 },
  batch: { alignSelf: 'stretch', gap: Spacing.sm },
}));
