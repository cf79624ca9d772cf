/*
 * Starts the service with a newly filled store and prints its addresses and some demo accounts.
 * The store is made here, not by the server, so that the printed accounts are the ones it serves.
 */
import type { AddressInfo } from 'node:net';

import { networkAddress } from '../scripts/network-address.mjs';
import { DEMO_PASSWORD } from './auth/passwords';
import type { Account } from './members/members';
import { createWebServer } from './server';
import { freshStore } from './subjects';

function describe({ phone, name, role, status, is_relay_member }: Account): string {
  // Falsy parts drop out: without the relay flag, only role and status are left.
  const notes = [role, is_relay_member && 'relay', status].filter(Boolean).join(', ');
  return `  ${phone}  ${name} (${notes})`;
}

const store = freshStore();
const server = createWebServer(store);

server.on('error', (error: NodeJS.ErrnoException) => {
  const isTaken = error.code === 'EADDRINUSE';
  console.error(isTaken ? 'This port is taken: set PORT to another one.' : error);
  process.exit(1);
});
server.listen(Number(process.env.PORT ?? 8081), () => {
  // With PORT=0 the system picks a free port, so the printed one is read back from the server.
  const { port } = server.address() as AddressInfo;
  console.log(`Tezi Varandel is at http://localhost:${port}`);
  console.log(`For phones on this network: http://${networkAddress()}:${port}`);
  console.log('  (without the camera: browsers give it only at https addresses and at localhost)');
  console.log(`\nDemo accounts, all with the password ${DEMO_PASSWORD}:`);
  // One of each kind, and two newcomers.
  const shown = [...store.accounts.slice(0, 11), ...store.accounts.slice(74, 76)];
  console.log(shown.map(describe).join('\n'));
});
