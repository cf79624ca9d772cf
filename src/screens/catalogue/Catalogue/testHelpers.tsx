import { act, fireEvent, screen } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import { openScreen } from '../../../testing/openScreen';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { CatalogueScreen } from './CatalogueScreen';
import type { CatalogueParams } from './useCatalogueControls';

export const LIST = 'GET /api/books?';

// The map has a light and a dark look.
const Themed = () => (
  <ThemeProvider>
    <CatalogueScreen />
  </ThemeProvider>
);
export const open = (params?: CatalogueParams, phone?: string) =>
  openScreen('Catalogue', Themed, { params, phone });
export const offline = () => Promise.reject(new TypeError('offline'));
/** The value of one query parameter in each request for the list. */
export const listed = (asked: string[], part: string) =>
  asked
    .filter((request) => request.startsWith(LIST))
    .map((request) => new URLSearchParams(request.slice(LIST.length)).get(part));

export const type = (text: string) =>
  fireEvent.changeText(screen.getByLabelText('Rechercher un livre ou un auteur'), text);
export const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
export const card = (title: string) =>
  screen.findByRole('button', { name: new RegExp(`^${title} par `) });
export const reachEnd = () => act(() => screen.UNSAFE_getByType(FlatList).props.onEndReached());
