import { useState, type ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { isSet, type User } from '../../../api/auth';
import type { BadgeCatalogEntry, BadgeSummary } from '../../../api/badges';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { IconLine } from '../../../components/texts/IconLine';
import { WholeWords } from '../../../components/texts/WholeWords';
import { OneLineText } from '../../../platform/OneLineText';
import { Picture } from '../../../platform/Picture';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yHdr, a11yHidden, a11yProgress, a11yText } from '../../../utils/a11y';
import { parseGenres } from '../../../utils/genres';
import { mediaAddress } from '../../../utils/mediaAddress';
import { DialogHeader } from './DialogHeader';
import { initialsOf } from './initials';
import { levelOf } from './levelOf';

interface Props extends ContentProps {
  visible: boolean;
  onClose: () => void;
}

/** The member's own profile as others see it. */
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
  const experience = badges?.total_xp ?? user?.total_xp ?? 0;
  const counters: [label: string, count: number][] = [
    ['Livres', user?.books_count ?? 0],
    ['Emprunts', user?.total_borrows ?? 0],
    ['Avis', user?.review_count ?? 0],
    ['Badges', badges?.count_unlocked ?? user?.badges_count ?? 0],
  ];
  return (
    <>
      <Faces user={user} />
      <View style={styles.identity}>
        <Text style={[texts.title, styles.centred]}>{user?.name || '—'}</Text>
        <IconLine icon="map-pin" text={user?.city} style={styles.city} />
        {user?.status === 'active' && (
          <StatusBadge label="Compte actif" icon="check" variant="green" style={styles.active} />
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
      {user?.privacy_profile_visibility === 'private' ? <PrivateNotice /> : <Details user={user} />}
    </>
  );
}

/** The banner, and the photo over its lower edge. */
function Faces({ user }: { user: User | null }) {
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
            {initialsOf(user?.name)}
          </Text>
        </View>
      )}
    </View>
  );
}

function Experience({ total }: { total: number }) {
  const { level, within, needed, percent } = levelOf(total);
  return (
    <View style={styles.box}>
      <View style={styles.between}>
        <View style={styles.level}>
          <Icon name="zap" size={12} color={Colors.textInverse} />
          <Text style={[texts.label, styles.levelText]}>{`Niveau ${level}`}</Text>
        </View>
        <Text style={texts.small}>{`${within} / ${needed} XP`}</Text>
      </View>
      <View {...a11yProgress('Progression du niveau', percent / 100)} style={styles.track}>
        <View style={[styles.filled, { width: `${percent}%` }]} />
      </View>
      <Text style={[texts.fine, styles.total]}>{`${total} XP au total`}</Text>
    </View>
  );
}

const RARITIES: unknown[] = ['legendary', 'epic', 'rare', 'uncommon', 'common'];
const RARITY_COLORS = ['#8B4513', '#001F5B', '#1A4D3A', '#6B7280'];
const SHOWN_BADGES = 5;

const rankOf = ({ rarity }: BadgeCatalogEntry) => {
  const rank = RARITIES.indexOf(rarity);
  return rank < 0 ? RARITIES.length : rank;
};

function RarestBadges({ badges }: { badges?: BadgeCatalogEntry[] }) {
  const shown = [...(badges ?? [])].sort((a, b) => rankOf(a) - rankOf(b)).slice(0, SHOWN_BADGES);
  if (shown.length === 0) return null;
  return (
    <Block icon="trophy" title="Badges débloqués">
      <View style={styles.chips}>
        {shown.map((badge) => (
          <View
            key={badge.badge_key}
            style={[
              styles.badge,
              { backgroundColor: RARITY_COLORS[rankOf(badge)] ?? Colors.textMuted },
            ]}
          >
            <Icon name={badge.icon || 'trophy'} size={14} color={Colors.textInverse} />
            <OneLineText style={[texts.fine, styles.badgeName]}>{badge.name || 'Badge'}</OneLineText>
          </View>
        ))}
      </View>
    </Block>
  );
}

const PrivateNotice = () => (
  <View style={[styles.box, styles.identity]}>
    <Icon name="lock" size={22} color={Colors.textMuted} />
    <Text style={texts.strong}>Profil privé</Text>
    <Text style={[texts.small, styles.centred]}>
      Votre profil est privé. Seuls votre nom et votre avatar sont visibles par les autres
      utilisateurs.
    </Text>
  </View>
);

function Details({ user }: { user: User | null }) {
  const genres = parseGenres(user?.preferred_genres);
  return (
    <>
      {genres.length > 0 && (
        <Block icon="book" title="Genres préférés">
          <View style={styles.chips}>
            {genres.map((genre) => (
              <Text key={genre} style={[texts.small, styles.genre]}>
                {genre}
              </Text>
            ))}
          </View>
        </Block>
      )}
      {user?.bio?.trim() ? (
        <Block icon="align-left" title="Bio">
          <Text style={texts.body}>{user.bio}</Text>
        </Block>
      ) : null}
      <View style={styles.contacts}>
        <Contact icon="mail" label="Email" value={user?.email} isShown={isSet(user?.privacy_show_email)} />
        <Contact
          icon="phone"
          label="Téléphone"
          value={user?.phone}
          isShown={isSet(user?.privacy_show_phone)}
        />
      </View>
    </>
  );
}

interface BlockProps {
  icon: IconName;
  title: string;
  children: ReactNode;
}

const Block = ({ icon, title, children }: BlockProps) => (
  <View style={styles.block}>
    <View style={styles.blockTitle}>
      <Icon name={icon} size={14} />
      <Text {...a11yHdr(2)} style={texts.label}>
        {title}
      </Text>
    </View>
    {children}
  </View>
);

interface ContactProps {
  icon: IconName;
  label: string;
  value?: string | null;
  isShown: boolean;
}

const Contact = ({ icon, label, value, isShown }: ContactProps) => (
  <View style={styles.contact}>
    <Icon name={icon} size={16} color={Colors.textMuted} />
    <View style={styles.rest}>
      <Text style={texts.label}>{label}</Text>
      <Text style={texts.medium}>{isShown ? value || '—' : 'Masqué'}</Text>
    </View>
    <StatusBadge
      label={isShown ? 'Visible' : 'Masqué'}
      icon={isShown ? 'check' : 'lock'}
      variant={isShown ? 'green' : 'neutral'}
      style={styles.mark}
    />
  </View>
);

const PHOTO = 64;

const styles = themedStyles(() => ({
  dialog: { maxWidth: 440, maxHeight: '88%' },
  rest: { flex: 1 },
  scroll: { flexShrink: 1, maxHeight: 460 },
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: 0 },
  footer: { padding: Spacing.md, borderTopWidth: 1, borderTopColor: Colors.borderFaint },
  centred: { textAlign: 'center' },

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

  box: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  between: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: Spacing.xs,
  },
  level: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
  levelText: { color: Colors.textInverse },
  track: { height: 6, overflow: 'hidden', borderRadius: 3, backgroundColor: Colors.borderFaint },
  filled: { height: '100%', backgroundColor: Colors.gold },
  total: { textAlign: 'right' },

  block: { gap: Spacing.sm },
  blockTitle: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  badge: {
    alignItems: 'center',
    gap: 2,
    maxWidth: 90,
    paddingHorizontal: Spacing.sm,
    paddingVertical: 6,
    borderRadius: Radius.sm,
  },
  badgeName: { maxWidth: '100%', color: Colors.textInverse },
  genre: {
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
    color: Colors.gold,
  },
  contacts: { gap: Spacing.sm },
  contact: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  mark: { alignSelf: 'center' },
}));
