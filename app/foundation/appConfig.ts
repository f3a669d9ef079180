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

/** Keys of records that the school has fixed. Another school has others: see `EXPO_PUBLIC_RECORD_IDS`. */
const RECORD_IDS = {
  PROGRAM: 'localProgram00000001',
  UNIVERSITY_LEVEL: 'localLevel0000000001',
  DEGREE: 'localDegree000000001',
  FEE_PROGRAM: 'localFeeProgram00001',
  GPT: 'localGpt000000000001',
  /** The section whose books are the charts of guests. */
  GUEST_CHARTS: 'gbzeX68EuJccuvoi4gNG',
  /** The grade whose subjects and videos are shown on the video tab. */
  K12: '0V7j04VwkUVSKmQmfTrO',
  /** Those of its subjects that have a cover of their own. */
  MATH: '5ihDrgpuV6ds5VgL6ewg',
  PHYSICS: 'xYe5UVeDtkGqcKjtTvWv',
  CHEMISTRY: 'zCGd25nqAYp8wWgl46OF',
  KHMER: 'UrZsMNT9lKuu9xqHbtDb',
  BIOLOGY: 'jJZcUWuNuX1x5KTtiXoz',
  HISTORY: 'ktmcFWRLVs2E63QnpLv0',
  /** The only level of IEP tests without a math test. */
  IEP_WITHOUT_MATH: 'QxWZbDYSxG28dNjjqI7A',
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
