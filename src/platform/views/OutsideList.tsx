import type { ReactNode } from 'react';

/** A phone's Modal leaves the list that it stands in by itself. */
export const OutsideList = ({ children }: { children: ReactNode }) => children;
