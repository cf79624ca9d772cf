import { Text, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

import type { QrPayload } from '../../../api/qr';
import { GoldNote } from '../../../components/notices/GoldNote';
import { SharingButtons } from '../../../components/buttons/SharingButtons';
import { a11yImg } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { BatchFacts } from './BatchFacts';
import { CodeText } from './CodeText';
import { ReceiverContactCard } from './ReceiverContactCard';
import type { GenerateMode } from './qrModes';

interface Props {
  code: QrPayload;
  mode: GenerateMode;
}

export function ShownCode({ code, mode }: Props) {
  const { token, expiresAt, bookTitle, instruction } = code;
  return (
    <>
      {bookTitle || instruction ? (
        <View style={styles.texts}>
          {bookTitle ? <Text style={styles.title}>{bookTitle}</Text> : null}
          {instruction ? <Text style={styles.instruction}>{instruction}</Text> : null}
        </View>
      ) : null}
      <View {...a11yImg('QR code')} style={styles.frame}>
        <QRCode
          value={token}
          size={220}
          color={Colors.text}
          // Too long to be drawn, a code can still be copied.
          onError={() => undefined}
        />
      </View>
      <CodeText token={token} expiresAt={expiresAt} />
      {mode.instruction && <GoldNote text={mode.instruction} style={styles.note} />}
      {mode.parcel && (
        <SharingButtons
          message={`Tezi Varandel — Code de confirmation :\n\n${token}\n\nSaisissez ce code dans l'application pour confirmer.`}
          title="Code de confirmation Tezi Varandel"
          sms={`Tezi Varandel — Token de transfert : ${token}`}
          failure="Partage impossible — copiez le token ci-dessous."
        />
      )}
      {!!code.fromDepot && <BatchFacts {...code} />}
      {code.receiverContact && (
        <ReceiverContactCard
          contact={code.receiverContact}
          receiverName={code.receiverName}
          receiverUserUuid={code.receiverUserUuid}
        />
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  texts: { gap: 4 },
  title: {
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 19,
    lineHeight: 25,
    textAlign: 'center',
  },
  instruction: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  // Readers need an empty margin, four of the code's own squares wide.
  frame: { padding: 32, borderRadius: Radius.lg, backgroundColor: '#FFFFFF' },
  note: { alignSelf: 'stretch', marginHorizontal: 0, marginVertical: 0 },
}));
