import type { Condition } from '../../src/api/books';

const CONDITIONS: Condition[] = ['Neuf', 'Bon état', 'Acceptable', 'Usé'];

/** The condition that a request names, if it is one of the four. */
export const conditionNamed = (value: unknown) => CONDITIONS.find((each) => each === value);
