import { networkInterfaces } from 'node:os';

/** This machine's address for phones and others on the network. */
export function networkAddress() {
  const addresses = Object.values(networkInterfaces()).flatMap((each) => each ?? []);
  return (
    addresses.find(({ family, internal }) => family === 'IPv4' && !internal)?.address ?? 'localhost'
  );
}
