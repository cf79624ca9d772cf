import { networkInterfaces } from 'node:os';

/** Where other machines of the network, phones among them, reach this one. */
export function networkAddress() {
  const addresses = Object.values(networkInterfaces()).flatMap((each) => each ?? []);
  return addresses.find(({ family, internal }) => family === 'IPv4' && !internal)?.address ?? 'localhost';
}
