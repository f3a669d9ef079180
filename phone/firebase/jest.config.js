const { join } = require('node:path');
const [logic] = require('../../jest.config.js').projects;

const rootDir = join(module.path, '../..');

// Runs the cloud's contract through the library that phones have for Firebase.
module.exports = {
  rootDir,
  testTimeout: 60_000,
  projects: ['android', 'ios'].map((system) => ({
    ...logic,
    displayName: system,
    rootDir,
    testMatch: ['<rootDir>/app/platform/cloud/contract/*.test.ts'],
    globals: { system },
    haste: { defaultPlatform: system, platforms: ['android', 'ios', 'native'] },
    moduleNameMapper: {
      // Unlike the bundler, Jest takes the exact file that the package names, which is not for phones.
      '^(@react-native-firebase/app/dist/module/internal/nativeModule)$': '$1AndroidIos',
      '^react-native$': '<rootDir>/phone/firebase/reactNative',
      '^\\.\\./firebase/client$': '<rootDir>/phone/firebase/client',
      ...logic.moduleNameMapper,
    },
    transformIgnorePatterns: ['node_modules/(?!expo/virtual/|@react-native-firebase/|react-native)'],
  })),
};
