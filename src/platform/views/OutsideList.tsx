import type { ReactNode } from 'react';

export const OutsideList = ({ children }: { children: ReactNode }) => children;
