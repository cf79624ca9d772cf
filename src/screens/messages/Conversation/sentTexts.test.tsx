import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { enqueue, readQueue } from '../../../api/client/offlineStore';
import { messages } from '../../../api/messages';
import { flushOfflineQueue } from '../../../session/offlineQueue';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { TAHINA, open, press, write } from './testHelpers';

jest.mock('expo-image-picker', () => ({
  requestMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  launchImageLibraryAsync: async () => ({ assets: [{ uri: 'blob:photo' }] }),
}));

afterEach(() => jest.restoreAllMocks());

test('a picture shows once it has been sent', async () => {
  interrupt((request) =>
    request === 'GET blob:small' ? new Response(new Uint8Array([0xff, 0xd8, 0xff])) : undefined,
  );
  await open();
  await screen.findByText('Tu passes samedi ?');
  await waitFor(() => expect(screen.getByLabelText('Joindre une image')).toBeEnabled());
  await press('Joindre une image');
  await screen.findByLabelText(/^Image envoyée par vous\./);
});

test('a text that did not leave stays in the conversation, and goes out at the second try', async () => {
  let isCut = true;
  interrupt((request) =>
    isCut && request.startsWith('POST /api/messages')
      ? Response.json({ success: false, message: 'Trop de messages.' })
      : undefined,
  );
  await open();
  await write('  À demain  ');
  await screen.findByText('Trop de messages.');
  await screen.findByRole('button', { name: /^Vous : À demain — .*, Échec d'envoi$/ });
  expect(screen.getAllByLabelText(/Échec d'envoi$/)).toHaveLength(1);
  isCut = false;
  await press('Renvoyer le message : À demain');
  await screen.findByRole('button', { name: /^Vous : À demain — .*, Envoyé$/ });
});

test('a text whose answer was lost is not sent again', async () => {
  const asked = interrupt((request, answer) =>
    request.startsWith('POST /api/messages') ? loseAnswer(answer) : undefined,
  );
  await open();
  await write('Une seule fois');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  await act(() => flushOfflineQueue());
  await act(() => flushOfflineQueue());
  expect(asked.filter((request) => request.startsWith('POST /api/messages'))).toHaveLength(1);
});

test('a text on a slow network shows too when the page is left and opened again', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  interrupt((request, answer) =>
    request.startsWith('POST /api/messages') ? gate.then(answer) : undefined,
  );
  await open();
  await write('Tout de suite');
  await waitFor(async () => expect(await readQueue()).toHaveLength(1));
  screen.unmount();
  await open();
  await screen.findByRole('button', { name: /^Vous : Tout de suite — .*, Envoi…$/ });
  pass();
  await screen.findByRole('button', { name: /^Vous : Tout de suite — .*, Envoyé$/ });
});

test('who deletes a text whose answer was lost reads that it may have arrived', async () => {
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  let isCut = false;
  interrupt((request, answer) => {
    if (isCut) return Promise.reject(new TypeError('Network request failed'));
    if (!request.startsWith('POST /api/messages')) return undefined;
    isCut = true;
    return loseAnswer(answer);
  });
  await open();
  // A page that still loads could already hold the text.
  await screen.findByText('Tu passes samedi ?');
  await write('Trop vite');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  fireEvent(await screen.findByRole('button', { name: /^Vous : Trop vite/ }), 'longPress');
  await act(async () =>
    menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Supprimer')?.onPress?.(),
  );
  await waitFor(() => expect(screen.queryByText('Trop vite')).toBeNull());
  await screen.findByText(/^Ce message est peut-être déjà arrivé/);
});

test('what was written without a connection shows when the page opens again, and all of it leaves', async () => {
  let isCut = true;
  interrupt((request) =>
    isCut && request.startsWith('POST /api/messages')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  await open();
  for (const count of [1, 2]) {
    await write('Allô ?');
    await waitFor(() => expect(screen.getAllByText('Allô ?')).toHaveLength(count));
  }
  await waitFor(async () => expect(await readQueue()).toHaveLength(2));
  screen.unmount();
  await open();
  await waitFor(() => expect(screen.getAllByLabelText(/Allô .*Envoi…$/)).toHaveLength(2));
  isCut = false;
  await act(() => flushOfflineQueue());
  const { data = [] } = await messages.list(TAHINA, 1, 30);
  expect(data.filter(({ content }) => content === 'Allô ?')).toHaveLength(2);
});

test('an answer to a text that waits for a connection does not name it: the service does not have it', async () => {
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  interrupt((request) =>
    request.startsWith('POST /api/messages')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  await open();
  await write('Allô ?');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  fireEvent(await screen.findByRole('button', { name: /^Vous : Allô/ }), 'longPress');
  act(() => void menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Répondre')?.onPress?.());
  await screen.findByLabelText('Message à Tahina. Réponse à Vous');
  await write('Toujours là ?');
  await waitFor(async () => expect(await readQueue()).toHaveLength(2));
  const bodies = (await readQueue()).map(({ options }) => JSON.parse(options.body!));
  expect(bodies).toEqual([{ content: 'Allô ?' }, { content: 'Toujours là ?' }]);
});

test('an unsent text that the service refuses can be sent by hand, also after a restart', async () => {
  const replies = [
    () => Promise.reject(new TypeError('Network request failed')),
    () => Response.json({ success: false, message: 'Trop de messages.' }),
  ];
  interrupt((request) =>
    request.startsWith('POST /api/messages') ? replies.shift()?.() : undefined,
  );
  await open();
  await write('Plus tard');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  await act(() => flushOfflineQueue());
  await screen.findByRole('button', { name: 'Renvoyer le message : Plus tard' });
  screen.unmount();
  await open();
  await press('Renvoyer le message : Plus tard');
  await screen.findByRole('button', { name: /^Vous : Plus tard — .*, Envoyé$/ });
  await waitFor(async () => expect(await readQueue()).toEqual([]));
});

test('a text that was sent by hand does not leave again, though the page has closed meanwhile', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  let tries = 0;
  interrupt((request, answer) => {
    if (!request.startsWith('POST /api/messages')) return undefined;
    tries += 1;
    return tries === 1 ? Response.json({ success: false, message: 'Non.' }) : gate.then(answer);
  });
  await open();
  await write('Une fois');
  await press('Renvoyer le message : Une fois');
  await waitFor(() => expect(tries).toBe(2));
  screen.unmount();
  pass();
  await waitFor(async () => expect(await readQueue()).toEqual([]));
});

test('a refused text whose second try arrived, without an answer, does not stay beside it', async () => {
  let isCut = false;
  let tries = 0;
  interrupt((request, answer) => {
    if (isCut && request.includes('page=1')) return Promise.reject(new TypeError('offline'));
    if (!request.startsWith('POST /api/messages')) return undefined;
    tries += 1;
    return tries === 1 ? Response.json({ success: false, message: 'Non.' }) : loseAnswer(answer);
  });
  await open();
  await write('Deux fois');
  await screen.findByText('Non.');
  isCut = true;
  await press('Renvoyer le message : Deux fois');
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
  isCut = false;
  screen.unmount();
  await open();
  await screen.findByRole('button', { name: /^Vous : Deux fois — .*, Envoyé$/ });
  await waitFor(async () => expect(await readQueue()).toEqual([]));
  expect(screen.getAllByText('Deux fois')).toHaveLength(1);
});

test('a refused text that is there at the second try is not called failed once its answer is lost', async () => {
  let lose = () => {};
  const gate = new Promise<void>((resolve) => (lose = resolve));
  let tries = 0;
  let isCut = false;
  interrupt((request, answer) => {
    if (isCut && request.includes('page=1')) return Promise.reject(new TypeError('offline'));
    if (!request.startsWith('POST /api/messages')) return undefined;
    tries += 1;
    return tries === 1
      ? Response.json({ success: false, message: 'Non.' })
      : loseAnswer(() => answer().then((said) => gate.then(() => said)));
  });
  await open();
  await write('Encore moi');
  await press('Renvoyer le message : Encore moi');
  await waitFor(() => expect(tries).toBe(2));
  // Back on the network, the conversation loads again.
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  const arrived = { name: /^Vous : Encore moi — .*, Envoyé$/ };
  await screen.findByRole('button', arrived);
  isCut = true;
  await act(async () => lose());
  await waitFor(async () => expect(await readQueue()).toEqual([]));
  screen.getByRole('button', arrived);
});

test('a text that was sent is there when the conversation opens again without a network', async () => {
  await open();
  await screen.findByText('Tu passes samedi ?');
  await write('Oui, vers dix heures');
  await screen.findByRole('button', { name: /^Vous : Oui, vers dix heures — .*, Envoyé$/ });
  screen.unmount();
  interrupt((request) =>
    request.includes('page=1')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  await open();
  await screen.findByText('Tu passes samedi ?');
  screen.getByText('Oui, vers dix heures');
});

test('a refused text that is on its way again cannot be deleted, nor sent twice', async () => {
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  const gates: (() => void)[] = [];
  let isRefused = true;
  interrupt((request, answer) => {
    if (!request.startsWith('POST /api/messages')) return undefined;
    if (isRefused) return Response.json({ success: false, message: 'Non.' });
    return new Promise<void>((resolve) => gates.push(resolve)).then(answer);
  });
  await open();
  await write('Un');
  await screen.findByText('Non.');
  isRefused = false;
  await write('Deux');
  await waitFor(() => expect(gates).toHaveLength(1));
  await press('Renvoyer le message : Un');
  await waitFor(() => expect(gates).toHaveLength(2));
  // A change in the queue draws all waiting messages again.
  await act(async () => void (await enqueue('/api/messages/other', { body: '{}' })));
  expect(screen.queryByRole('button', { name: 'Renvoyer le message : Un' })).toBeNull();
  fireEvent(await screen.findByRole('button', { name: /^Vous : Un — / }), 'longPress');
  await act(async () =>
    menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Supprimer')?.onPress?.(),
  );
  await screen.findByText('Ce message vient de partir.');
  await act(async () => gates[1]!());
  await screen.findByRole('button', { name: /^Vous : Un — .*, Envoyé$/ });
  expect(screen.getByRole('button', { name: 'Envoi en cours…' })).toBeDisabled();
  await act(async () => gates[0]!());
  await screen.findByRole('button', { name: /^Vous : Deux — .*, Envoyé$/ });
});
