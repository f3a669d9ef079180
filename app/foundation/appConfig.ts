import { settings } from '@/settings';
import type { LoginType } from './routes';

/** How a person signed in on this device. */
export interface LoginTypeRecord {
  readonly loginType: LoginType;
  readonly TEXT?: string;
  readonly label?: string;
}

const APP_CONSTANTS = {
  VOICE_VIBRATION: 10,
  YOUTUBE_API_KEY: settings.youtubeKey,
  /** Milliseconds after the last keystroke until a written answer is saved. */
  AUTO_SAVE_DURATION: 5000,
  APP_NOTIFICATION_LIMIT: 30,
} as const;

export default APP_CONSTANTS;

/** Keys of records that the school has fixed. The defaults are those of the local cloud. */
const RECORD_IDS = {
  PROGRAM: 'localProgram00000001',
  UNIVERSITY_LEVEL: 'localLevel0000000001',
  DEGREE: 'localDegree000000001',
  FEE_PROGRAM: 'localFeeProgram00001',
  GPT: 'localGpt000000000001',
};

export const CONFIG = {
  ...RECORD_IDS,
  ...(JSON.parse(settings.recordIds) as Partial<typeof RECORD_IDS>),
  /** The institute that teaches the English programme: its environment record has the same id. */
  TRX_BNW_KEY: settings.englishEnvironment,
  /** The top folder of files that are handed in with a placement test. */
  FOLDER_NAME: 'TERM20200403',
} as const;

/** One of these records is stored whole on the device. */
export const LOGIN_TYPE_OBJ = {
  STUDENT: { loginType: 'STUDENT', TEXT: 'Student Account' },
  PARENT: { loginType: 'PARENT', TEXT: 'Parent Account' },
  INSTRUCTOR: { loginType: 'INSTRUCTOR', TEXT: 'Instructor Account' },
} as const satisfies Record<LoginTypeRecord['loginType'], LoginTypeRecord>;
