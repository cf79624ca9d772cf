import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

import type { Titles } from '../../components/pages/Page';
import type { RequiredRole } from './guards';

interface Options extends Titles {
  path?: string;
  guard?: RequiredRole;
  /** Shows list placeholders while the screen's code loads. */
  isList?: boolean;
  presentation?: NativeStackNavigationOptions;
}

type Key<Params> = keyof NonNullable<Params> & string;

type OptionsFor<Params> = Options & {
  /** The parameter that names the record shown; of several, the first that is set. */
  id?: Key<Params> | Key<Params>[];
  /** Parameters that a link may set, as in "?mode=review". */
  query?: Key<Params>[];
};

export interface Row<Params> extends Options {
  /** The module exports the route's name with "Screen": `BookDetailScreen`. */
  load: () => Promise<unknown>;
  id?: string | string[];
  query?: string[];
  /** Never set: it only carries the type of the parameters. */
  params?: [Params];
}

// `load` gives `unknown`, since screens take their types from the table: a type here would be circular.
export const page = <Params = undefined>(
  load: () => Promise<unknown>,
  options?: OptionsFor<Params>,
): Row<Params> => ({ load, ...options });
