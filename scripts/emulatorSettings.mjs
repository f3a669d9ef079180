// For a build that runs on Firebase's emulators. Where they answer is only known later: `local-cloud/onEmulators.ts` puts
// it in the place of these names.
const HOME = 'http://school.test';
export const EMULATORS = {
  auth: 'auth.test:1',
  documents: 'documents.test:1',
  files: 'files.test:1',
  presence: 'presence.test:1',
};

Object.assign(process.env, {
  EXPO_PUBLIC_SCHOOL: 'lrd_school',
  EXPO_PUBLIC_FIREBASE: JSON.stringify({
    projectId: 'demo-school',
    apiKey: 'any',
    storageBucket: 'demo-school.appspot.com',
    databaseURL: `http://${EMULATORS.presence}?ns=demo-school`,
    emulators: EMULATORS,
  }),
  EXPO_PUBLIC_MAIL_DOMAIN: '@school.test',
  EXPO_PUBLIC_DEFAULT_PASSWORD: 'guest-of-the-emulators',
  EXPO_PUBLIC_STORED_PICTURES: `${HOME}/files/o/`,
  EXPO_PUBLIC_DOCUMENT_VIEWER: `${HOME}/viewer?url=`,
  EXPO_PUBLIC_OFFICE_VIEWER: `${HOME}/viewer?url=`,
  EXPO_PUBLIC_MAP: `${HOME}/map?bbox={west},{south},{east},{north}&marker={latitude},{longitude}`,
  EXPO_PUBLIC_EXAM_SITE: HOME,
  EXPO_PUBLIC_VIDEO_SITE: `${HOME}/videos`,
  EXPO_PUBLIC_VIDEO_PICTURES: `${HOME}/videos`,
});

export const emulatorPages = 'dist-emulators';
