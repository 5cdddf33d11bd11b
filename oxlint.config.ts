import { defineConfig, type OxlintOverride } from 'oxlint';

/** The floors of src/, lowest first. A folder imports from itself and from the floors below it. */
const floors = [
  ['platform'],
  ['backend/models'],
  ['core'],
  ['backend'],
  ['ui_kit'],
  // What the whole app is about. Each knows only those before it.
  ['member'],
  ['places'],
  ['items'],
  ['orders'],
  // The home load and the tabs, which fill and open all of them.
  ['home'],
  [
    'auth',
    'discovery',
    'checkout',
    'payments',
    'rentals',
    'listing',
    'my_items',
    'profile',
    'messaging',
    'insights',
  ],
  ['app'],
];

const nodeModules = { group: ['node:*'], message: 'The client runs in a web view, which has no Node.' };

const devicePlugins = {
  regex: '^@(capacitor|capacitor-community|capacitor-firebase|capgo|aparajita|onesignal)/',
  message: 'Only src/platform talks to the device: import its module instead.',
};

/** Both forms of an import that reaches into the folders: "#core/…" and "../core/…". */
function importsFrom(folders: readonly string[]): string[] {
  return folders.flatMap((folder) => {
    // What lies in backend/models is two floors lower than the rest of backend.
    const files = folder === 'backend' ? `${folder}/*.*` : `${folder}/**`;
    return [`\\#${files}`, `../**/${files}`];
  });
}

const floorRules: OxlintOverride[] = floors.flatMap((floor, level) =>
  floor.map((folder): OxlintOverride => {
    const above = floors.slice(level + 1).flat();
    const beside = floor.filter((each) => each !== folder);
    const patterns = [
      nodeModules,
      ...(above.length > 0
        ? [{ group: importsFrom(above), message: `src/${folder} lies below this folder.` }]
        : []),
      ...(beside.length > 0
        ? [
            {
              group: importsFrom(beside),
              message:
                'A feature opens the pages of another one by name (pushPage), it does not import them.',
            },
          ]
        : []),
      ...(folder === 'platform' ? [] : [devicePlugins]),
    ];
    return {
      files: [`src/${folder}/**`],
      excludeFiles: ['**/*.test.ts', '**/*.test.tsx'],
      rules: {
        'no-restricted-imports': ['error', { patterns }],
        'no-restricted-globals': ['error', 'process', 'Buffer', 'global', 'require'],
      },
    };
  }),
);

// A later entry replaces an earlier one for the same file, so that the models get their own floor.
floorRules.sort((one, other) => (one.files[0] ?? '').length - (other.files[0] ?? '').length);

export default defineConfig({
  plugins: ['typescript', 'unicorn', 'oxc', 'import', 'react', 'jsx-a11y'],
  categories: { correctness: 'error' },
  options: { typeAware: true, denyWarnings: true, reportUnusedDisableDirectives: 'error' },
  // art/ has packages of its own, which are there only for who draws.
  ignorePatterns: ['android/', 'ios/', 'public/', 'dist/', '/art/'],
  rules: {
    // Types count, too: whoever looks one up shouldn't be led in a circle.
    'import/no-cycle': ['error', { ignoreTypes: false }],
    'import/no-default-export': 'error',
    // Copying a set before walking it is how listeners may leave while they are told.
    'unicorn/no-useless-spread': 'off',
    // Our objects are made of functions, not of classes: taking one out of them is safe.
    'typescript/unbound-method': 'off',
    'react/set-state-in-effect': 'off',
    'jsx-a11y/prefer-tag-over-role': 'off',
    eqeqeq: ['error', 'always', { null: 'ignore' }],
    'no-var': 'error',
    'prefer-const': 'error',
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'typescript/no-explicit-any': 'error',
    'typescript/no-non-null-assertion': 'error',
    'typescript/no-misused-promises': ['error', { checksVoidReturn: false }],
    'typescript/switch-exhaustiveness-check': 'error',
  },
  overrides: [
    ...floorRules,
    { files: ['*.config.ts', 'scripts/window_environment.ts'], rules: { 'import/no-default-export': 'off' } },
    // Inferring a record's type from its table needs the one type that fits every field.
    { files: ['src/backend/models/record.ts'], rules: { 'typescript/no-explicit-any': 'off' } },
  ],
});
