import { useNavigation } from '@react-navigation/native';
import { Linking, ScrollView, Text, View } from 'react-native';

import { places } from '../../../api/places';
import { appVersion, buildNumber, buildSettings } from '../../../buildSettings';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Logo } from '../../../components/icons/Logo';
import { SectionCard } from '../../../components/lists/SectionCard';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { Page } from '../../../components/pages/Page';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { FactRow } from '../../../components/texts/FactRow';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHdr, a11yHidden, minHitSlop, MIN_TAP_SIZE } from '../../../platform/a11y';
import { longPress } from '../../../platform/input/longPress';
import { OneLineText } from '../../../platform/views/OneLineText';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { yearAt } from '../../../utils/dates';
import { mailLink } from '../../../utils/outsideLinks';
import { SUPPORT_EMAIL, SUPPORT_WHATSAPP } from '../../../utils/supportContacts';

const VERSION = appVersion || '2.0.0';
const BUILD = buildNumber || '1';

export function AboutScreen() {
  const leave = useLeavePage('Profile');
  const navigation = useNavigation();
  const year = useTimed(yearAt);
  return (
    <Page right={false} onBack={leave} edges={['top', 'bottom']}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <View style={styles.hero}>
          <View style={styles.logoFrame}>
            <Logo style={styles.logo} />
          </View>
          <Text {...a11yHdr()} style={texts.pageTitle}>
            Tezi Varandel
          </Text>
          <Text style={[texts.muted, texts.centred]}>
            {`${buildSettings.tagline} — Bibliothèque communautaire`}
          </Text>
          <StatusBadge
            variant="gold"
            size="md"
            label={`Version ${VERSION} (build ${BUILD})`}
            style={styles.version}
          />
        </View>

        <SectionCard icon="building-2" title="Mentions légales">
          <LegalNotice />
        </SectionCard>

        <SectionCard icon="lock" title="Politique de confidentialité">
          <Text style={texts.muted}>
            Tezi Varandel collecte les données nécessaires à la gestion de votre compte (nom,
            téléphone, email, ville), au suivi des emprunts de livres et à la modération de la
            communauté. Vos informations de localisation ne sont utilisées que pour afficher les
            livres et dépôts près de vous. Vous pouvez à tout moment ajuster la visibilité de votre
            profil, de votre email et de votre téléphone dans Réglages → Vie privée. Vous pouvez
            également exporter ou demander la suppression de vos données en contactant le support.
          </Text>
          <Button
            look="tinted"
            icon="settings"
            endIcon="chevron-right"
            label="Gérer ma vie privée"
            accessibilityLabel="Ouvrir les réglages de confidentialité"
            accessibilityHint="Ouvre l'écran Notifications & Vie privée"
            onPress={() => navigation.navigate('Privacy')}
          />
        </SectionCard>

        <SectionCard icon="feather" title="Crédits">
          <Text style={texts.muted}>
            Développé par l&apos;équipe Tezi Varandel avec ❤️ pour la communauté malgache de
            lecteurs.
          </Text>
          <Text style={texts.label}>Technologies</Text>
          <View style={layout.wrap}>
            {buildSettings.technologies.map((name) => (
              <StatusBadge key={name} label={name} size="md" style={styles.chip} />
            ))}
          </View>
        </SectionCard>

        <SectionCard icon="life-buoy" title="Contact support">
          <Text style={texts.muted}>
            Une question, un bug, une suggestion ? L&apos;équipe support vous répond sur WhatsApp ou
            par e-mail.
          </Text>
          <ContactRow
            icon="message-circle"
            label="WhatsApp"
            value={SUPPORT_WHATSAPP.replace('https://', '')}
            link={SUPPORT_WHATSAPP}
            noAppText="WhatsApp indisponible sur cet appareil."
            failure="Impossible d'ouvrir WhatsApp."
          />
          <ContactRow
            icon="mail"
            label="E-mail"
            value={SUPPORT_EMAIL}
            link={mailLink(SUPPORT_EMAIL)}
            noAppText="Aucune application e-mail configurée."
            failure="Impossible d'ouvrir l'e-mail."
          />
        </SectionCard>

        <Touch
          label={`Version ${VERSION} build ${BUILD}`}
          hint="Appui long pour ouvrir les réglages développeur"
          {...longPress('Réglages développeur', () => navigation.navigate('DevSettings'))}
          style={styles.footer}
        >
          <Text
            style={[texts.fine, styles.faint]}
          >{`Tezi Varandel v${VERSION} · build ${BUILD}`}</Text>
          <Text style={[texts.fine, styles.faint]}>{`© ${year} ${buildSettings.maker}`}</Text>
        </Touch>
      </ScrollView>
    </Page>
  );
}

const SKELETON_HEIGHTS = [20, 59, 20, 20, 20, 59];

function LegalNotice() {
  const { data, isLoading } = useRecord(['organization'], places.organization);
  if (isLoading) {
    return SKELETON_HEIGHTS.map((height, place) => (
      <View key={place} {...a11yHidden} style={styles.fact}>
        <SkeletonBlock height={height} />
      </View>
    ));
  }
  if (!data) {
    return (
      <Text style={[texts.muted, texts.italic]}>
        Informations indisponibles pour le moment. Vérifiez votre connexion.
      </Text>
    );
  }
  const facts: [label: string, value?: string | null][] = [
    ['Organisation', data.name],
    ['Description', data.description],
    ['Email', data.email],
    ['Téléphone', data.phone],
    ['WhatsApp', data.whatsapp],
    ['Adresse', data.address],
  ];
  return facts.map(([label, value]) =>
    value ? <FactRow key={label} label={label} value={value} style={styles.fact} /> : null,
  );
}

interface ContactRowProps {
  icon: IconName;
  label: string;
  value: string;
  link: string;
  noAppText: string;
  failure: string;
}

function ContactRow({ icon, label, value, link, noAppText, failure }: ContactRowProps) {
  const { showToast } = useToast();
  // Android hides which other apps are there, so `canOpenURL` may wrongly say no: ask only after a
  // failure.
  const open = () =>
    Linking.openURL(link).catch(async () => {
      const isKnown = await Linking.canOpenURL(link).catch(() => true);
      showToast(isKnown ? failure : noAppText, 'error');
    });
  return (
    <View style={styles.contact}>
      <Icon name={icon} size={20} color={Colors.gold} />
      <View style={layout.fill}>
        <Text style={texts.small}>{label}</Text>
        <OneLineText minimumFontScale={0.6} style={texts.medium}>
          {value}
        </OneLineText>
      </View>
      <Touch
        label={`Ouvrir ${label}`}
        hint={`Ouvre ${value} dans l'application externe`}
        hitSlop={minHitSlop}
        onPress={() => void open()}
        style={[layout.tap, styles.open]}
      >
        <Icon name="arrow-right" size={18} />
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  content: { gap: Spacing.md, padding: Spacing.md, paddingBottom: Spacing.xl },
  hero: { alignItems: 'center', gap: Spacing.sm, marginVertical: Spacing.sm },
  logoFrame: {
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.xl,
    backgroundColor: Colors.bgCard,
  },
  logo: { width: 72, height: 72 },
  version: { alignSelf: 'center', borderRadius: Radius.full, paddingHorizontal: 12 },
  fact: {
    paddingBottom: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  chip: { borderRadius: Radius.full, paddingHorizontal: 12 },
  contact: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  open: { borderRadius: Radius.full, backgroundColor: Colors.goldBg },
  footer: { alignItems: 'center', justifyContent: 'center', minHeight: MIN_TAP_SIZE },
  faint: { color: Colors.textFaint },
}));
