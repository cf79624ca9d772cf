import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text, View } from 'react-native';

import { Input } from '../components/inputs/Input';
import { useForm } from './useForm';
import { createSheetEntries, SheetEntries } from './useSheetEntries';

interface Book {
  title: string;
  author: string;
}

let finish: (isSaved: boolean) => void;
const closed = jest.fn();

function BookForm({ book }: { book: Book }) {
  const form = useForm<Book>({
    start: book,
    check: ({ author }) => (author ? {} : { author: 'Auteur requis' }),
  });
  const save = async () => {
    if (await form.submit(() => new Promise<boolean>((resolve) => (finish = resolve)))) closed();
  };
  return (
    <>
      <Input label="Titre" {...form.field('title')} />
      <Input label="Auteur" {...form.field('author')} />
      <Text onPress={save}>{form.isDirty ? 'Enregistrer' : 'Rien à enregistrer'}</Text>
    </>
  );
}

const form = (book: Book, key = 'a') => (
  <View>
    <BookForm key={key} book={book} />
  </View>
);
const input = (label: string) => screen.getByLabelText(label);
const type = (label: string, text: string) => fireEvent.changeText(input(label), text);
const shown = () => ['Titre', 'Auteur'].map((label) => input(label).props.value as string);
const press = (text: string) => fireEvent.press(screen.getByText(text));
const answer = (isSaved: boolean) => act(async () => finish(isSaved));

beforeEach(() => closed.mockClear());

test('untouched fields follow the record, a saved form has nothing left to save', async () => {
  render(form({ title: 'Ny Nofy', author: 'Hary' }));
  type('Titre', 'Ny Nofiko');
  type('Auteur', 'Soa');
  type('Auteur', 'Hary');
  screen.rerender(form({ title: 'Nofy', author: 'Hary Rabe' }));
  expect(shown()).toEqual(['Ny Nofiko', 'Hary Rabe']);

  press('Enregistrer');
  expect(input('Titre').props.editable).toBe(false);
  await answer(false);
  expect(closed).not.toHaveBeenCalled();
  press('Enregistrer');
  await answer(true);
  expect(closed).toHaveBeenCalledTimes(1);
  screen.getByText('Rien à enregistrer');
  expect(shown()).toEqual(['Ny Nofiko', 'Hary Rabe']);
  screen.rerender(form({ title: 'Ny Nofinay', author: 'Hary Rabe' }));
  expect(shown()).toEqual(['Ny Nofinay', 'Hary Rabe']);
});

test('a wrong field is named and keeps the form here; a late save does not reach the next form', async () => {
  render(form({ title: 'Ny Nofy', author: 'Hary' }));
  type('Auteur', '');
  press('Enregistrer');
  screen.getByText('Auteur requis');
  type('Auteur', 'Soa');
  press('Enregistrer');
  screen.rerender(form({ title: 'Zazavavindrano', author: 'Anonyme' }, 'b'));
  await answer(true);
  expect(closed).not.toHaveBeenCalled();
  expect(shown()).toEqual(['Zazavavindrano', 'Anonyme']);
});

test.each([
  ['closes', true],
  ['has been closed already', false],
])('a sheet that was saved while another page covered it %s', async (_what, isOpen) => {
  const sheet = createSheetEntries();
  render(<SheetEntries value={sheet}>{form({ title: 'Ny Nofy', author: 'Hary' })}</SheetEntries>);
  type('Titre', 'Nofy');
  press('Enregistrer');
  screen.unmount();
  if (!isOpen) sheet.close();
  await answer(true);
  expect(closed).toHaveBeenCalledTimes(isOpen ? 1 : 0);
});
