import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../components/buttons/Touch';
import { useTapGuard } from '../../components/buttons/useTapGuard';
import { Icon } from '../../components/icons/Icon';
import { useDialogTurn } from '../../hooks/overlayQueue';
import { a11yHdr, a11yHidden } from '../../platform/a11y';
import { useAuth } from '../../session/AuthProvider';
import type { IconName } from '../../theme/iconName';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { GreetingDialog } from './shared/GreetingDialog';
import { rememberFirstLoginCoach } from './shared/seenFlags';

interface Action {
  id: string;
  icon: IconName;
  label: string;
  hint: string;
  /** The tab to open. None for the quick-action button, which is on every tab. */
  tab?: 'Catalogue' | 'Profile';
}

const ACTIONS: Action[] = [
  {
    id: 'catalogue',
    icon: 'book-open',
    label: 'Explorer le catalogue',
    hint: 'Parcourez les livres disponibles près de chez vous.',
    tab: 'Catalogue',
  },
  {
    id: 'quick_actions',
    icon: 'plus',
    label: 'Voir les actions rapides',
    hint: 'Le bouton + (en bas à droite) donne accès à scanner, emprunter, trouver un relais…',
  },
  {
    id: 'profile',
    icon: 'user',
    label: 'Compléter mon profil',
    hint: 'Photo, ville, genres préférés — pour de meilleurs échanges.',
    tab: 'Profile',
  },
];

export function FirstLoginCoach() {
  const { user } = useAuth();
  return user?.status === 'active' ? <Coach key={user.id} name={user.name} /> : null;
}

function Coach({ name }: { name?: string }) {
  const navigation = useNavigation();
  const [isWanted, setWanted] = useState(true);
  const [chosen, setChosen] = useState<Action['tab']>();
  const isVisible = useDialogTurn(isWanted);

  const close = useTapGuard(async (tab: Action['tab']) => {
    await rememberFirstLoginCoach();
    setChosen(tab);
    setWanted(false);
  });

  const greeting = ['Bienvenue', name?.trim().split(' ')[0]].filter(Boolean).join(' ');
  return (
    <GreetingDialog
      visible={isVisible}
      title="Bienvenue — guide de démarrage"
      cardLabel={`${greeting}. Guide de démarrage.`}
      close={{ label: 'Fermer le guide de démarrage', onPress: () => close(undefined) }}
      onClosed={() => chosen && navigation.navigate(chosen)}
    >
      <View style={styles.pictograph} {...a11yHidden}>
        <Icon name="book-open" size={40} />
      </View>
      <Text style={styles.title} {...a11yHdr()}>{`${greeting}\u00a0!`}</Text>
      <Text style={styles.subtitle}>Pour commencer :</Text>
      {ACTIONS.map(({ id, icon, label, hint, tab }) => (
        <Touch
          key={id}
          label={`${label}. ${hint}`}
          onPress={() => close(tab)}
          style={styles.action}
        >
          <View style={styles.spot}>
            <Icon name={icon} size={20} />
          </View>
          <View style={layout.lines}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.hint}>{hint}</Text>
          </View>
          <Icon name="chevron-right" size={18} color={Colors.textFaint} />
        </Touch>
      ))}
      <View style={styles.footer}>
        <Icon name="info" size={14} color={Colors.textMuted} />
        <Text style={styles.footerText}>
          {"Vous pouvez trouver de l'aide via Espace › Aide & FAQ"}
        </Text>
      </View>
    </GreetingDialog>
  );
}

const styles = themedStyles(() => ({
  pictograph: {
    alignSelf: 'center',
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 40,
    backgroundColor: Colors.goldBg,
  },
  title: {
    marginTop: Spacing.md,
    fontFamily: Typography.serif,
    fontSize: 24,
    textAlign: 'center',
    color: Colors.text,
  },
  subtitle: {
    marginTop: Spacing.xs,
    marginBottom: Spacing.md,
    fontFamily: Typography.sans,
    fontSize: 15,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  spot: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: 20,
    backgroundColor: Colors.goldBg,
  },
  label: { fontFamily: Typography.sansBold, fontSize: 15, color: Colors.text },
  hint: { fontFamily: Typography.sans, fontSize: 13, lineHeight: 18, color: Colors.textMuted },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    marginTop: Spacing.sm,
  },
  footerText: {
    flexShrink: 1,
    fontFamily: Typography.sans,
    fontSize: 12,
    color: Colors.textMuted,
  },
}));
