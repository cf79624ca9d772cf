import type { ReactNode } from 'react';

import { Icon } from '../../../components/icons/Icon';
import type { IconName } from '../../../theme/iconName';

interface SlideText {
  color: 'gold' | 'blue' | 'green';
  title: string;
  subtitle: string;
}

export interface WelcomeSlide extends SlideText {
  body: string;
}

export interface OrdinarySlide extends SlideText {
  icon: IconName;
  bullets: ReactNode[];
}

export const slides: (WelcomeSlide | OrdinarySlide)[] = [
  {
    color: 'gold',
    title: 'Bienvenue dans la communauté de partage de livres',
    subtitle: 'Tezi Varandel',
    body: 'Empruntez, prêtez, échangez des livres près de chez vous.',
  },
  {
    icon: 'book-open',
    color: 'gold',
    title: 'Empruntez en 3 étapes',
    subtitle: "Catalogue · File d'attente · QR code",
    bullets: [
      'Trouvez un livre dans le Catalogue',
      "Rejoignez la file d'attente",
      'Récupérez le livre via QR code',
    ],
  },
  {
    icon: 'refresh-cw',
    color: 'blue',
    title: 'Rendez et transférez facilement',
    subtitle: 'QR code · Main propre · Colis',
    bullets: [
      'Rendez un livre via QR code',
      'Transférez des livres en main propre ou par colis',
      'Bouton + pour vos actions rapides',
    ],
  },
  {
    icon: 'users',
    color: 'green',
    title: 'Rejoignez la communauté',
    subtitle: 'Corvane · Évènements · Revues',
    bullets: [
      'Participez aux salons Corvane',
      'Créez et rejoignez des évènements',
      'Publiez des revues de livres',
    ],
  },
  {
    icon: 'compass',
    color: 'gold',
    title: 'Trouvez votre chemin',
    subtitle: '5 onglets · Cloche · Bouton +',
    bullets: [
      '5 onglets : Tranokely, Catalogue, Mes livres, Communauté, Espace',
      <>
        Cloche <Icon name="bell" size={15} /> pour vos notifications
      </>,
      'Bouton + pour vos actions rapides',
    ],
  },
];
