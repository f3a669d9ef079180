// Joins the Cloud Functions with what they share with the local cloud, since only their own folder is sent to Firebase.
import { build } from 'esbuild';

await build({
  entryPoints: ['functions/index.ts'],
  outfile: 'functions/build/index.js',
  bundle: true,
  platform: 'node',
  packages: 'external',
});
