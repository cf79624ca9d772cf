import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';
import { Text, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

import type { QrPayload } from '../../../api/qr';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { SharingButtons } from '../../../components/buttons/SharingButtons';
import { Card } from '../../../components/lists/Card';
import { GoldNote } from '../../../components/notices/GoldNote';
import { IconLine } from '../../../components/texts/IconLine';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yImg } from '../../../utils/a11y';
import { haptic } from '../../../utils/haptic';
import { shortMoment } from '../shared/loanTexts';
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
          {bookTitle ? <Text style={[texts.title, styles.centred]}>{bookTitle}</Text> : null}
          {instruction ? <Text style={[texts.muted, styles.centred]}>{instruction}</Text> : null}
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

/** The code as a text, for whoever cannot scan it. */
function CodeText({ token, expiresAt }: QrPayload) {
  const [isCopied, setCopied] = useState(false);
  const end = shortMoment(expiresAt);

  const copy = async () => {
    await setStringAsync(token);
    setCopied(true);
    void haptic('success');
  };
  return (
    <View style={styles.code}>
      <Card style={styles.codeCard}>
        <Text style={texts.small}>Code de confirmation</Text>
        <Text selectable style={[texts.code, styles.centred]}>
          {token}
        </Text>
        {end ? <Text style={texts.small}>{`Valide jusqu'au ${end}`}</Text> : null}
      </Card>
      <OutlineButton
        icon={isCopied ? 'check' : 'copy'}
        label="Copier le code"
        accessibilityLabel="Copier le code de confirmation dans le presse-papier"
        onPress={copy}
      />
    </View>
  );
}

/** Books that go together from one relay point to another. */
function Batch({ fromDepot, toDepot, itemCount }: QrPayload) {
  const count = itemCount ?? 0;
  return (
    <Card style={styles.batch}>
      <IconLine icon="map-pin" text={fromDepot} />
      <IconLine icon="flag" text={toDepot} />
      <IconLine icon="package" text={`${count} livre${count > 1 ? 's' : ''}`} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  texts: { gap: 4 },
  centred: { textAlign: 'center' },
  // Readers need an empty margin, four of the code's own squares wide.
  frame: { padding: 32, borderRadius: Radius.lg, backgroundColor: '#FFFFFF' },
  note: { alignSelf: 'stretch', marginHorizontal: 0, marginVertical: 0 },
  code: { alignSelf: 'stretch', gap: 12 },
  codeCard: { alignItems: 'center', gap: Spacing.xs, marginBottom: 0 },
  batch: { alignSelf: 'stretch', gap: Spacing.sm, marginBottom: 0 },
}));
