import eslint from '@eslint/js';
import angular from 'angular-eslint';
import { readdirSync } from 'node:fs';
import tseslint from 'typescript-eslint';

/**
 * The layers of src/, top first. A file may only import from its own layer and those below it. `where`: files
 * of the layer; `is`: pattern of import paths into it; `instead`: advice in the error message.
 */
const layers = [
  {
    name: 'shell',
    where: 'src/shell/**',
    is: '/shell/',
    instead: 'Reach the root component through `root` of GlobalVars.',
  },
  {
    name: 'pages',
    where: 'src/pages/**',
    is: '/pages/',
    instead: 'Open a page through the page table: `helper.getPage(key)`.',
  },
  {
    name: 'panels',
    where: 'src/panels/**',
    is: '/panels/',
    instead: 'Only pages embed a panel.',
  },
  {
    name: 'services',
    where: 'src/services/**',
    is: '/services/',
    instead: 'Only pages ask a data service; hand the answer down.',
  },
  {
    name: 'Helper',
    where: 'src/helper/**',
    is: '/helper$',
    instead: 'Use the file of the concern beside it: common/helper/phrases, numbers, dates and so on.',
  },
  {
    name: 'widgets',
    where: 'src/widgets/**',
    is: '/widgets/',
    instead: 'Reach it by its name in the page table, or let the page hand it over.',
  },
  {
    name: 'providers',
    where: 'src/providers/**',
    is: '/providers/',
    instead: 'Take what you need as an argument.',
  },
  {
    name: 'data',
    where: 'src/data/**',
    is: '(?<!/assets)/data/', // every layer may import packaged settings
    instead: 'Take the data as an argument.',
  },
  {
    name: 'common',
    where: 'src/common/**',
    is: '/common/',
    instead: 'A device knows nothing of the application.',
  },
  { name: 'device', where: 'src/device/**' },
];

const ionic = {
  regex: '^@ionic/angular(/lazy|/common)?$',
  message:
    "Import the one component: '@ionic/angular/ion-button'. The bare path puts all of them in the first load.",
};

/** Forbids imports whose path matches a pattern, dynamic `import()` included */
const forbidden = (rules) => ({
  'no-restricted-imports': ['error', { patterns: [ionic, ...rules] }],
  'no-restricted-syntax': [
    'error',
    {
      selector: 'AssignmentExpression[left.property.name=/^on(?!line$)[a-z]+$/]',
      message: 'Changes made there would not show: use `addEventListener`.',
    },
    ...rules.map(({ regex, message }) => ({
      // An unescaped slash would end the selector's regular expression
      selector: `ImportExpression[source.value=/${regex.replaceAll('/', '.')}/]`,
      message,
    })),
  ],
});

const upwards = (index) =>
  layers.slice(0, index).map(({ name, is, instead }) => ({
    regex: `^[.].*${is}`,
    message: `${name} stand above this file. ${instead}`,
  }));

const directions = layers.map(({ where }, index) => ({
  files: [where],
  ignores: ['**/*.test.ts'],
  rules: forbidden(upwards(index)),
}));

/** The folders of pages/ are features and don't import each other. pages/home/base/ imports no home. */
const features = readdirSync(new URL('src/pages', import.meta.url));
const apart = 'Pages meet through GlobalVars and the page table, not by import.';
const pageRules = features.map((feature) => {
  const others = features.filter((other) => other !== feature).join('|');
  return {
    files: [`src/pages/${feature}/**`],
    ignores: ['**/*.test.ts'],
    rules: forbidden([
      ...upwards(layers.findIndex(({ name }) => name === 'pages')),
      { regex: `^([.][.]/)+(${others})/`, message: apart },
    ]),
  };
});
const homeBase = {
  files: ['src/pages/home/base/**'],
  ignores: ['**/*.test.ts'],
  rules: forbidden([
    ...upwards(layers.findIndex(({ name }) => name === 'pages')),
    { regex: `^([.][.]/)+(${features.join('|')})/`, message: apart },
    { regex: '^[.][.]/[^.]', message: 'The base of all homes knows none of them.' },
  ]),
};

export default tseslint.config(
  { ignores: ['www/', '.angular/', 'android/', 'ios/', 'playwright-report/', 'test-results/'] },
  {
    files: ['**/*.ts'],
    extends: [
      eslint.configs.recommended,
      ...tseslint.configs.strictTypeChecked,
      ...angular.configs.tsRecommended,
    ],
    processor: angular.processInlineTemplates,
    languageOptions: { parserOptions: { projectService: true } },
    rules: {
      'no-restricted-properties': [
        'error',
        {
          object: 'URL',
          property: 'canParse',
          message: 'iOS before 17 lacks it: use `parseUrl` of common/parse-url.',
        },
      ],
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/component-selector': [
        'error',
        { type: 'element', prefix: ['app', 'page'], style: 'kebab-case' },
      ],
      '@typescript-eslint/no-extraneous-class': 'off',
      '@typescript-eslint/no-non-null-assertion': 'off',
      '@typescript-eslint/no-confusing-void-expression': 'off',
      '@typescript-eslint/restrict-template-expressions': ['error', { allowNumber: true }],
      '@typescript-eslint/no-unnecessary-condition': 'off',
      '@typescript-eslint/unbound-method': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
    },
  },
  ...directions,
  ...pageRules,
  homeBase,
  {
    files: ['src/**/*.html'],
    // Packaged texts aren't Angular templates
    ignores: ['src/assets/**'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
  },
  {
    files: ['**/*.mjs', '**/*.js'],
    extends: [eslint.configs.recommended],
    languageOptions: {
      globals: {
        process: 'readonly',
        console: 'readonly',
        setTimeout: 'readonly',
        performance: 'readonly',
        URL: 'readonly',
      },
    },
  },
);
