export type Mood =
  | 'celebration'
  | 'motivation'
  | 'discovery'
  | 'gentle_nudge'
  | 'encouragement'
  | 'welcome'
  | 'chill';

export type SuggestionTopic =
  'lastBookOfGoal' | 'finishedBook' | 'streakAtRisk' | 'streak' | 'newcomer' | 'weekend' | Season;

export type Season = 'spring' | 'summer' | 'autumn' | 'winter';

/** The first sentence of Home's greeting. One of the suggestions below follows it. */
export const GREETINGS: Record<Mood, readonly string[]> = {
  celebration: [
    "{name}, vous avez atteint {booksRead} livres cette année — c'est une sacrée performance !",
    'Objectif atteint, {name} : {booksRead} livres cette année. Savourez ce moment.',
    "Bravo {name} ! {booksRead} livres cette année, et l'objectif est tenu.",
    "Vous l'avez fait, {name} : {booksRead} livres, le compte est bon.",
    "{booksRead} livres au compteur, {name}. Votre objectif de l'année est derrière vous.",
    'Quelle belle année de lecture, {name} : déjà {booksRead} livres !',
    '{name}, votre objectif est rempli. {booksRead} livres, cela se fête !',
    'Chapeau, {name} : {booksRead} livres et un pari gagné.',
    'Avec {booksRead} livres cette année, {name}, vous avez tenu parole.',
    "Mission accomplie, {name} : {booksRead} livres depuis le début de l'année.",
  ],
  motivation: [
    "Plus qu'un livre pour atteindre votre objectif, {name}. Vous y êtes presque !",
    'Encore un livre, {name}, et votre objectif est atteint.',
    "{name}, il ne vous manque qu'un livre cette année.",
    "L'objectif est à portée de main, {name} : plus qu'un livre !",
    'Un dernier livre, {name}, et vous aurez réussi votre pari.',
    'Vous touchez au but, {name}. Un seul livre vous en sépare.',
    "{name}, votre objectif n'attend plus qu'un livre.",
    'Dernière ligne droite, {name} : un livre et vous y êtes.',
    "Si près du but, {name} ! Un livre encore, et c'est gagné.",
    'Votre objectif tient à un livre, {name}. Quel joli suspense !',
  ],
  discovery: [
    "Vous venez de finir « {title} », {name}. Qu'allez-vous lire maintenant ?",
    '« {title} » est refermé, {name}. Place à une nouvelle histoire.',
    '{name}, « {title} » vous a-t-il plu ?',
    'Encore une lecture de plus, {name} ! « {title} » rejoint vos souvenirs.',
    "« {title} » poursuit sa route, {name}. Merci de l'avoir fait voyager.",
    'Et voilà, {name}, la dernière page de « {title} » est tournée.',
    'Après « {title} », {name}, toutes les envies sont permises.',
    '{name}, « {title} » fera bientôt un autre heureux grâce à vous.',
    "Vous avez rendu « {title} », {name}. Merci d'en avoir pris soin.",
    '« {title} » vous laisse-t-il un bon souvenir, {name} ?',
  ],
  gentle_nudge: [
    "Bonjour {name}, votre série de {streak} jours tient-elle encore aujourd'hui ?",
    '{name}, vos {streak} jours de lecture méritent une suite.',
    "{streak} jours de suite, {name}, ce serait dommage de s'arrêter là.",
    'Vous revoilà, {name} ! Votre série de {streak} jours vous attendait.',
    'Un petit moment de lecture par jour, {name}, et votre série continue.',
    '{name}, votre série de {streak} jours tient à quelques pages par jour.',
    'Que lisez-vous en ce moment, {name} ?',
    'Après {streak} jours de lecture, {name}, gardez le rythme en douceur.',
    'Une belle histoire se lit un peu chaque jour, {name}.',
    "{name}, et si vos {streak} jours de suite n'étaient qu'un début ?",
  ],
  encouragement: [
    "Bonjour {name}, {streak} jours de lecture d'affilée, c'est une belle habitude.",
    '{streak} jours de suite, {name}, quelle constance !',
    'Belle série, {name} : {streak} jours sans lâcher votre livre.',
    '{name}, la lecture vous accompagne depuis {streak} jours.',
    '{streak} jours, {name} ! Les livres ont trouvé leur place dans vos journées.',
    "Un jour après l'autre, {name}, vous voilà à {streak}.",
    'Votre série compte {streak} jours, {name}. Bravo !',
    "{name}, {streak} jours d'affilée : vos livres vous le rendent bien.",
    'Quel bel élan, {name} : {streak} jours de lecture.',
    'Et de {streak}, {name} ! Votre rendez-vous avec les livres tient bon.',
  ],
  welcome: [
    'Bienvenue {name}, vous êtes ici chez vous.',
    'Heureux de vous compter parmi les lecteurs, {name}. Votre premier livre vous attend.',
    'Bonjour {name}, et bienvenue parmi nous.',
    "{name}, d'autres lecteurs ont des livres à partager avec vous.",
    'Quel plaisir de vous accueillir, {name} !',
    'Bienvenue dans la communauté, {name}. Ici, les livres passent de main en main.',
    'Vous voilà des nôtres, {name}.',
    'Une belle aventure de lecture commence, {name}.',
    '{name}, merci de nous avoir rejoints.',
    'Bonjour {name}, chaque livre ici a déjà une histoire à raconter.',
  ],
  chill: [
    "Bonjour {name}, une lecture tranquille s'impose.",
    'Installez-vous, {name}, les livres sont là.',
    'Quel plaisir de vous revoir, {name}.',
    '{name}, accordez-vous quelques pages de calme.',
    'Les belles histoires se partagent, {name}.',
    "Que lirez-vous aujourd'hui, {name} ?",
    'Un peu de silence, {name}, et une bonne histoire.',
    'Bonjour {name}. Quel livre vous tient compagnie ces jours-ci ?',
    'Le rythme de la lecture est doux, {name}.',
    "{name}, il y a toujours un livre pour l'humeur du jour.",
    '{name}, et si vous ouvriez un livre au hasard ?',
    'Votre pause lecture est bien méritée, {name}.',
    'Les étagères ont bougé, {name}. Venez voir.',
    "Une page, puis une autre, {name}, et la journée s'adoucit.",
    'Bonjour {name}, laissez un livre vous choisir.',
  ],
};

/** The seasons are Europe's, so new suggestions must not speak of the weather. */
export const SUGGESTIONS: Record<SuggestionTopic, readonly string[]> = {
  lastBookOfGoal: [
    'Et si vous le choisissiez maintenant ?',
    'Il se trouve peut-être tout près de chez vous.',
    'Le catalogue a sûrement le bon titre.',
    'Prenez celui qui vous fait envie.',
    "Un petit roman ferait très bien l'affaire.",
  ],
  finishedBook: [
    'Et si vous enchaîniez avec un autre ?',
    'Un avis de votre part aiderait les prochains lecteurs.',
    'Votre prochain coup de cœur est peut-être tout près.',
    'Laissez-vous tenter par un auteur inconnu.',
    'Une nouveauté, peut-être ?',
    'Et pourquoi pas un genre que vous ne lisez jamais ?',
    'Soufflez un peu, le prochain livre saura attendre.',
  ],
  streakAtRisk: [
    "Une page aujourd'hui suffit à garder la flamme.",
    'Quelques lignes avant de dormir, peut-être ?',
    'Cinq minutes de calme par jour suffisent.',
    'Lisez un peu chaque jour, pour le plaisir seulement.',
    'Votre livre est sûrement à portée de main.',
    'Même un court chapitre compte.',
    "Le bon moment, c'est celui qui vous va.",
  ],
  streak: [
    'Continuez sur cette lancée !',
    'Quelle sera la page du jour ?',
    'Le prochain chapitre vous tend les bras.',
    'Gardez ce joli rythme.',
    'Quelques pages chaque jour suffisent.',
    'Votre marque-page avance bien.',
  ],
  newcomer: [
    'Commencez par explorer le catalogue.',
    'Votre premier livre vous attend.',
    'Prenez le temps de découvrir.',
    'La bibliothèque est ouverte.',
    'Le premier pas est le plus beau.',
  ],
  weekend: [
    'Parfait pour une lecture prolongée.',
    'Le week-end a un goût de chapitre en plus.',
    'Profitez du week-end pour avancer dans votre livre.',
    'Un fauteuil, un livre, et le week-end est complet.',
    'Et si vous lisiez à voix haute, en famille ?',
  ],
  spring: [
    'Le printemps idéal pour une lecture en plein air.',
    "Un banc, un livre, et l'histoire commence.",
    'Emportez un roman en promenade.',
    'De nouvelles pages pour de nouveaux jours.',
    'Laissez une histoire fleurir.',
  ],
  summer: [
    "L'été se prête bien aux romans légers.",
    'Glissez un livre dans votre sac.',
    "Un bon suspense, et l'après-midi file.",
    "À l'ombre ou au soleil, un livre suffit.",
    'Et si vous voyagiez en quelques pages ?',
  ],
  autumn: [
    "L'automne invite aux lectures cocooning.",
    'Une tasse chaude, un livre, et tout va bien.',
    "C'est la saison des longues histoires.",
    "Les nouveautés de la rentrée méritent un coup d'œil.",
    "Un roman épais n'a jamais été aussi tentant.",
  ],
  winter: [
    "Rien de tel qu'un livre au coin du feu.",
    'Offrez-vous un long chapitre ce soir.',
    'Un livre partagé réchauffe deux lecteurs.',
    'Le froid nous rapproche des histoires.',
    'Les plus belles soirées tiennent dans un livre.',
  ],
};
