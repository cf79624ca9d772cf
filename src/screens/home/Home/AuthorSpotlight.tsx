import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { Roomy } from '../../../components/texts/Roomy';
import { WholeWords } from '../../../components/texts/WholeWords';
import { useToday } from '../../../hooks/useTimed';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { SpotlightBooks } from './SpotlightBooks';
import { pickMalagasyAuthor, SPOTLIGHT_SLOT_LABELS, type Turn } from './spotlightRotation';
import { useFollowedAuthor } from './useFollowedAuthor';
import { useSpotlight } from './useSpotlight';

export function AuthorSpotlight() {
  const turn = pickMalagasyAuthor(new Date(useToday()));
  return <Spotlight key={turn.slot.index} turn={turn} />;
}

function Spotlight({ turn }: { turn: Turn }) {
  const navigation = useNavigation();
  const { slot } = turn;
  const { name: next, spotlight, isLoading, retry, showAnother } = useSpotlight(turn);
  const author = spotlight?.author;
  const { isFollowed, isSending, toggle } = useFollowedAuthor(author?.name, next);
  if (!author) return <Placeholder />;

  const { name, nationality } = author;
  const discover = () => {
    void haptic('light');
    navigation.navigate('AuthorDetail', { author });
  };
  const summary = [
    `Auteur malgache à l'honneur : ${name}`,
    nationality && `, ${nationality}`,
    '. Nouvelle plume lundi, mercredi et vendredi.',
    isFollowed && ' Suivi.',
  ];

  return (
    <View accessibilityRole="summary" accessibilityLabel={summary.filter(Boolean).join('')}>
      <Card style={styles.card}>
        <View style={styles.head}>
          <Heading />
          <View style={styles.actions}>
            <SmallButton
              icon="heart"
              label={isFollowed ? 'Suivi' : 'Suivre'}
              spoken={isFollowed ? `Ne plus suivre ${name}` : `Suivre ${name}`}
              color={isFollowed ? Colors.danger : Colors.textFaint}
              disabled={isSending}
              onPress={toggle}
            />
            <SmallButton
              icon="refresh-cw"
              label="Autre"
              spoken="Autre auteur"
              color={Colors.gold}
              disabled={isLoading}
              onPress={showAnother}
            />
          </View>
        </View>
        <Touch label={`Découvrir la fiche de ${name}`} onPress={discover} style={styles.author}>
          <Avatar size={48} name={name} uri={author.portraitUrl} />
          <View style={styles.names}>
            <WholeWords numberOfLines={2} style={texts.heading}>
              {name}
            </WholeWords>
            {nationality ? <StatusBadge label={`● ${nationality}`} variant="gold" /> : null}
          </View>
        </Touch>
        {isLoading ? (
          <View style={styles.line}>
            <Spinner />
            <Text style={texts.small}>Recherche d&apos;informations…</Text>
          </View>
        ) : (
          <Biography short={author.shortBio} long={author.bio} onRetry={retry} />
        )}
        {!isLoading && (
          <SpotlightBooks
            author={name}
            own={spotlight.catalogBooks}
            outside={spotlight.externalBooks}
          />
        )}
        <Button
          size="card"
          look="tinted"
          label="Découvrir"
          endIcon="chevron-right"
          disabled={isLoading}
          onPress={discover}
          style={isLoading && styles.faded}
        />
        <View {...a11yHidden} style={styles.line}>
          <Icon name="calendar" size={12} color={Colors.textFaint} />
          <Text style={[texts.fine, styles.turns]}>
            {`Une nouvelle plume malgache lundi · mercredi · vendredi — prochaine le ${SPOTLIGHT_SLOT_LABELS[slot.next.getDay()]}`}
          </Text>
        </View>
      </Card>
    </View>
  );
}

const Heading = () => (
  <View style={styles.heading}>
    <Icon name="feather" size={16} />
    <Text {...a11yHdr(2)} style={[texts.label, layout.shrink]}>
      AUTEUR À L&apos;HONNEUR
    </Text>
    <StatusBadge label="PLUME MALGACHE" variant="gold" />
  </View>
);

interface SmallButtonProps {
  icon: string;
  label: string;
  spoken: string;
  color: string;
  disabled: boolean;
  onPress: () => void;
}

const SmallButton = ({ icon, label, spoken, color, disabled, onPress }: SmallButtonProps) => (
  <Touch
    label={spoken}
    disabled={disabled}
    onPress={() => {
      void haptic('light');
      onPress();
    }}
    style={[layout.tap, styles.small, disabled && styles.faded]}
  >
    <Icon name={icon} size={14} color={color} />
    <Text style={[texts.fine, { color }]}>{label}</Text>
  </Touch>
);

interface BiographyProps {
  short: string | null;
  long: string | null;
  onRetry: () => void;
}

function Biography({ short, long, onRetry }: BiographyProps) {
  const [isExpanded, setExpanded] = useState(false);
  const text = isExpanded ? long || short : short || long;
  if (!text) {
    return (
      <View style={styles.missing}>
        <Roomy>
          <Text style={texts.small}>Bio indisponible pour le moment.</Text>
        </Roomy>
        <Button size="card" look="outline" icon="refresh-cw" label="Réessayer" onPress={onRetry} />
      </View>
    );
  }
  return (
    <View>
      <Text style={texts.small}>{text}</Text>
      {short && long && long.length > short.length && (
        <Touch
          label={isExpanded ? 'Lire moins' : 'Lire plus'}
          onPress={() => {
            void haptic('light');
            setExpanded(!isExpanded);
          }}
          style={[layout.tap, styles.more]}
        >
          <Text style={texts.link}>{isExpanded ? 'Lire moins' : 'Lire plus'}</Text>
        </Touch>
      )}
    </View>
  );
}

const Placeholder = () => (
  <Card style={[styles.card, styles.placeholder]}>
    <Heading />
    <View style={styles.author}>
      <SkeletonBlock width={48} height={48} borderRadius={Radius.full} />
      <View style={styles.names}>
        <SkeletonBlock width="60%" />
        <SkeletonBlock width="40%" height={12} />
      </View>
    </View>
    <SkeletonBlock width="95%" height={12} />
    <SkeletonBlock width="80%" height={12} />
  </Card>
);

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  placeholder: { minHeight: 290 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.sm },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    maxWidth: '100%',
  },
  actions: { flexDirection: 'row', gap: Spacing.xs, marginLeft: 'auto', marginBottom: -8 },
  small: { flexDirection: 'row', gap: 5, paddingHorizontal: 6 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, gap: Spacing.xs },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  missing: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  more: { alignItems: 'flex-start', alignSelf: 'flex-start', marginBottom: -12 },
  faded: { opacity: 0.6 },
  turns: { flex: 1, color: Colors.textFaint },
}));
