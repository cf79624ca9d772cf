/*
 * Takes a friend request from one member's page to the other's, then tries the friends' search.
 * Two pages play the members, while `demo` supplies their identifiers and names. The last step
 * loads both profiles afresh, so the friendship has to come from the service and not from what the
 * pages remember.
 */
import { test } from 'node:test';

import { demo, openApp, signIn } from './harness';

const [BAKOLY, NJAKA] = ['034 00 000 12', '034 00 000 04'] as const;

test('two members become friends, and both see it after a reload', async (t) => {
  const [asking, asked] = await Promise.all([openApp(t), openApp(t)]);
  await Promise.all([signIn(asking, BAKOLY), signIn(asked, NJAKA)]);
  // Apart from the pages' own sign-ins: the answer gives the `uuid` for the profile's address and
  // the name for the buttons.
  const { user: requester } = await demo.signIn(BAKOLY);
  const { user: friend } = await demo.signIn(NJAKA);

  await asking.goto(`/profile/${friend.uuid}`);
  await asking.getByRole('button', { name: 'Ajouter en ami' }).click();
  await asking.getByRole('button', { name: 'Demande envoyée' }).waitFor();

  await asked.goto(`/profile/${requester.uuid}`);
  await asked.getByRole('button', { name: 'Répondre à la demande' }).click();
  await asked.getByRole('tab', { name: 'Demandes' }).click();
  await asked.getByRole('button', { name: /^Accepter la demande d'ami/ }).click();
  await asked.getByText('Aucune demande en attente.').waitFor();

  // The field searches among friends, and from two characters on among all members.
  await asked.getByRole('tab', { name: 'Amis' }).click();
  const chat = asked.getByRole('button', { name: `Discuter avec ${requester.name}` });
  await chat.waitFor();
  const search = asked.getByRole('textbox', { name: 'Barre de recherche' });
  // One character searches among friends only, and no friend has this one. The first letter of the
  // name, next, finds the friend again.
  await search.fill('#');
  await asked.getByText('Aucun ami trouvé pour cette recherche.').waitFor();
  await search.fill(requester.name[0]!);
  await chat.waitFor();
  // Six characters search all members, so someone who isn't a friend yet is offered with a button
  // to add them.
  await search.fill('Tahina');
  await asked.getByRole('button', { name: /^Ajouter Tahina .* en ami$/ }).waitFor();
  await asked.getByRole('button', { name: 'Effacer la recherche' }).click();
  await chat.waitFor();

  await asked.goto(`/profile/${requester.uuid}`);
  await asking.reload();
  for (const page of [asking, asked]) {
    // Without `exact`, 'Ami' would also match 'Ajouter en ami', and the check would pass for two
    // strangers.
    await page.getByRole('button', { name: 'Ami', exact: true }).waitFor();
  }
});
