const { existsSync, readFileSync } = require('node:fs');
const { join } = require('node:path');
const {
  AndroidConfig,
  withAndroidManifest,
  withGradleProperties,
  withPodfileProperties,
} = require('expo/config-plugins');
const { version } = require('./app.json').expo;
const schoolNames = require('./app/foundation/schoolNames.json');
const { dependencies } = require('./package.json');

/** Without its own settings, the app of a real school would send people and their passwords to the wrong place. */
function checkSettings() {
  if (!process.env.EXPO_PUBLIC_FIREBASE) return;
  const [needed] = readFileSync(join(module.path, '.env.example'), 'utf8').split('# May stay empty');
  const missing = needed.match(/^EXPO_PUBLIC_\w+/gm).filter((name) => !process.env[name]);
  if (missing.length) {
    throw new Error(`A build for Firebase also needs ${missing.join(', ')}: .env.example tells what for.`);
  }
  for (const name of ['EXPO_PUBLIC_FIREBASE', 'EXPO_PUBLIC_RECORD_IDS']) {
    try {
      JSON.parse(process.env[name] || '{}');
    } catch {
      throw new Error(`${name} must be JSON on one line, with "quotes" around each name and text.`);
    }
  }
  checkProject(JSON.parse(process.env.EXPO_PUBLIC_FIREBASE));
}

/** Firebase's console leaves out the address of a part that the project got after the configuration was copied. */
function checkProject(project) {
  const parts = ['apiKey', 'projectId', 'storageBucket', 'databaseURL'].filter((name) => !project[name]);
  if (!parts.length || !Object.keys(project).length) return;
  throw new Error(
    `EXPO_PUBLIC_FIREBASE has no ${parts.join(', ')}. Once the project has the Realtime Database and Storage, copy its web configuration anew.`,
  );
}

/** Adds Firebase only if the service files of the project are named for both systems. */
function withFirebase(config, notificationIcon) {
  const android = process.env.FIREBASE_ANDROID_FILE;
  const ios = process.env.FIREBASE_IOS_FILE;
  if (!android || !ios) return process.env.EXPO_PUBLIC_FIREBASE ? withoutPhones(config) : withLocalCloud(config);
  const pods = Object.keys(dependencies).flatMap((name) => {
    const part = name.split('@react-native-firebase/')[1];
    return part ? `RNFB${part[0].toUpperCase()}${part.slice(1)}` : [];
  });
  return withPodfileProperties(
    {
      ...config,
      android: { ...config.android, googleServicesFile: android },
      ios: { ...config.ios, googleServicesFile: ios },
      plugins: [
        ...config.plugins,
        '@react-native-firebase/app',
        '@react-native-firebase/auth',
        '@react-native-firebase/messaging',
        ['expo-notifications', { icon: notificationIcon, enableBackgroundRemoteNotifications: true }],
      ],
    },
    (podfile) => {
      podfile.modResults['ios.useFrameworks'] = 'static';
      podfile.modResults['ios.forceStaticLinking'] = JSON.stringify(pods);
      return podfile;
    },
  );
}

/** These steps only run for phones. Without Firebase, such an app would close as soon as it is opened. */
function withoutPhones(config) {
  const stop = () => {
    throw new Error('A build for phones on Firebase also needs FIREBASE_ANDROID_FILE and FIREBASE_IOS_FILE.');
  };
  return withPodfileProperties(withGradleProperties(config, stop), stop);
}

/** The address of a local cloud has no https. Android would refuse it to all but builds for development. */
const withLocalCloud = (config) =>
  withAndroidManifest(config, (manifest) => {
    const { $: settings } = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    settings['android:usesCleartextTraffic'] = 'true';
    return manifest;
  });

/** A store refuses a number that it has seen, or a lower one: 1.2.3 becomes 1002003. */
const buildNumber = version.split('.').reduce((number, part) => number * 1000 + Number(part), 0);

/** If the school's name is misspelt, the app would break at its start. */
function schoolOfBuild() {
  const school = process.env.EXPO_PUBLIC_SCHOOL || 'lrd_school';
  if (school in schoolNames) return school;
  const schools = Object.keys(schoolNames).join(', ');
  throw new Error(`There is no school “${school}”. EXPO_PUBLIC_SCHOOL may be ${schools}.`);
}

/** The folder of the school's icon and start picture. Most are for phones, so browsers would not miss them. */
function iconsOf(school) {
  const folder = `./app/modules/pictures/app-icon/${school}`;
  const needed = ['icon', 'favicon', 'splash', 'adaptive-foreground', 'adaptive-background', 'adaptive-monochrome'];
  const missing = needed.map((name) => `${name}.png`).filter((file) => !existsSync(join(module.path, folder, file)));
  if (missing.length) throw new Error(`These pictures are missing in ${folder}: ${missing.join(', ')}.`);
  return folder;
}

/**
 * Each school has its own name, icon and start picture. It also has its own id, so that a phone can hold the apps of
 * several schools.
 */
module.exports = ({ config }) => {
  checkSettings();
  const school = schoolOfBuild();
  const pictures = iconsOf(school);
  const id = `school.trevolk.${school.replace('_school', '')}`;
  const ofSchool = {
    ...config,
    name: schoolNames[school],
    scheme: id,
    icon: `${pictures}/icon.png`,
    ios: { ...config.ios, bundleIdentifier: id, buildNumber: `${buildNumber}` },
    android: {
      ...config.android,
      package: id,
      versionCode: buildNumber,
      adaptiveIcon: {
        foregroundImage: `${pictures}/adaptive-foreground.png`,
        backgroundImage: `${pictures}/adaptive-background.png`,
        monochromeImage: `${pictures}/adaptive-monochrome.png`,
      },
    },
    web: { ...config.web, favicon: `${pictures}/favicon.png` },
    plugins: [
      ...config.plugins,
      ['expo-splash-screen', { image: `${pictures}/splash.png`, imageWidth: 280, backgroundColor: '#FFFFFF' }],
    ],
  };
  return withFirebase(ofSchool, `${pictures}/adaptive-monochrome.png`);
};
