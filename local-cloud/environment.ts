import { existsSync } from 'node:fs';

// The app is built with these settings, and its school has to match. What is set already stays.
for (const file of ['.env.local', '.env']) if (existsSync(file)) process.loadEnvFile(file);
