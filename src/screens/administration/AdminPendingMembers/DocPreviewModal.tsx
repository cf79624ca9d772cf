import { useState } from 'react';
import { Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { Touch } from '../../../components/buttons/Touch';
import { ZoomablePicture } from '../../../components/chat/ZoomablePicture';
import { Icon } from '../../../components/icons/Icon';
import { Layer } from '../../../components/sheets/Layer';
import { ShortText } from '../../../components/texts/ShortText';
import { Spinner } from '../../../platform/views/Spinner';
import { OnDark } from '../../../theme/onDark';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing } from '../../../theme/tokens';

interface Props {
  visible: boolean;
  uri?: string;
  title?: string;
  onClose: () => void;
}

/**
 * A full-screen document. Always drawn as a picture, never as a web page: applicants choose its address,
 * and a page could run scripts.
 */
export const DocPreviewModal = ({ visible, uri, title, onClose }: Props) => (
  <Layer visible={visible} onClose={onClose} animation="slide" opaque label={title}>
    <Preview uri={uri} title={title} onClose={onClose} />
  </Layer>
);

function Preview({ uri, title, onClose }: Omit<Props, 'visible'>) {
  const [resets, setResets] = useState(0);
  return (
    <SafeAreaView style={styles.page}>
      <View style={styles.bar}>
        <Touch label="Fermer l'apercu du document" onPress={onClose} style={styles.button}>
          <Icon name="arrow-left" size={20} color={OnDark.text} />
          <Text style={[texts.medium, styles.white]}>Retour</Text>
        </Touch>
        <ShortText lines={1} style={[texts.strong, styles.white, styles.title]}>
          {title || 'Apercu du document'}
        </ShortText>
        <View style={styles.balance} />
      </View>
      <View style={styles.room}>
        {uri ? (
          <Document key={resets} address={uri} label={title || 'Apercu du document'} />
        ) : (
          <Nothing text="Aucun document a afficher" />
        )}
      </View>
      <View style={styles.bar}>
        <Text style={[texts.fine, styles.grey, layout.fill]}>
          Pincez pour zoomer — Deplacez pour explorer le document
        </Text>
        <Touch
          label="Reinitialiser le zoom"
          onPress={() => setResets(resets + 1)}
          style={[styles.button, styles.reset]}
        >
          <Icon name="maximize-2" size={14} color={OnDark.gold} />
          <Text style={[texts.medium, styles.gold]}>Zoom 100%</Text>
        </Touch>
      </View>
    </SafeAreaView>
  );
}

function Document({ address, label }: { address: string; label: string }) {
  const [outcome, setOutcome] = useState<'shown' | 'failed' | null>(null);
  if (outcome === 'failed') return <Nothing text="Document indisponible" />;
  return (
    <>
      {outcome === null && <Spinner size="large" color={OnDark.gold} style={layout.cover} />}
      <ZoomablePicture
        address={address}
        label={label}
        onLoad={() => setOutcome('shown')}
        onError={() => setOutcome('failed')}
        style={styles.picture}
      />
    </>
  );
}

const Nothing = ({ text }: { text: string }) => (
  <View style={[layout.cover, styles.nothing]}>
    <Icon name="file-text" size={48} color={OnDark.muted} />
    <Text style={[texts.muted, styles.grey]}>{text}</Text>
  </View>
);

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: '#1a1a1a' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: 12 },
  button: { flexDirection: 'row', alignItems: 'center', gap: 6, minWidth: 80, minHeight: 44 },
  balance: { width: 80 },
  white: { color: OnDark.text },
  grey: { color: OnDark.muted },
  gold: { color: OnDark.gold },
  title: { flex: 1, textAlign: 'center' },
  room: {
    flex: 1,
    overflow: 'hidden',
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: 'rgba(255,255,255,0.15)',
    backgroundColor: '#000000',
  },
  picture: { top: 0, bottom: 0 },
  nothing: { alignItems: 'center', justifyContent: 'center', gap: 12 },
  reset: {
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: OnDark.gold,
    borderRadius: Radius.sm,
  },
}));
