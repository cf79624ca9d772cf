import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { icons } from '../../testing/icons';
import { parseWeeklyHours, type WeekHours } from '../../utils/openingHours';
import { WeeklyHoursEditor } from './WeeklyHoursEditor';

function Page({ hours }: { hours: string }) {
  const [week, setWeek] = useState<WeekHours>(parseWeeklyHours(hours) ?? []);
  return <WeeklyHoursEditor schedule={week} onChange={setWeek} />;
}

const press = (label: string) => fireEvent.press(screen.getByLabelText(label));
const field = (label: string) => screen.getByLabelText(label);

test('a member sets the hours of a week', () => {
  render(<Page hours="Fermé" />);
  screen.getByText('Aperçu : Fermé');

  press('Ouvrir le Lun');
  const monday = screen.getByRole('checkbox', { name: 'Fermer le Lun', checked: true });
  expect(icons(monday)).toEqual(['circle-check']);
  fireEvent.changeText(field("Heure d'ouverture Matin Lun"), '');
  fireEvent.changeText(field("Heure d'ouverture Matin Lun"), '930');
  fireEvent(field("Heure d'ouverture Matin Lun"), 'blur');
  expect(field("Heure d'ouverture Matin Lun").props.value).toBe('09:30');
  press('Ajouter un créneau après-midi le Lun');
  screen.getByText(
    'Horaires du Lun incomplets ou invalides (au moins un créneau, fin après le début).',
  );

  // Without a blur: on phones, pressing a button leaves the focus in the field.
  fireEvent.changeText(field('Heure de fermeture Matin Lun'), '12');
  press('Appliquer les horaires du Lun à toute la semaine');
  screen.getByText('Aperçu : 7j/7 9h30-12h, 7j/7 14h-18h');

  press('Fermer le Dim');
  press('Retirer le créneau Matin du Sam');
  screen.getByText('Aperçu : Lun-Ven 9h30-12h, Lun-Ven 14h-18h, Sam 14h-18h');

  press('Ouvrir le Dim');
  expect(field("Heure d'ouverture Matin Dim").props.value).toBe('09:30');
  press('Retirer le créneau Après-midi du Sam');
  screen.getByText(/^Horaires du Sam/);
  press('Ajouter un créneau matin le Sam');
  screen.getByText(/Sam 8h-12h, Dim 9h30-12h, Dim 14h-18h$/);
});
