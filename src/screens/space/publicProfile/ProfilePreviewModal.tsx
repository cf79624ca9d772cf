import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import type { BadgeSummary } from '../../../api/badges';
import { mediaAddress } from '../../../api/client/mediaAddress';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { DialogHeader } from '../../../components/sheets/DialogHeader';
import { IconLine } from '../../../components/texts/IconLine';
import { WholeWords } from '../../../components/texts/WholeWords';
import { a11yHidden, a11yText } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { Picture } from '../../../platform/views/Picture';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { publicNameOf } from '../Profile/displayNames';
import { initialsOf } from '../Profile/initials';
import { PreviewDetails, PrivateNotice } from './PreviewDetails';
import { Experience, RarestBadges } from './PreviewRewards';

interface Props extends ContentProps {
  visible: boolean;
  onClose: () => void;
}

export const ProfilePreviewModal = ({ visible, onClose, ...content }: Props) => (
  <CenteredDialog
    visible={visible}
    onClose={onClose}
    label="Aperçu de mon profil public"
    style={styles.dialog}
  >
    <DialogHeader
      icon="eye"
      title="Aperçu de mon profil public"
      closeLabel="Fermer l'aperçu du profil public"
      onClose={onClose}
    />
    <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
      <Text style={texts.small}>
        Voici comment votre profil apparaît aux autres utilisateurs de Tezi Varandel, selon vos
        réglages de confidentialité.
      </Text>
      <PublicProfile {...content} />
    </ScrollView>
    <View style={styles.footer}>
      <OutlineButton
        label="Fermer"
        accessibilityLabel="Fermer l'aperçu du profil public"
        onPress={onClose}
      />
    </View>
  </CenteredDialog>
);

interface ContentProps {
  user: User | null;
  badges?: BadgeSummary;
}

function PublicProfile({ user, badges }: ContentProps) {
  const isPrivate = user?.privacy_profile_visibility === 'private';
  const experience = badges?.total_xp ?? user?.total_xp ?? 0;
  const counters: [label: string, count: number][] = [
    ['Livres', user?.books_count ?? 0],
    ['Emprunts', user?.total_borrows ?? 0],
    ['Avis', user?.review_count ?? 0],
    ['Badges', badges?.count_unlocked ?? user?.badges_count ?? 0],
  ];
  return (
    <>
      <BannerAndPhoto user={user} />
      <View style={styles.identity}>
        <Text style={[texts.title, texts.centred]}>{publicNameOf(user) || '—'}</Text>
        <IconLine icon="map-pin" text={user?.city} style={styles.city} />
        {user?.status === 'active' && (
          <StatusBadge label="Compte actif" icon="check" variant="success" style={styles.active} />
        )}
      </View>
      <View style={styles.counters}>
        {counters.map(([label, count], index) => (
          <View
            key={label}
            {...a11yText(`${count} ${label}`)}
            style={[styles.counter, index > 0 && styles.ruled]}
          >
            <OneLineText style={texts.title}>{count}</OneLineText>
            <WholeWords style={[texts.label, styles.counterLabel]}>{label}</WholeWords>
          </View>
        ))}
      </View>
      <Experience total={experience} />
      <RarestBadges badges={badges?.unlocked} />
      {isPrivate ? <PrivateNotice /> : <PreviewDetails user={user} />}
    </>
  );
}

function BannerAndPhoto({ user }: { user: User | null }) {
  const cover = mediaAddress(user?.cover_url);
  const photo = mediaAddress(user?.avatar_url);
  const [failed, setFailed] = useState<string | null>(null);
  return (
    <View {...a11yHidden} style={styles.faces}>
      <View style={styles.cover}>{cover && <Picture source={cover} />}</View>
      {photo && failed !== photo ? (
        <View style={styles.photo}>
          <Picture source={photo} onError={() => setFailed(photo)} />
        </View>
      ) : (
        <View style={[styles.photo, styles.noPhoto]}>
          <Text allowFontScaling={false} style={styles.initials}>
            {initialsOf(publicNameOf(user))}
          </Text>
        </View>
      )}
    </View>
  );
}

const PHOTO = 64;

const styles = themedStyles(() => ({
  dialog: { maxWidth: 440, maxHeight: '88%' },
  scroll: { flexShrink: 1, maxHeight: 460 },
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: 0 },
  footer: { padding: Spacing.md, borderTopWidth: 1, borderTopColor: Colors.borderFaint },

  faces: { alignItems: 'center' },
  cover: {
    alignSelf: 'stretch',
    height: 90,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  photo: {
    alignItems: 'center',
    justifyContent: 'center',
    width: PHOTO,
    height: PHOTO,
    marginTop: -PHOTO / 2,
    overflow: 'hidden',
    borderWidth: 3,
    borderColor: Colors.bgCard,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCardDeep,
  },
  noPhoto: { borderWidth: 2, borderColor: Colors.gold },
  initials: { color: Colors.gold, fontFamily: Typography.serif, fontSize: 22 },

  identity: { alignItems: 'center', gap: 6 },
  city: { maxWidth: '100%' },
  active: { alignSelf: 'center' },
  counters: { flexDirection: 'row' },
  counter: { flex: 1, alignItems: 'center', paddingHorizontal: 2 },
  ruled: { borderLeftWidth: 1, borderLeftColor: Colors.borderFaint },
  counterLabel: { fontSize: 10, letterSpacing: 0.4 },
}));
