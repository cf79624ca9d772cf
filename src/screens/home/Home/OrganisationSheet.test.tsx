import { screen, waitFor } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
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
    data: {
      phone: '020 22 333',
      total_books: 0,
      total_members: 12,
      total_reviews: 7,
      total_borrows: 30,
      total_relays: 4,
    },
  });
  await openScreen('Home', Sheet);
  await screen.findByText('020 22 333');
  reads('0 | Livres | 12 | Membres | 7 | Revues | 30 | Emprunts');
  reads('4 | Relais actifs | - | Contributeurs');
});

test('without an answer the sheet says nothing of the association', async () => {
  const asked = answerWith({ success: false });
  await openScreen('Home', Sheet);
  await waitFor(() => expect(asked).toContain('GET /api/organization'));
  expect(screen.queryByText('Informations')).toBeNull();
  expect(figures()).toEqual(['-', '-', '-', '-', '-', '-']);
});
