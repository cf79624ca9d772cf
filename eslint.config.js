const fs = require('fs');

const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');
const globals = require('globals');

const areas = fs
  .readdirSync(`${__dirname}/src/screens`, { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map((entry) => entry.name);

/** The shared folders. Each may import those before it. */
const FLOORS = [
  'theme',
  'i18n',
  'platform',
  'api',
  'utils',
  'feedback',
  'hooks',
  'session',
  'components',
  'app',
];

/** Who may import whom. */
const zones = [
  {
    target: [
      './*',
      './{e2e,service}/**',
      './src/*',
      './src/!(app|screens)/**',
      './src/app/*',
      './src/app/!(navigation)/**',
    ],
    from: './src/screens',
    message: 'Only src/app/navigation imports screens.',
  },
  ...areas.map((area) => ({
    target: `./src/screens/${area}`,
    from: './src/screens',
    except: [`./${area}`],
    message: 'What two areas need belongs in components, hooks, utils or api.',
  })),
  { target: './src', from: './service', message: 'The app runs without the local service.' },
  {
    target: './src/!(reserve)/**',
    from: './src/reserve',
    message: 'Give what a page uses a place outside reserve.',
  },
  ...FLOORS.map((floor, level) => ({
    // Tests may draw what stands above.
    target: `./src/${floor}/**/!(*.test).{ts,tsx}`,
    from: FLOORS.slice(level + 1).map((above) => `./src/${above}`),
    message: 'Only what lies below may be imported: see FLOORS.',
  })),
];

// An import of "x" means x.web.ts for the browser and x.ts for phones. Each file is checked, with
// all that it leads to, as the platform it is written for sees it.
const resolveAs = (...suffixes) => ({
  'import/ignore': ['node_modules'],
  'import/resolver': {
    node: {
      extensions: suffixes.flatMap((suffix) => [`${suffix}.ts`, `${suffix}.tsx`, `${suffix}.js`]),
    },
  },
});

/** A browser ignores the name of an element that has no role. */
const namedWithoutRole = {
  selector:
    'JSXOpeningElement[name.name=/^(View|Text|Image|ScrollView)$/]' +
    ':has(> JSXAttribute[name.name=/^(accessibilityLabel|aria-label)$/])' +
    ':not(:has(> JSXAttribute[name.name=/^(role|accessibilityRole)$/], > JSXSpreadAttribute))',
  message: 'Give it a role, or take a11yText or a11yImg.',
};

/** React Compiler draws again only when an input changes. The clock is not one: "20h" would stay all night. */
const clock =
  ':matches(CallExpression[callee.name="serviceTime"][arguments.length=0],' +
  ' CallExpression[callee.object.name="Date"][callee.property.name="now"],' +
  ' NewExpression[callee.name="Date"][arguments.length=0])';
const clockWhileDrawing = [
  `:function[async=false] ${clock}:not(:function :function *, :function[async=true] *)`,
  `JSXExpressionContainer ${clock}:not(JSXAttribute[name.name=/^on[A-Z]/] *)`,
  `CallExpression[callee.property.name=/^(map|flatMap|filter|find|some|every|reduce|sort)$/] > :function ${clock}`,
  'CallExpression[callee.name="useState"] CallExpression[callee.name="serviceTime"]',
].map((selector) => ({
  selector,
  message: 'Take useTimed or useNow; a helper is given the time as `now`.',
}));

/** Imports with traps. For each, one file of the app knows how to avoid them. */
const inOnePlace = [
  {
    name: 'react-native',
    importNames: ['KeyboardAvoidingView'],
    message: 'Pages and layers stand in a KeyboardRoom already.',
  },
  {
    name: 'react-native',
    importNames: ['Modal', 'Share'],
    message: 'It can freeze iPhones. Take Layer, shareText or openShareSheet.',
  },
  {
    name: 'expo-image-picker',
    message: 'It can freeze iPhones. Take platform/device/pictures.',
  },
];

module.exports = defineConfig([
  globalIgnores(['dist', 'coverage', 'android', 'ios', '.cache', '.expo']),
  expo,
  {
    // A rule that does not fit is discussed and changed here, never switched off in a file.
    linterOptions: { noInlineConfig: true },
    settings: resolveAs('.native', ''),
    rules: {
      'import/no-restricted-paths': ['error', { basePath: __dirname, zones }],
      'import/order': [
        'error',
        {
          groups: ['builtin', 'external', 'parent', 'sibling'],
          alphabetize: { order: 'asc', caseInsensitive: true },
        },
      ],
      // TypeScript finds the same, in a fraction of the time.
      'import/namespace': 'off',
      'no-restricted-syntax': ['error', namedWithoutRole],
      'no-restricted-imports': ['error', { paths: inOnePlace }],
      'react-hooks/exhaustive-deps': 'error',
      // React Compiler skips a component with syntax that it does not know, and the phone then draws too much.
      'react-hooks/todo': 'error',
      'react-hooks/invariant': 'error',
    },
  },
  {
    files: ['src/**'],
    ignores: ['src/{api,testing}/**', '**/{*.test,testHelpers}.{ts,tsx}'],
    rules: { 'no-restricted-syntax': ['error', namedWithoutRole, ...clockWhileDrawing] },
  },
  {
    files: ['**/Window.tsx', '**/device/{systemWindow,pictures}.ts', '**/*.test.{ts,tsx}'],
    rules: { 'no-restricted-imports': 'off' },
  },
  { files: ['**/*.web.{ts,tsx}'], settings: resolveAs('.web', '') },
  {
    files: ['**/*.{ts,tsx}'],
    languageOptions: { parserOptions: { projectService: true } },
    rules: {
      '@typescript-eslint/await-thenable': 'error',
      '@typescript-eslint/no-floating-promises': [
        'error',
        { allowForKnownSafeCalls: [{ from: 'package', name: 'test', package: 'node:test' }] },
      ],
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
      '@typescript-eslint/ban-ts-comment': ['error', { 'ts-expect-error': true }],
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-empty-object-type': [
        'error',
        { allowInterfaces: 'with-single-extends' },
      ],
      '@typescript-eslint/no-require-imports': ['error', { allow: ['/assets/', '\\.wasm$'] }],
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true }],
    },
  },
  {
    files: ['*.js', 'scripts/**', 'service/**', 'e2e/**'],
    languageOptions: { globals: globals.node },
  },
]);
