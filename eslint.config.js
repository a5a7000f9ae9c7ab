/*
 * Sets the lint rules in blocks, where a later block that matches the same file replaces a rule's
 * options instead of adding to them. The import rule depends on this: `forbid` writes the same
 * rule each time, so each block has to repeat the patterns it wants to keep. A spec in `src` is
 * left out of the floor blocks and keeps just the Ionic and dayjs patterns.
 */
import eslint from '@eslint/js';
import angular from 'angular-eslint';
import tseslint from 'typescript-eslint';

/** The folders of `src`, from the top floor down. A floor imports from those below it, and only types from above. */
const FLOORS = [
  'app',
  'pages',
  'components',
  'workflow',
  'ui-kit',
  'api',
  'core',
  'pipes',
  'utils',
  'settings',
];

const ionicIndex = {
  regex: '^@ionic/(angular(/standalone)?|core)$',
  allowTypeImports: true,
  message:
    "Import Ionic piece by piece ('@ionic/angular/ion-row'): its index drags every element into the start.",
};
/**
 * Catches 'dayjs' and 'dayjs/plugin/utc', type imports included. The block for `date-provider.ts`
 * comes last and omits this pattern, so that file can import dayjs.
 */
const bareDayjs = {
  regex: '^dayjs(/|$)',
  message: "Take dayjs from '@/utils/date-provider', which loads its plugins.",
};
/**
 * For 'api' the pattern names gallery, app, pages, components, workflow and ui-kit:
 * '../../pages/x' is refused, '@/core/x' passes. For 'app' only gallery is left.
 */
const floorsAbove = (floor) => ({
  regex: `^(@/|(\\.\\./)+)(${['gallery', ...FLOORS.slice(0, FLOORS.indexOf(floor))].join('|')})/`,
  allowTypeImports: true,
  message: `Imports point down: ${floor} may take only types from here.`,
});
const forbid = (...patterns) => ({ '@typescript-eslint/no-restricted-imports': ['error', { patterns }] });

export default tseslint.config(
  { ignores: ['dist/', '.angular/', 'public/', 'android/', 'ios/'] },
  {
    files: ['**/*.ts'],
    extends: [eslint.configs.recommended, ...tseslint.configs.recommended, ...tseslint.configs.stylistic],
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/no-empty-function': 'off',
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/directive-class-suffix': 'off',
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/no-output-native': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
      '@angular-eslint/prefer-on-push-component-change-detection': 'error',
    },
  },
  {
    // The one rule that needs types.
    files: ['**/*.ts'],
    languageOptions: {
      parserOptions: {
        project: ['tsconfig.app.json', 'tsconfig.spec.json', 'tsconfig.node.json'],
        tsconfigRootDir: import.meta.dirname,
      },
    },
    rules: { '@typescript-eslint/no-floating-promises': 'error' },
  },
  { files: ['src/**/*.ts'], rules: forbid(ionicIndex, bareDayjs) },
  ...FLOORS.map((floor) => ({
    files: [`src/${floor}/**/*.ts`],
    ignores: ['**/*.spec.ts'],
    rules: forbid(ionicIndex, bareDayjs, floorsAbove(floor)),
  })),
  { files: ['src/utils/date-provider.ts'], rules: forbid(ionicIndex, floorsAbove('utils')) },
  {
    files: ['src/**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
  },
);
