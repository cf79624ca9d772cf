/*
 * Builds demo reviews of books outside the catalogue, and one long discussion below the newest of
 * them. Reviews and comments are made by separate functions that meet only in the DISCUSSED uuid.
 * Dates are counted back from today, so the data keeps its age whenever it is seeded.
 */
import { daysAgo, pick, uuidOf } from '../demoValues';
import type { StoredComment, StoredReview } from './reviews';

/**
 * Must equal the uuid of row(1, ...) below, 9000 + 1, or the comments would belong to no review.
 */
const DISCUSSED = uuidOf('4', 9001);

const JOURNAL = [
  'Relu avec plaisir',
  'Une découverte de vide-grenier',
  'Offert par ma sœur',
  'Lu en deux soirs',
  'À garder pour les vacances',
];

/** Reviews of books that the association does not have. */
export function seedCommunityReviews(): StoredReview[] {
  // Holds the defaults, so it must be spread before the fields that replace them. Reviews made
  // from loans use the same uuid prefix with the loan's id, so those ids must stay clear of the
  // numbers from 9001 on.
  const row = (number: number, memberId: number, days: number): StoredReview => ({
    uuid: uuidOf('4', 9000 + number),
    memberId,
    bookUuid: null,
    title: '',
    body: null,
    rating: null,
    created_at: daysAgo(days),
    likedBy: [],
  });
  // One review a week for member 1, from 380 to 380 + 7 * 24 = 548 days ago, with ratings that run
  // 3, 4, 5 and start again. They are older than the two reviews below.
  const journal = Array.from({ length: 25 }, (_, index) => ({
    ...row(100 + index, 1, 380 + 7 * index),
    title: pick(JOURNAL, index, 71),
    body: 'Noté dans mon carnet de lecture avant de rejoindre l’association.',
    rating: 3 + (index % 3),
    ext_title: `Carnet de lecture, page ${index + 1}`,
    ext_author: 'Auteurs divers',
  }));
  return [
    {
      ...row(1, 4, 0.3),
      title: 'Ce que la pluie raconte aux toits de tôle',
      body: 'Un recueil que je ne connaissais pas, trouvé chez un bouquiniste d’Ambohijatovo. Les nouvelles sont courtes, mais chacune laisse une odeur de terre mouillée. Qui veut le lire après moi ?',
      rating: 5,
      ext_title: 'Nouvelles de la saison des pluies',
      ext_author: 'R. Andriamanga',
      ext_genre: 'Littérature africaine',
      ext_cover_url: `/uploads/covers/${DISCUSSED}.svg`,
      likedBy: [2, 3, 14],
    },
    {
      ...row(2, 2, 1.2),
      title: 'Je n’ai pas su noter ce livre',
      body: 'Trop de souvenirs d’enfance dedans pour lui mettre des étoiles. Lisez-le, c’est tout.',
      ext_title: 'Les contes du soir de Dadabe',
      likedBy: [1],
    },
    ...journal,
  ];
}

/**
 * The third value is the position in LINES of the comment being answered, counted from 0, not an
 * id. A line inserted in the middle shifts the positions after it, so later answers must be
 * renumbered.
 */
type Line = [memberId: number, hoursAgo: number, answers: number | null, body: string];

/** A comment with four answers, a chain of answers, and an answer to a deleted comment. */
const LINES: Line[] = [
  [2, 7, null, 'Je le prends volontiers après toi !'],
  [4, 6.5, 0, 'Il est à toi dès samedi.'],
  [3, 6, 0, 'Et moi après @[Tahina Rakotomavo] ?'],
  [14, 5.5, 0, 'Gardez-moi une place dans la file.'],
  [1, 5, 0, 'On devrait en faire une soirée lecture.'],
  [16, 4.8, null, 'La troisième nouvelle m’a fait pleurer.'],
  [4, 4.6, 5, 'Celle du puits ?'],
  [16, 4.4, 6, 'Oui, celle-là.'],
  [1, 4.2, 7, 'Ne racontez pas la fin !'],
  [4, 4, 8, 'Promis.'],
  [16, 3.8, 9, 'Presque promis.'],
  [1, 3.6, 10, 'Je vous surveille.'],
  [12, 3, -1, 'Tout à fait d’accord avec toi.'],
];

export function seedComments(): StoredComment[] {
  // The 13 lines get the ids 501 to 513. The parent id 499 lies below them, so it matches none of
  // these comments.
  const idOf = (index: number) => 501 + index;
  // The order of LINES becomes the order in the store and so on the page, which is why the lines
  // run from oldest to newest. The line at position 6 answers 5, so its parentId is 506.
  return LINES.map(([memberId, hours, answers, body], index) => ({
    id: idOf(index),
    uuid: uuidOf('5', idOf(index)),
    reviewUuid: DISCUSSED,
    // -1 stands for a deleted comment.
    parentId: answers === null ? null : answers < 0 ? 499 : idOf(answers),
    memberId,
    body,
    created_at: daysAgo(hours / 24),
    reactions: new Map(
      index === 0
        ? [
            [1, 'heart'],
            [3, 'heart'],
            [4, 'heart'],
            [14, 'thumbsup'],
          ]
        : [],
    ),
  }));
}
