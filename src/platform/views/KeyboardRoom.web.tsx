import type { ReactNode } from 'react';

/** Browsers make the page smaller themselves. */
export const KeyboardRoom = ({ children }: { children: ReactNode }) => children;
