// Packages that ship sources which Node.js cannot run as they are.
const translated = ['(jest-)?react-native', '@react-native', '@?expo', '@react-navigation', 'standard-navigation'];

/** @type {import('jest').Config} */
module.exports = {
  preset: 'jest-expo',
  testMatch: ['<rootDir>/{src,service}/**/*.test.{ts,tsx}'],
  setupFiles: ['react-native-gesture-handler/jestSetup'],
  setupFilesAfterEnv: ['<rootDir>/scripts/jest-setup.ts'],
  testTimeout: 20_000,
  transformIgnorePatterns: [`/node_modules/(?!(${translated.join('|')}))`],
};
