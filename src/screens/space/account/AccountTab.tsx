import { useNavigation } from '@react-navigation/native';
import { useRef, type Ref } from 'react';
import { Text, View } from 'react-native';

import { appVersion, buildSettings } from '../../../buildSettings';
import { Button } from '../../../components/buttons/Button';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Touch } from '../../../components/buttons/Touch';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { SectionCard } from '../../../components/lists/SectionCard';
import { useTimed } from '../../../hooks/useTimed';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { longPress } from '../../../platform/input/longPress';
import { useAuth } from '../../../session/AuthProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { yearAt } from '../../../utils/dates';
import { LanguageChoice, ThemeChoice } from './AppearanceChoices';
import { SecuritySection } from './SecuritySection';
import type { AccountActions } from './useAccountActions';

export type SettingsPart = 'appearance' | 'language' | 'security' | 'about';

interface Props {
  account: AccountActions;
  onOpenPreview: () => void;
  refOf: (part: SettingsPart) => Ref<View>;
}

export function AccountTab({ account, onOpenPreview, refOf }: Props) {
  const navigation = useNavigation();
  const { isLeaving } = useAuth();
  const year = useTimed(yearAt);
  return (
    <View style={styles.page}>
      <ChoiceRow
        style={styles.row}
        icon="bell"
        iconColor={Colors.gold}
        title="Notifications & Vie privée"
        onPress={() => navigation.navigate('Privacy')}
      />
      <SectionCard icon="palette" title="Apparence" ref={refOf('appearance')}>
        <ThemeChoice />
      </SectionCard>
      <SectionCard icon="globe" title="Langue / Fiteny" ref={refOf('language')}>
        <LanguageChoice />
      </SectionCard>
      <ChoiceRow
        style={styles.row}
        icon="eye"
        iconColor={Colors.gold}
        title="Voir mon profil public"
        detail="Aperçu de ce que voient les autres utilisateurs"
        onPress={onOpenPreview}
      />
      <View ref={refOf('security')} collapsable={false}>
        <SecuritySection />
      </View>
      <ChoiceRow
        style={styles.row}
        icon="help-circle"
        iconColor={Colors.gold}
        title="Aide & FAQ"
        onPress={() => navigation.navigate('HelpCenter')}
      />
      <SectionCard icon="info" title="À propos" ref={refOf('about')}>
        <Text style={[texts.title, texts.centred]}>Tezi Varandel</Text>
        <Text style={[texts.muted, texts.centred]}>
          Plateforme communautaire malgache de partage de livres.
        </Text>
        <Text style={[texts.fine, texts.centred]}>
          {`© ${year} ${buildSettings.maker}. Tous droits réservés.`}
        </Text>
        <VersionLine />
      </SectionCard>
      <SectionCard icon="log-out" title="Déconnexion">
        <Text style={texts.muted}>
          Vous pouvez vous déconnecter à tout moment. Vous reconnecter restaure l&apos;accès à votre
          profil, vos livres et votre activité.
        </Text>
        <OutlineButton
          label="Se déconnecter"
          accessibilityLabel="Se déconnecter de l'application"
          loading={isLeaving}
          onPress={account.signOut}
        />
      </SectionCard>
      <SectionCard icon="alert-triangle" title="Zone de danger" isDanger>
        <Text style={texts.muted}>
          La désactivation est réversible&nbsp;: vos données sont conservées, vous ne pouvez plus
          vous connecter, un admin peut vous réactiver. La suppression est IRRÉVERSIBLE&nbsp;: vos
          données personnelles seront effacées (RGPD), vos avis resteront attribués à «&nbsp;Compte
          supprimé&nbsp;».
        </Text>
        <Button
          look="tinted"
          icon="pause"
          label="Désactiver mon compte"
          accessibilityLabel="Désactiver temporairement mon compte — réversible via admin"
          onPress={account.disable}
        />
        <Text style={[texts.fine, texts.centred]}>
          — ou, si vous souhaitez effacer définitivement vos données —
        </Text>
        <Button
          look="danger"
          icon="alert-triangle"
          label="Supprimer mon compte"
          accessibilityLabel="Supprimer définitivement mon compte — action irréversible"
          onPress={account.remove}
        />
      </SectionCard>
    </View>
  );
}

const TAPS = 5;
const BETWEEN_TAPS_MS = 1500;

function VersionLine() {
  const navigation = useNavigation();
  const taps = useRef({ count: 0, last: 0 });
  const tap = () => {
    const now = Date.now();
    const count = now - taps.current.last < BETWEEN_TAPS_MS ? taps.current.count + 1 : 1;
    const isOpen = count === TAPS;
    taps.current = isOpen ? { count: 0, last: 0 } : { count, last: now };
    if (isOpen) navigation.navigate('OtaDiagnostics');
  };
  return (
    <Touch
      label="Version de l'application"
      hint="Appui long pour ouvrir les réglages développeur, ou 5 taps rapides pour le diagnostic OTA"
      {...longPress('Réglages développeur', () => navigation.navigate('DevSettings'))}
      onPress={tap}
      style={styles.version}
    >
      <Text style={[texts.fine, styles.faint]}>{`Tezi Varandel v${appVersion}`}</Text>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.md },
  row: { paddingHorizontal: 4, borderColor: Colors.border, borderRadius: Radius.lg },
  version: { alignItems: 'center', justifyContent: 'center', minHeight: MIN_TAP_SIZE },
  faint: { color: Colors.textFaint },
}));
