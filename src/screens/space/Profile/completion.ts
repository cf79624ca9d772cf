import type { User } from '../../../api/auth';
import { DAY } from '../../../utils/durations';
import { missingInProfile, PROFILE_ITEMS, type ProfileItem } from '../../../utils/missingInProfile';

const POSITION = 'position sur la carte';

const REASONS = new Map<ProfileItem, string>([
  ['photo', 'pour personnaliser votre présence'],
  ['bio', 'pour vous présenter à la communauté'],
  ['genres préférés', 'pour des recommandations sur mesure'],
  ['ville', 'pour trouver des livres près de chez vous'],
]);

function daysSinceJoining({ joined_at, created_at }: User, now: number): number {
  const joined = joined_at ?? created_at;
  return joined ? Math.floor((now - Date.parse(joined)) / DAY) : 0;
}

interface Completion {
  missing: ProfileItem[];
  done: number;
  isPositionAlone: boolean;
  title: string;
  text: string;
}

export function completionOf(user: User, now: number): Completion | null {
  const missing = missingInProfile(user);
  if (missing.length === 0) return null;
  const done = PROFILE_ITEMS.length - missing.length;
  const isPositionAlone = missing.length === 1 && missing[0] === POSITION;
  const [title, text] = textsOf(missing, done, daysSinceJoining(user, now));
  return { missing, done, isPositionAlone, title, text };
}

function textsOf(
  missing: ProfileItem[],
  done: number,
  days: number,
): [title: string, text: string] {
  const list = missing.join(', ');
  const [first] = missing;
  const lacksPosition = missing.includes(POSITION);
  if (missing.length === 1) {
    return lacksPosition
      ? [
          'Épinglez votre position sur la carte',
          'Activez « Les livres près de moi » et apparaissez sur la carte communautaire.',
        ]
      : [
          "Plus qu'une étape !",
          `Ajoutez ${first === 'genres préférés' ? 'vos' : 'votre'} ${first} ${REASONS.get(first!)}.`,
        ];
  }
  if (missing.length >= 4) {
    return days <= 7
      ? [
          'Bienvenue ! Personnalisez votre expérience',
          lacksPosition
            ? "Épinglez d'abord votre position sur la carte, puis photo, bio et genres."
            : 'Photo, bio, genres préférés et ville pour tirer le meilleur de Tezi Varandel.',
        ]
      : [
          'Votre profil est presque vide',
          lacksPosition
            ? 'Épinglez votre position (essentiel) + photo, bio, genres et ville.'
            : 'Photo, bio, genres et ville pour débloquer recommandations et livres près de vous.',
        ];
  }
  return days > 7
    ? [
        `${done}/${PROFILE_ITEMS.length} champs complétés`,
        lacksPosition
          ? `Plus que ${list} — épinglez votre position en priorité.`
          : `Plus que ${list} pour un profil complet.`,
      ]
    : [
        'Complétez votre profil',
        `Il manque : ${list}.${lacksPosition ? ' Pensez à épingler votre position !' : ''}`,
      ];
}
