import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { createRef } from 'react';
import { FlatList, Text } from 'react-native';

import { PaginatedFlatList } from './PaginatedFlatList';

const TEXTS = [
  'Misérables',
  'Aucun livre',
  'Connexion indisponible.',
  'Réessayer',
  'Chargement…',
  '— fin de la liste —',
];

interface State {
  data?: string[];
  loading?: boolean;
  loadingMore?: boolean;
  hasMore?: boolean;
  error?: string;
  onRetry?: () => void;
  onEndReached?: () => void;
}

const retry = jest.fn();
const error = 'Connexion indisponible.';
const rows = { data: ['Misérables'] };

const draw = (state: State) =>
  render(
    <PaginatedFlatList
      data={[]}
      renderItem={({ item }) => <Text>{item}</Text>}
      keyExtractor={(item) => item}
      ListEmptyComponent={<Text>Aucun livre</Text>}
      {...state}
    />,
  );

test.each<[State, string[]]>([
  [{ ...rows, loading: true, error }, []],
  [{ error }, [error]],
  [{ error, onRetry: retry }, [error, 'Réessayer']],
  [{ ...rows, error, hasMore: true }, ['Misérables']],
  [{}, ['Aucun livre']],
  [{ hasMore: true }, ['Aucun livre']],
  [{ ...rows, hasMore: true }, ['Misérables']],
  [{ ...rows, loadingMore: true, hasMore: false }, ['Misérables', 'Chargement…']],
  [rows, ['Misérables', '— fin de la liste —']],
])('%j shows %j', (state, texts) => {
  draw(state);
  expect(TEXTS.filter((text) => screen.queryByText(text))).toEqual(texts);
  expect(screen.queryByLabelText('Chargement en cours') !== null).toBe(state.loading ?? false);
});

test('a list that could not load is asked for again by the button or a pull, not by itself', () => {
  const loadMore = jest.fn();
  draw({ error, onRetry: retry, onEndReached: loadMore });
  fireEvent.press(screen.getByText('Réessayer'));
  expect(retry).toHaveBeenCalledWith();
  const list = screen.UNSAFE_getByType(FlatList);
  list.props.refreshControl!.props.onRefresh!();
  expect(retry).toHaveBeenCalledTimes(2);
  list.props.onEndReached?.({ distanceFromEnd: 0 });
  expect(loadMore).not.toHaveBeenCalled();
});

test('a row draws again only when it has changed itself', () => {
  const drawn: string[] = [];
  const renderItem = ({ item }: { item: { id: string } }) => {
    drawn.push(item.id);
    return <Text>{item.id}</Text>;
  };
  const list = (data: { id: string }[]) => (
    <PaginatedFlatList data={data} renderItem={renderItem} keyExtractor={({ id }) => id} />
  );
  const [a, b] = [{ id: 'a' }, { id: 'b' }];
  const { rerender } = render(list([a, b]));
  expect(drawn).toEqual(['a', 'b']);
  rerender(list([a, { ...b }, { id: 'c' }]));
  expect(drawn).toEqual(['a', 'b', 'b', 'c']);
});

test('a sought row comes into view once, not each time the list loads again', async () => {
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockImplementation(() => {});
  const list = (data: string[]) => (
    <PaginatedFlatList
      data={data}
      renderItem={({ item }) => <Text>{item}</Text>}
      keyExtractor={(item) => item}
      isSought={(item) => item === 'Nour'}
    />
  );
  const { rerender } = render(list(['Aina']));
  expect(scroll).not.toHaveBeenCalled();
  rerender(list(['Aina', 'Nour']));
  rerender(list(['Lova', 'Aina', 'Nour']));
  expect(scroll.mock.calls).toEqual([[expect.objectContaining({ index: 1 })]]);

  // Further down, a row can be reached only once those before it are drawn.
  const drawn = screen.UNSAFE_getByType(FlatList).props;
  drawn.onScrollToIndexFailed!({} as never);
  drawn.onContentSizeChange!(360, 2000);
  await waitFor(() => expect(scroll).toHaveBeenCalledTimes(2));
  expect(scroll).toHaveBeenLastCalledWith(expect.objectContaining({ index: 2 }));
});

test('rows in another order are read from their beginning; a page may also scroll them itself', () => {
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToOffset').mockReturnValue();
  const rows = createRef<FlatList<string>>();
  const list = (arrangement: string) => (
    <PaginatedFlatList
      ref={rows}
      data={['Aina', 'Nour']}
      renderItem={({ item }) => <Text>{item}</Text>}
      arrangement={arrangement}
    />
  );
  const { rerender } = render(list('par titre'));
  scroll.mockClear();
  rerender(list('par titre'));
  expect(scroll).not.toHaveBeenCalled();
  rerender(list('par date'));
  expect(scroll).toHaveBeenCalledWith(expect.objectContaining({ offset: 0 }));
  rows.current?.scrollToOffset({ offset: 40 });
  expect(scroll).toHaveBeenLastCalledWith({ offset: 40 });
});
