import { fireEvent, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { openScreen } from '../../../testing/openScreen';
import { SUPPORT_WHATSAPP } from '../../../utils/supportContacts';
import { FAQ_SECTIONS } from './faq';
import { HelpCenterScreen } from './HelpCenterScreen';

const search = (text: string) =>
  fireEvent.changeText(screen.getByLabelText('Rechercher une question dans la FAQ'), text);
const questions = () => screen.queryAllByRole('button', { name: /^(Déplier|Replier) la question/ });
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

test('a search finds questions by their answers too, in any case, and leaves the count alone', async () => {
  await openScreen('HelpCenter', HelpCenterScreen);
  await screen.findByText('19 questions dans 6 sections');
  expect(FAQ_SECTIONS.map(({ items }) => items.length)).toEqual([4, 3, 3, 2, 5, 2]);

  search(' FITENY ');
  expect(questions()).toHaveLength(1);
  expect(screen.getByRole('header', { name: 'Compte & Profil' })).toBeVisible();
  expect(screen.getByText('19 questions dans 6 sections')).toBeVisible();
  press(/^Déplier la question : Comment changer la langue/);
  expect(screen.getByText(/Certaines pages restent en français/)).toBeVisible();

  search('l’épingler');
  expect(questions()).toHaveLength(1);
  search('xyz');
  expect(questions()).toHaveLength(0);
  press('Réinitialiser la recherche');
  expect(questions()).toHaveLength(19);
  search('   ');
  expect(questions()).toHaveLength(19);
  press('Effacer la recherche');
});

test('cards open and close each for itself, and the support is a press away', async () => {
  await openScreen('HelpCenter', HelpCenterScreen);
  await screen.findByText('Aide & FAQ');
  press(/Déplier.*numéro de téléphone/);
  press(/Déplier.*en retard/);
  press(/Replier.*numéro de téléphone/);
  expect(screen.queryByText(/sert à vous connecter/)).toBeNull();
  expect(screen.getByText(/Cela arrive à tout le monde/)).toBeVisible();

  const opened = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error());
  press('Contacter le support sur WhatsApp');
  await screen.findByText(/^Impossible d'ouvrir WhatsApp/);
  expect(opened).toHaveBeenCalledWith(SUPPORT_WHATSAPP);
});
