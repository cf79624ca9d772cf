/** The writers whom Home honours in turn: who they are, and more for those who go on reading. */
export const WRITERS = new Map<string, [short: string, more: string]>([
  [
    'Jean-Joseph Rabearivelo',
    [
      "Poète d'Antananarivo, il a écrit en français et en malgache.",
      'Autodidacte, il a laissé « Presque-songes » et « Traduit de la nuit », des poèmes écrits dans les deux langues à la fois. Il est mort en 1937.',
    ],
  ],
  [
    'Ny Avana Ramanantoanina',
    [
      "Poète de langue malgache, il a chanté l'amour, le pays et le retour.",
      "Patriote, il a été exilé à Mayotte pendant la période coloniale, et l'exil est resté au cœur de ses vers.",
    ],
  ],
  [
    'Dox',
    [
      "L'un des poètes malgaches les plus aimés, et un homme de théâtre.",
      'De son vrai nom Jean Verdi Salomon Razakandrainy, il a aussi traduit en malgache des pièces du répertoire français.',
    ],
  ],
  [
    'Clarisse Ratsifandrihamanana',
    [
      'Romancière et poète, elle a écrit en malgache.',
      'Ses romans regardent de près la famille, les femmes et les enfants.',
    ],
  ],
  [
    'Rodlish',
    [
      'Poète de la nostalgie, il a écrit en malgache.',
      "Derrière ce nom de plume se trouve Arthur Razakarivony, l'une des voix de la poésie malgache de l'entre-deux-guerres.",
    ],
  ],
  [
    'Samuel Ratany',
    [
      'Poète romantique de langue malgache, mort très jeune.',
      "Ses vers parlent de la solitude et de la mort ; ils n'ont pas cessé d'être récités.",
    ],
  ],
  [
    'Emilson Daniel Andriamalala',
    [
      "L'un des grands romanciers de langue malgache.",
      'Son roman « Ny Fofombadiko » est un classique de la littérature malgache.',
    ],
  ],
  [
    'Raombana',
    [
      'Historien du royaume de Madagascar au XIXe siècle.',
      "Élevé en Angleterre, il est devenu secrétaire de la reine Ranavalona Ire, et a écrit en anglais, en secret, l'histoire de son pays.",
    ],
  ],
  [
    'Justin Rainizanabololona',
    [
      'Grammairien, il a consacré sa vie à la langue malgache.',
      'Ses leçons de grammaire ont longtemps servi dans les écoles.',
    ],
  ],
  [
    'Flavien Ranaivo',
    [
      "Poète de langue française, nourri des hainteny, les joutes d'amour malgaches.",
      "Son premier recueil, « L'Ombre et le Vent », a paru en 1947.",
    ],
  ],
]);
