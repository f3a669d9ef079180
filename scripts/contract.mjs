// Tells which clouds the contract suite will test.
const emulators = ['FIREBASE_AUTH', 'FIREBASE_DATABASE', 'FIREBASE_STORAGE', 'FIRESTORE'];
const missing = emulators.map((name) => `${name}_EMULATOR_HOST`).filter((name) => !process.env[name]);
console.log(
  missing.length
    ? `No Firebase emulators here (${missing.join(', ')} not set): only the local cloud is tested.`
    : 'The local cloud and Firebase, on its emulators:',
);
