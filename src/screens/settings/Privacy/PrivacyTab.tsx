import { Text, View } from 'react-native';

import type { Visibility } from '../../../api/preferences';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SectionCard } from '../../../components/lists/SectionCard';
import { WholeWords } from '../../../components/texts/WholeWords';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { OwnData } from './OwnData';
import { PreferenceSwitches, type TabProps } from './PreferenceSwitches';

const VISIBILITY_PAUSE_MS = 500;

export const PrivacyTab = ({ shown, onChange }: TabProps) => (
  <>
    <SectionCard title="Visibilité du profil">
      <Text style={texts.muted}>Qui peut voir votre profil complet ?</Text>
      <VisibilitySelector
        value={shown.privacy_profile_visibility}
        onChange={(value) => onChange({ privacy_profile_visibility: value }, VISIBILITY_PAUSE_MS)}
      />
    </SectionCard>
    <SectionCard title="Informations visibles">
      <PreferenceSwitches
        shown={shown}
        onChange={onChange}
        rows={[
          ['privacy_show_email', 'email', 'Adresse email', 'Visible par les autres membres'],
          ['privacy_show_phone', 'phone', 'Numéro de téléphone', 'Visible sur votre fiche profil'],
          ['privacy_show_address', 'home', 'Adresse postale', 'Visible par vos emprunteurs actifs'],
          [
            'privacy_show_reading_history',
            'book-open',
            'Historique de lectures',
            'Les livres que vous avez lus, visibles sur votre profil',
          ],
        ]}
      />
      <View style={styles.fact}>
        <Icon name="at-sign" size={20} color={Colors.textMuted} />
        <View style={layout.lines}>
          <Text style={texts.strong}>Pseudo public (contributeurs)</Text>
          <Text style={texts.small}>
            Les contributeurs peuvent définir un pseudo dans leur profil (Éspace › Modifier). Si
            défini, ce pseudo remplace le nom réel sur le profil public — le nom réel devient privé
            (visible uniquement par vous et les administrateurs).
          </Text>
        </View>
      </View>
    </SectionCard>
    <SectionCard title="Interactions">
      <PreferenceSwitches
        shown={shown}
        onChange={onChange}
        rows={[
          [
            'privacy_allow_friend_requests',
            'handshake',
            "Demandes d'amitié",
            'Autoriser les autres membres à vous envoyer une demande',
          ],
          [
            'privacy_allow_messages',
            'comment',
            'Messages directs',
            'Recevoir des messages de membres qui ne sont pas vos amis',
          ],
          [
            'privacy_show_online',
            'circle',
            'Statut en ligne',
            "Afficher quand vous êtes actif dans l'application",
          ],
        ]}
      />
    </SectionCard>
    <OwnData />
  </>
);

const VISIBILITIES: [value: Visibility, icon: IconName, label: string, description: string][] = [
  ['public', 'globe', 'Public', 'Tout le monde'],
  ['friends', 'users', 'Amis', 'Amis seulement'],
  ['private', 'lock', 'Privé', 'Personne'],
];

interface SelectorProps {
  value: Visibility;
  onChange: (value: Visibility) => void;
}

const VisibilitySelector = ({ value, onChange }: SelectorProps) => (
  <View role="radiogroup" accessibilityLabel="Visibilité du profil" style={layout.columns}>
    {VISIBILITIES.map(([each, icon, label, description]) => {
      const isChosen = each === value;
      return (
        <Touch
          key={each}
          label={`${label} : ${description}`}
          role="radio"
          isChosen={isChosen}
          onPress={() => onChange(each)}
          style={[styles.choice, isChosen && styles.chosen]}
        >
          <Icon name={icon} size={22} color={isChosen ? Colors.gold : Colors.textMuted} />
          <Text maxFontSizeMultiplier={1.4} style={isChosen ? texts.accent : texts.medium}>
            {label}
          </Text>
          <WholeWords style={[texts.fine, texts.centred]}>{description}</WholeWords>
        </Touch>
      );
    })}
  </View>
);

const styles = themedStyles(() => ({
  fact: { flexDirection: 'row', gap: 12 },
  choice: {
    flex: 1,
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.xs,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
}));
