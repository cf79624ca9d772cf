// Packages that ship sources which Node.js cannot run as they are.
const translated = [
  '(jest-)?react-native',
  '@react-native',
  '@?expo',
  '@react-navigation',
  'standard-navigation',
];

// The members' time zone. In another one, "today" is another day for some hours of the night.
process.env.TZ = 'Indian/Antananarivo';
// The moment at which each test file begins. What the demo's members have done "today" depends on the hour.
process.env.TEST_CLOCK ??= '2026-10-14T10:00:00+03:00';

/** @type {import('jest').Config} */
module.exports = {
  preset: 'jest-expo',
  testMatch: ['<rootDir>/{src,service}/**/*.test.{ts,tsx}'],
  setupFilesAfterEnv: ['<rootDir>/scripts/jest-setup.ts'],
  // A test waits this long only when it fails, or when the machine is busy with other work.
  testTimeout: 180_000,
  fakeTimers: { now: Date.parse(process.env.TEST_CLOCK) },
  transformIgnorePatterns: [`/node_modules/(?!(${translated.join('|')}))`],
};
