import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, screen } from '@testing-library/react-native';

import { TeziAlert } from '../../../feedback/TeziAlert';
import { open, press, search } from './testHelpers';

afterEach(async () => {
  jest.restoreAllMocks();
  await AsyncStorage.clear();
});

test('the search leads to pages and settings, and knows who looks after what', async () => {
  const navigation = await open('03', { initialTab: 'account' });
  await press("Rechercher dans l'Espace");
  search('theme');
  screen.getByText('Aucun résultat pour « theme ».');
  search('dashboard');
  screen.getByText('Aucun résultat pour « dashboard ».');
  search('  ');
  screen.getByRole('tab', { name: 'Profil' });
  for (const [text, entry, page] of [
    [' FICHE ', 'Fiche de préparation', 'RelayPrepSheet'],
    ['vie', 'Notifications & Vie privée', 'Privacy'],
    ['faq', 'Aide & FAQ', 'HelpCenter'],
    ['annuel', 'Récap annuel', 'AnnualRecap'],
  ] as const) {
    search(text);
    await press(entry);
    expect(navigation.getCurrentRoute()?.name).toBe(page);
    act(() => navigation.goBack());
  }
  const question = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  for (const [entry, title] of [
    ['Se déconnecter', 'Déconnexion'],
    ['Désactiver mon compte', 'Désactiver mon compte'],
    ['Supprimer mon compte', 'Supprimer mon compte'],
  ] as const) {
    search(entry);
    await press(entry);
    expect(question.mock.lastCall?.[0]).toMatchObject({ title });
  }
  for (const [entry, tab] of [
    ['Streak de lecture', 'Profil'],
    ['Langue', 'Réglages'],
    ['Mes badges', 'Profil'],
    ['Thème', 'Réglages'],
    ['Objectif annuel', 'Profil'],
    ['Changer le mot de passe', 'Réglages'],
  ] as const) {
    search(entry);
    await press(entry);
    expect(screen.getByRole('tab', { name: tab })).toBeSelected();
  }
});
