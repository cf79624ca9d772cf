import { Alert, Platform } from 'react-native';

import { alert } from './alert';

test.each([
  ['android', ['Épingler', 'Modifier', 'Supprimer']],
  ['ios', ['Épingler', 'Modifier', 'Supprimer', 'Annuler']],
] as const)(
  '%s, which may show three buttons at most, offers all that can be done',
  (os, shown) => {
    jest.replaceProperty(Platform, 'OS', os);
    const system = jest.spyOn(Alert, 'alert').mockImplementation(() => undefined);
    const choices = ['Épingler', 'Modifier', 'Supprimer'].map((text) => ({ text }));
    alert('Message', os, [...choices, { text: 'Annuler', style: 'cancel' }], { cancelable: true });
    expect(system.mock.lastCall![2]!.map(({ text }) => text)).toEqual(shown);
    jest.restoreAllMocks();
  },
);
