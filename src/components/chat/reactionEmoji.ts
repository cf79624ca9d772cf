/** What messages are reacted to with, in this order. */
export const REACTION_EMOJI = ['👍', '❤️', '😂', '😮', '😢'];

export const reactionCount = (count: number) => `${count} réaction${count > 1 ? 's' : ''}`;
