import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

// A quarter of the usual cost: the accounts are made up, and tests sign in often.
const COST = { N: 4096 };

export function hashPassword(password: string): string {
  const salt = randomBytes(16).toString('hex');
  return `${salt}:${scryptSync(password, salt, 32, COST).toString('hex')}`;
}

export function isPassword(password: string, stored = ''): boolean {
  const [salt = '', hash = ''] = stored.split(':');
  const expected = Buffer.from(hash, 'hex');
  const given = scryptSync(password, salt, 32, COST);
  return given.length === expected.length && timingSafeEqual(given, expected);
}

export const DEMO_PASSWORD = 'demo-1234';
