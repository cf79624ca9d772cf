export const REACTION_EMOJI = ['👍', '❤️', '😂', '😮', '😢'];
