import type { IconName } from '../../../theme/iconName';
import { Colors } from '../../../theme/tokens';

interface ReadingMoodChoice {
  id: string;
  label: string;
  description: string;
  icon: IconName;
  color: string;
  bg: string;
  /** Shown until the member writes their own. */
  quote: string;
}

/** A function, since the colours change with the theme. */
export const getMoods = (): ReadingMoodChoice[] => [
  {
    id: 'romantique',
    label: 'Romantique',
    description: "Envie de tendresse et d'émotions",
    icon: 'heart',
    color: Colors.red,
    bg: Colors.redBg,
    quote: "L'amour et les livres font bon ménage.",
  },
  {
    id: 'reflechi',
    label: 'Réfléchi',
    description: "Envie de profondeur et d'idées",
    icon: 'feather',
    color: Colors.gold,
    bg: Colors.goldBg,
    quote: 'Les idées sont des graines — un bon livre les arrose.',
  },
  {
    id: 'detente',
    label: 'Détente',
    description: 'Envie de douceur et de confort',
    icon: 'coffee',
    color: Colors.warning,
    bg: Colors.warningBg,
    quote: 'Un thé, un plaid, un livre — voilà le trio du bonheur.',
  },
  {
    id: 'nocturne',
    label: 'Nocturne',
    description: "Envie d'atmosphère et de mystère",
    icon: 'moon',
    color: '#6B5B95',
    bg: 'rgba(107, 91, 149, 0.18)',
    quote: 'La nuit est faite pour les livres qui murmurent.',
  },
  {
    id: 'aventure',
    label: 'Aventure',
    description: "Envie de découvertes et d'ailleurs",
    icon: 'compass',
    color: Colors.green,
    bg: Colors.greenBg,
    quote: 'Le prochain livre est votre billet pour ailleurs.',
  },
];

export const moodOf = (id?: string | null) => getMoods().find((mood) => mood.id === id);

export const isProposed = (quote: string | null) => getMoods().some((mood) => mood.quote === quote);
