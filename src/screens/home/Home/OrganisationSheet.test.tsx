import { render, screen } from '@testing-library/react-native';

import type { Organization } from '../../../api/places';
import { OrganisationSheet } from './OrganisationSheet';

const open = (organization?: Organization) =>
  render(<OrganisationSheet visible onClose={jest.fn()} organization={organization} />);
const figures = () => screen.getAllByText(/^(\d+|-)$/).map(({ props }) => String(props.children));

test('nothing is said of an association that has not been loaded', () => {
  open();
  expect(screen.queryByText('Informations')).toBeNull();
  expect(figures()).toEqual(['-', '-', '-', '-', '-', '-']);
});

test('a figure of 0 is one, a missing figure and a missing address are none', () => {
  open({ name: 'Tezi', email: 'bureau@exemple.mg', address: '', total_books: 0, total_members: 12 });
  screen.getByText('bureau@exemple.mg');
  expect(figures()).toEqual(['0', '12', '-', '-', '-', '-']);
});
