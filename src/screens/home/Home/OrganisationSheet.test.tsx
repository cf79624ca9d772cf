import { screen, waitFor } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { OrganisationSheet } from './OrganisationSheet';

const Sheet = () => <OrganisationSheet visible onClose={jest.fn()} />;
const answerWith = (body: object) =>
  interrupt((request) => (request.endsWith('/organization') ? Response.json(body) : undefined));
const figures = () => screen.getAllByText(/^(\d+|-)$/).map(({ props }) => String(props.children));

afterEach(() => jest.restoreAllMocks());

test("the association's address and its six figures", async () => {
  await openScreen('Home', Sheet);
  await screen.findByText('contact@tezi-varandel.example');
  expect(figures().filter((figure) => Number(figure) > 0)).toHaveLength(6);
});

test('a figure of 0 is one; a missing figure and a missing address are none', async () => {
  answerWith({
    success: true,
    data: { name: 'Tezi', phone: '020 22 333', total_books: 0, total_members: 12 },
  });
  await openScreen('Home', Sheet);
  await screen.findByText('020 22 333');
  expect(figures()).toEqual(['0', '12', '-', '-', '-', '-']);
});

test('without an answer the sheet says nothing of the association', async () => {
  const asked = answerWith({ success: false });
  await openScreen('Home', Sheet);
  await waitFor(() => expect(asked).toContain('GET /api/organization'));
  expect(screen.queryByText('Informations')).toBeNull();
  expect(figures()).toEqual(['-', '-', '-', '-', '-', '-']);
});
