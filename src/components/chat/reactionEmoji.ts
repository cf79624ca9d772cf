/** What messages are reacted to with, in this order. */
export const REACTION_EMOJI = ['👍', '❤️', '😂', '😮', '😢'];

