import type { ImageManipulator } from 'expo-image-manipulator';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useBusyKey } from '../../hooks/useBusy';
import { useLastKnown } from '../../hooks/useLastKnown';
import { useSheetState } from '../../hooks/useSheetEntries';
import { a11yHdr } from '../../platform/a11y';
import type { IconName } from '../../theme/iconName';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, PHONE_WIDTH, Radius, Spacing } from '../../theme/tokens';
import { GoldButton } from '../buttons/GoldButton';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { Layer } from '../sheets/Layer';
import { CropArea } from './CropArea';
import { cutOf, startCropping, type Size } from './cropping';

export interface LocalPicture extends Size {
  uri: string;
}

interface Props {
  picture: LocalPicture | null;
  /** Width to height. Without it, the member chooses. */
  ratio?: number;
  onDone: (picture: LocalPicture) => void;
  onCancel: () => void;
}

const COVER_WIDTH = 600;

type Edits = ReturnType<typeof ImageManipulator.manipulate>;

async function edited(uri: string, compress: number, edit: (edits: Edits) => void) {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const edits = ImageManipulator.manipulate(uri);
  edit(edits);
  const image = await edits.renderAsync();
  const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress });
  // Two full-size pictures are a lot of memory for a modest phone: released at once.
  edits.release();
  image.release();
  return saved;
}

export function FreeCropModal({ picture, ratio, onDone, onCancel }: Props) {
  // The picture still shows while the layer fades out.
  const shown = useLastKnown(picture ?? undefined);
  const [busy, run] = useBusyKey();
  return (
    <Layer
      visible={!!picture}
      animation="fade"
      label="Recadrer la photo"
      locked={busy !== null}
      onClose={onCancel}
    >
      {shown && (
        <CropPage
          start={shown}
          ratio={ratio}
          busy={busy}
          run={run}
          onDone={onDone}
          onCancel={onCancel}
        />
      )}
    </Layer>
  );
}

interface CropPageProps extends Omit<Props, 'picture'> {
  start: LocalPicture;
  busy: string | null;
  run: (task: string, work: () => Promise<unknown>) => unknown;
}

function CropPage({ start, ratio, busy, run, onDone, onCancel }: CropPageProps) {
  const { top, bottom } = useSafeAreaInsets();
  const [uri, setUri] = useSheetState('picture', () => start.uri);
  const [cropping, setCropping] = useSheetState('cropping', () =>
    startCropping(start, null, ratio),
  );
  const { picture, area, zoom, frame } = cropping;
  const isBusy = busy !== null;

  const turn = () =>
    run('Rotation…', async () => {
      const turned = await edited(uri, 0.95, (edits) => edits.rotate(90)).catch(() => null);
      if (!turned) return;
      setUri(turned.uri);
      const { width, height } = turned;
      setCropping(
        startCropping(
          { width: width ?? picture.height, height: height ?? picture.width },
          area,
          ratio,
        ),
      );
    });

  const cut = () =>
    run('Application…', async () => {
      const box = cutOf(cropping);
      if (!box) return;
      const { x: originX, y: originY, width, height } = box;
      const result = await edited(uri, 0.82, (edits) => {
        edits.crop({ originX, originY, width, height });
        if (width > COVER_WIDTH) edits.resize({ width: COVER_WIDTH });
      }).catch(() => null);
      // When cutting fails, the whole picture becomes the cover.
      onDone(result ?? { uri, ...picture });
    });

  return (
    <View style={[styles.window, { paddingTop: top, paddingBottom: bottom + Spacing.sm }]}>
      <View style={styles.page}>
        <View style={styles.header}>
          <View style={styles.mark}>
            <Icon name="image" size={20} color={Colors.textInverse} />
          </View>
          <View style={layout.fill}>
            <View style={layout.row}>
              <Text {...a11yHdr()} maxFontSizeMultiplier={1.4} style={[texts.title, styles.ink]}>
                Recadrer la photo
              </Text>
              {zoom > 1.04 && <Text style={styles.zoom}>{`×${zoom.toFixed(1)}`}</Text>}
            </View>
            <Text maxFontSizeMultiplier={1.4} style={[texts.fine, styles.faint]}>
              {ratio
                ? 'Coins : taille · cadre : déplacer · 2 doigts : zoom'
                : 'Coins : 2 axes · bords : largeur/hauteur seule · cadre : déplacer · 2 doigts : zoom'}
            </Text>
          </View>
          <PlainButton icon="x" spoken="Fermer le recadrage" disabled={isBusy} onPress={onCancel} />
        </View>
        <CropArea uri={uri} cropping={cropping} onChange={setCropping} busyLabel={busy} />
        <View style={styles.actions}>
          <PlainButton
            icon="rotate-ccw"
            label="Pivoter"
            spoken="Pivoter l'image de 90 degrés"
            disabled={isBusy}
            onPress={() => void turn()}
          />
          <PlainButton
            icon="refresh-cw"
            label="Réinitialiser"
            spoken="Réinitialiser le cadre"
            disabled={isBusy}
            onPress={() => setCropping(startCropping(picture, area, ratio))}
          />
          <View style={layout.fill} />
          <PlainButton
            label="Annuler"
            spoken="Annuler et fermer"
            disabled={isBusy}
            onPress={onCancel}
          />
        </View>
        <GoldButton
          label="Utiliser"
          loading={busy === 'Application…'}
          disabled={isBusy || !frame}
          onPress={cut}
          style={styles.use}
        />
      </View>
    </View>
  );
}

interface PlainButtonProps {
  icon?: IconName;
  label?: string;
  spoken: string;
  disabled: boolean;
  onPress: () => void;
}

const PlainButton = ({ icon, label, spoken, disabled, onPress }: PlainButtonProps) => (
  <Touch
    label={spoken}
    disabled={disabled}
    onPress={onPress}
    style={[layout.tap, styles.button, disabled && styles.dimmed]}
  >
    {icon && <Icon name={icon} size={label ? 16 : 22} color={INK} />}
    {label && (
      <Text maxFontSizeMultiplier={1.4} style={[texts.medium, styles.ink]}>
        {label}
      </Text>
    )}
  </Touch>
);

/** The page is dark in every palette, since pictures are judged best on a dark ground. */
const INK = '#FFFFFF';

const styles = themedStyles(() => ({
  window: { flex: 1, backgroundColor: 'rgba(10,10,14,0.97)' },
  page: { flex: 1, alignSelf: 'center', width: '100%', maxWidth: PHONE_WIDTH },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingLeft: Spacing.md,
    paddingVertical: Spacing.sm,
  },
  mark: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.sm,
    backgroundColor: Colors.gold,
  },
  ink: { color: INK },
  faint: { color: 'rgba(255,255,255,0.7)' },
  zoom: {
    ...texts.fine,
    paddingHorizontal: Spacing.sm,
    paddingVertical: 2,
    overflow: 'hidden',
    borderRadius: Radius.full,
    backgroundColor: 'rgba(255,255,255,0.16)',
    color: INK,
  },
  actions: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: Spacing.sm },
  button: { flexDirection: 'row', gap: 6, paddingHorizontal: Spacing.sm },
  dimmed: { opacity: 0.5 },
  use: { marginHorizontal: Spacing.md, borderColor: 'rgba(255,255,255,0.35)' },
}));
