import type { IconName } from '../../../theme/iconName';

interface FlagDefinition {
  flagKey: string;
  label: string;
  icon: IconName;
  description: string;
}

interface FlagGroup {
  id: string;
  title: string;
  icon: IconName;
  description: string;
  flags: FlagDefinition[];
}

export const FLAG_GROUPS: FlagGroup[] = [
  {
    id: 'homescreen',
    title: "Écran d'accueil",
    icon: 'home',
    description:
      'Sections du HomeScreen. Un flag désactivé masque la section pour TOUS les utilisateurs (les données restent en base).',
    flags: [
      {
        flagKey: 'homescreen_reading_today',
        label: 'Cluster lecture (snapshot du jour)',
        icon: 'book-open',
        description:
          "Carte « Aujourd'hui » : pages lues aujourd'hui, durée de lecture, livre en cours. Alimentée par le hook unifié useReadingToday.",
      },
      {
        flagKey: 'homescreen_reading_challenge',
        label: 'Défis de lecture',
        icon: 'target',
        description:
          'Carte « Défis de lecture » : 3 défis mensuels (été, série 14j, découverte malgache) avec barres de progression et badges.',
      },
      {
        flagKey: 'homescreen_book_wishlist',
        label: 'Envie de lecture (wishlist)',
        icon: 'heart',
        description:
          'Carte « Envie de lecture » : wishlist CRUD avec pool de suggestions et état « obtenu » synchronisé au backend.',
      },
      {
        flagKey: 'homescreen_author_spotlight',
        label: "Auteur à l'honneur",
        icon: 'award',
        description:
          "Carte magazine « Auteur à l'honneur » : auteur rotation quotidienne, bio Wikipédia, bibliographie croisée catalogue + Google Books.",
      },
    ],
  },
  {
    id: 'auth',
    title: 'Authentification',
    icon: 'shield',
    description:
      'Controle du flux d inscription. Un flag active modifie le comportement pour toutes les inscriptions.',
    flags: [
      {
        flagKey: 'skip_otp_verification',
        label: "Désactiver l'envoi du code OTP par SMS",
        icon: 'message-square-off',
        description:
          "Si activé : l'inscription se fait sans envoi de code OTP. L'utilisateur est créé avec phone_verified=1 et status='pending_admin'. L'inscription passe toujours par la validation finale admin.",
      },
    ],
  },
  {
    id: 'profile',
    title: 'Profil',
    icon: 'user',
    description: 'Controle des fonctionnalites du profil membre.',
    flags: [
      {
        flagKey: 'profile_avatar_edit',
        label: 'Autoriser la modification de la photo de profil',
        icon: 'image',
        description:
          'Si active : les membres peuvent changer leur photo de profil. Desactive par defaut — activez pour permettre le changement d avatar.',
      },
    ],
  },
];
