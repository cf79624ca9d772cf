import { Image, ScrollView, Text, View } from 'react-native';

import { places, type Organization } from '../../../api/places';
import { buildSettings } from '../../../buildSettings';
import { IconTouchable } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { IconLine } from '../../../components/texts/IconLine';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { WholeWords } from '../../../components/texts/WholeWords';
import { useRecord } from '../../../hooks/useRecord';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

interface Props {
  visible: boolean;
  onClose: () => void;
}

const FIGURES: [field: keyof Organization & `total_${string}`, label: string][] = [
  ['total_books', 'Livres'],
  ['total_members', 'Membres'],
  ['total_reviews', 'Revues'],
  ['total_borrows', 'Emprunts'],
  ['total_relays', 'Relais actifs'],
  ['total_contributors', 'Contributeurs'],
];

export function OrganisationSheet({ visible, onClose }: Props) {
  const { data: organization, isLoading } = useRecord(['organization'], places.organization, {
    enabled: visible,
    freshFor: 0,
  });
  return (
    <BottomSheet
      holdsList
      visible={visible}
      onClose={onClose}
      label="Informations Tezi Varandel"
      snapHeight="96%"
      width="94%"
      dimColor="rgba(0,0,0,0.55)"
      showCloseBtn={false}
    >
      <View style={styles.header}>
        <Image source={require('../../../../assets/logo.png')} style={styles.logo} />
        <View style={layout.fill}>
          <Text {...a11yHdr()} style={[texts.title, styles.product]}>
            Tezi Varandel
          </Text>
          <Text style={texts.label}>{buildSettings.tagline}</Text>
        </View>
        <IconTouchable
          name="x"
          size={20}
          color={Colors.textMuted}
          accessibilityLabel="Fermer"
          onPress={onClose}
        />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        {isLoading && <SkeletonBlock width="100%" height={220} borderRadius={Radius.lg} />}
        {organization && <Contact organization={organization} />}
        <SectionTitle>Quelques chiffres clés</SectionTitle>
        <View style={styles.figures}>
          {FIGURES.map(([field, label]) => (
            <View key={field} accessible style={styles.figure}>
              <Text style={[texts.pageTitle, styles.number]}>{organization?.[field] ?? '-'}</Text>
              <WholeWords style={[texts.small, texts.centred]}>{label}</WholeWords>
            </View>
          ))}
        </View>
      </ScrollView>
    </BottomSheet>
  );
}

const Contact = ({ organization }: { organization: Organization }) => (
  <Card style={styles.contact}>
    <SectionTitle>Informations</SectionTitle>
    {organization.name ? <Text style={texts.strong}>{organization.name}</Text> : null}
    <IconLine icon="mail" text={organization.email} />
    <IconLine icon="phone" text={organization.phone} />
    <IconLine icon="map-pin" text={organization.address} />
    {organization.description ? <Text style={texts.muted}>{organization.description}</Text> : null}
  </Card>
);

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: Spacing.md,
    paddingBottom: Spacing.sm,
  },
  logo: { width: 56, height: 56, borderRadius: 28 },
  product: { color: Colors.gold },
  content: { gap: Spacing.md, padding: Spacing.md, paddingBottom: Spacing.xl },
  contact: { gap: Spacing.sm, marginBottom: 0 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  figure: {
    flexGrow: 1,
    flexBasis: '45%',
    alignItems: 'center',
    padding: Spacing.md,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  number: { color: Colors.gold },
}));
