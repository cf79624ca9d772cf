import { buildSettings } from '../../../buildSettings';

type Texts = readonly [string, ...string[]];

/** Titles of Home's sections, another one each day. */
export const SECTION_INTROS = {
  popular: [
    'Ce que la communauté feuillette en ce moment',
    'Les coups de cœur de la bibliothèque',
    'Tendance sur les étagères partagées',
  ],
  recommendations: [
    'Choisis rien que pour vous',
    "D'après vos lectures précédentes",
    'Le prochain, peut-être ?',
  ],
  friends: [
    'Ce qui se trame chez vos amis lecteurs',
    "La bibliothèque n'est jamais vide",
    'Vos amis font vivre les étagères',
  ],
  reviews: ['Ce que les lecteurs en disent', 'Échos de la communauté', 'Avis partagés'],
} satisfies Record<string, Texts>;

export const DAILY_QUOTES: Texts = [
  `Tezi Varandel — ${buildSettings.tagline}`,
  'Un livre ouvert est une conversation qui commence.',
  'Lire, c’est voyager sans bouger.',
  'Chaque page tourne avec vous.',
];
