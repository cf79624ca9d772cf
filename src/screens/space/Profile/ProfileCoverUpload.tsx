import { StyleSheet, Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { a11yHidden } from '../../../platform/a11y';
import { Picture } from '../../../platform/views/Picture';
import { Spinner } from '../../../platform/views/Spinner';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  coverUrl: string | null;
  uploading?: boolean;
  offline?: boolean;
  onPress: () => void;
}

function labelOf({ coverUrl, uploading, offline }: Props): string {
  if (uploading) return 'Bannière en cours d’envoi';
  if (offline) return 'Bannière — indisponible hors connexion';
  return coverUrl ? 'Modifier la bannière de couverture' : 'Ajouter une bannière de couverture';
}

export function ProfileCoverUpload(props: Props) {
  const { coverUrl, uploading = false, offline = false, onPress } = props;
  const isClosed = uploading || offline;
  return (
    <Touch label={labelOf(props)} disabled={isClosed} onPress={onPress} style={styles.strip}>
      <View {...a11yHidden} style={styles.banner}>
        {coverUrl ? (
          <Picture source={coverUrl} />
        ) : (
          <View style={styles.plain}>
            <View style={styles.light} />
            <Icon name="book-open" size={56} color={Colors.textInverse} style={styles.book} />
          </View>
        )}
        {uploading ? (
          <View style={styles.veil}>
            <Spinner color="#FFFFFF" />
            <Text style={styles.text}>Envoi…</Text>
          </View>
        ) : (
          <View style={[styles.pill, coverUrl ? styles.change : styles.add]}>
            <Icon name="camera" size={13} color="#FFFFFF" />
            <Text style={styles.text}>{coverUrl ? 'Modifier' : 'Ajouter une couverture'}</Text>
          </View>
        )}
      </View>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  // The colour of the card below, seen around the banner's rounded corners.
  strip: { height: 120, backgroundColor: Colors.goldCard },
  banner: {
    flex: 1,
    overflow: 'hidden',
    borderBottomLeftRadius: Radius.lg,
    borderBottomRightRadius: Radius.lg,
    backgroundColor: Colors.bgCardDeep,
  },
  plain: {
    flex: 1,
    justifyContent: 'center',
    paddingLeft: Spacing.lg,
    backgroundColor: Colors.gold,
    opacity: 0.85,
  },
  light: { ...StyleSheet.absoluteFill, backgroundColor: Colors.goldLight, opacity: 0.45 },
  book: { opacity: 0.35 },
  veil: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
  pill: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: Radius.full,
  },
  add: { right: 10, top: 10, backgroundColor: 'rgba(0,0,0,0.35)' },
  change: { right: 10, bottom: 10, backgroundColor: 'rgba(0,0,0,0.55)' },
  text: { color: '#FFFFFF', fontFamily: Typography.sansMedium, fontSize: 12 },
}));
