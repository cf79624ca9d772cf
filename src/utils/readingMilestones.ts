/**
 * Finds the milestone that a growing count of books has just crossed and gives its message and
 * emoji. detectMilestone returns the first match in this table, so the rows must stay in rising
 * order: from 4 to 12 books both 5 and 10 are crossed, and 5 is returned.
 */
export const MILESTONE_MESSAGES: readonly [books: number, message: string][] = [
  [1, "Votre premier livre de l'année — felicitations !"],
  [5, 'Cinq livres déjà — la machine est lancée.'],
  [10, 'Dix livres ! Vous êtes sur une belle lancée.'],
  [15, 'Quinze — la régularité paie.'],
  [20, 'Vingt livres, impressionnant !'],
  [25, 'Le quart de cent — bravo !'],
  [50, 'La moitié du cent, quel rythme !'],
  [75, 'Soixante-quinze — on approche du sommet.'],
  [100, 'CENT livres. Vous êtes une légende de la bibliothèque.'],
];

export interface MilestoneResult {
  reached: true;
  milestone: number;
  message: string;
  emoji: string;
}

type Count = number | string | null | undefined;

function emojiOf(milestone: number): string {
  if (milestone >= 50) return '🏆';
  return milestone === 25 ? '🌟' : '🎉';
}

export function detectMilestone(previous: Count, current: Count): MilestoneResult | null {
  // Missing or unreadable counts become 0; "3" becomes 3.
  const before = Number(previous) || 0;
  const now = Number(current) || 0;
  // The old count is excluded and the new one included: 4 to 5 reaches 5, but 5 to 5 or a falling
  // count reaches nothing.
  const crossed = MILESTONE_MESSAGES.find(([milestone]) => before < milestone && milestone <= now);
  if (!crossed) return null;
  const [milestone, message] = crossed;
  return { reached: true, milestone, message, emoji: emojiOf(milestone) };
}
