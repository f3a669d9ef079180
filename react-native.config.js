const { existsSync } = require('node:fs');
const { join } = require('node:path');
const packages = require('./package.json').dependencies;

// The native build tools load this file without the settings that Expo has read.
const settings = join(module.path, '.env');
if (existsSync(settings)) process.loadEnvFile(settings);

const hasFirebase = process.env.FIREBASE_ANDROID_FILE && process.env.FIREBASE_IOS_FILE;
const left = Object.keys(packages).filter((name) => !hasFirebase && name.startsWith('@react-native-firebase/'));

/** Without the service files of a Firebase project, Firebase is left out: see app.config.js. */
module.exports = {
  dependencies: Object.fromEntries(left.map((name) => [name, { platforms: { android: null, ios: null } }])),
};
