import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { organization, type OrganizationChanges } from '../../../api/organization';
import { places } from '../../../api/places';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminOrganizationScreen } from './AdminOrganizationScreen';

jest.mock('expo-location', () => ({
  requestForegroundPermissionsAsync: async () => ({ granted: false }),
}));

const open = () =>
  openScreen('AdminOrganization', AdminOrganizationScreen, {
    phone: '034 00 000 06',
    from: 'AdminDashboard',
  });
const refused = () =>
  Response.json({ success: false, message: 'Le service se repose.' }, { status: 400 });

afterEach(() => jest.restoreAllMocks());

test('nothing can be saved over a record that was not read; a refusal keeps what is typed', async () => {
  let isResting = false;
  let reply = refused;
  interrupt((request) =>
    isResting && /^(GET|PUT) \/api\/organization$/.test(request)
      ? Promise.resolve().then(() => reply())
      : undefined,
  );
  const navigation = await open();
  await screen.findByText('Enregistrer');
  // The copy from the last visit must not be edited either.
  isResting = true;
  act(() => navigation.goBack());
  act(() => navigation.navigate('AdminOrganization'));
  await screen.findByText('Le service se repose.');
  screen.getByText('Erreur');
  expect(screen.queryByText('Enregistrer')).toBeNull();

  isResting = false;
  fireEvent.press(screen.getByText('Réessayer'));
  const description = await screen.findByLabelText('Description');
  fireEvent.changeText(description, ' Des livres pour tous ');
  for (const [label, wrong, told] of [
    ['Nom (obligatoire)', ' ', "Le nom de l'organisation est requis."],
    ['Email', 'tezi@example', "Format d'email invalide."],
  ] as const) {
    const field = screen.getByLabelText(label);
    const { value } = field.props;
    fireEvent.changeText(field, wrong);
    fireEvent.press(screen.getByText('Enregistrer'));
    await screen.findByText(told);
    fireEvent.changeText(field, value);
  }
  const owner = await screen.findByLabelText(/^Sélectionner Hasina Raveloarison comme/);
  fireEvent.press(owner);
  expect(owner).toBeSelected();
  fireEvent.press(owner);
  expect(owner).not.toBeSelected();
  fireEvent.press(owner);
  fireEvent.press(screen.getByLabelText('Effacer les coordonnées'));
  await screen.findByText('Coordonnées effacées.');
  screen.getByText('Non définie');
  isResting = true;
  fireEvent.press(screen.getByText('Enregistrer'));
  await screen.findByText('Le service se repose.');
  for (const [answer, told] of [
    [() => Response.json({ success: false }), 'Erreur'],
    [() => Promise.reject(new TypeError()), 'Erreur réseau'],
  ] as const) {
    reply = answer as typeof refused;
    await waitFor(() => expect(screen.getByLabelText('Enregistrer')).toBeEnabled());
    fireEvent.press(screen.getByText('Enregistrer'));
    await screen.findByText(told);
  }
  expect(description).toHaveProp('value', ' Des livres pour tous ');

  isResting = false;
  fireEvent.press(screen.getByText('Enregistrer'));
  await screen.findByText('Informations enregistrées.');
  expect(bodiesOf('PUT').at(-1)).toEqual({
    name: 'Tezi Varandel',
    description: 'Des livres pour tous',
    email: 'contact@tezi-varandel.example',
    phone: '034 00 000 00',
    whatsapp: '+261 34 00 000 00',
    address: 'Escalier de Rainandriamampandry, Faravohitra, Antananarivo',
    latitude: null,
    longitude: null,
    default_owner_id: 6,
  });
});

test('a form that was left open saves what was typed, and leaves what a colleague has saved', async () => {
  let isCut = true;
  interrupt((request) => (isCut && request.endsWith('/admins') ? refused() : undefined));
  await open();
  const askAgain = await screen.findByText('Réessayer');
  isCut = false;
  fireEvent.press(askAgain);
  await screen.findByLabelText(/^Sélectionner Hasina Raveloarison comme/);
  fireEvent.changeText(await screen.findByLabelText('Description'), 'Des livres pour tous');
  const { data = {} } = await places.organization();
  const fieldsOf = (known: object) => ({ ...known, default_owner_id: null }) as OrganizationChanges;
  const typed = { ...fieldsOf(data), phone: '034 99 999 99' };
  await organization.save({ before: data, typed, fieldsOf });
  fireEvent.press(screen.getByText('Enregistrer'));
  await screen.findByText('Informations enregistrées.');
  expect((await places.organization()).data).toMatchObject({
    description: 'Des livres pour tous',
    phone: '034 99 999 99',
  });
  expect(screen.getByLabelText('Téléphone')).toHaveProp('value', '034 99 999 99');
});

test('the address of the latest point replaces what was typed', async () => {
  const answers: ((address: string) => void)[] = [];
  interrupt((request) =>
    request.includes('/reverse')
      ? new Promise((resolve) =>
          answers.push((address) => resolve(Response.json({ display_name: address, address: {} }))),
        )
      : undefined,
  );
  const navigation = await open();
  const address = await screen.findByLabelText('Adresse');
  fireEvent.press(screen.getByText('Ma position'));
  await screen.findByText(/^Permission de localisation refusée/);
  fireEvent.press(await screen.findByText('Ouvrir la carte'));
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'LocationPicker',
      params: { initialLat: -18.9079, initialLng: 47.5289, returnScreen: 'AdminOrganization' },
    }),
  );
  act(() => navigation.goBack());
  const pick = async (pickedLat: number) => {
    const known = answers.length;
    act(() => navigation.navigate('AdminOrganization', { pickedLat, pickedLng: 47.5 }));
    await waitFor(() => expect(answers).toHaveLength(known + 1));
  };
  fireEvent.changeText(address, 'Villa des Livres');
  await pick(-18.9);
  await pick(-18.8);
  await act(async () => answers[0]!('Rue du Premier'));
  await act(async () => answers[1]!('Rue du Second'));
  await waitFor(() => expect(address).toHaveProp('value', 'Rue du Second'));
  await screen.findByText('Adresse trouvée.');
  screen.getByText('-18.80000, 47.50000');
  expect(screen.queryByText('Ouvrir la carte')).toBeNull();
  await pick(-18.7);
  await act(async () => answers[2]!(''));
  await screen.findByText(/^Position enregistrée \(adresse indéterminée/);
  expect(address).toHaveProp('value', 'Rue du Second');
});

test.each([null, {}])(
  'on the first day, when the record is %j, the form is empty',
  async (data) => {
    interrupt((request) => {
      if (request === 'GET /api/organization') return Response.json({ success: true, data });
      return request.endsWith('/admins') ? Response.json({ success: true, data: [] }) : undefined;
    });
    await open();
    expect(await screen.findByLabelText('Description')).toHaveProp('value', '');
    await screen.findByText(/^Aucun super_admin actif trouvé\./);
  },
);
