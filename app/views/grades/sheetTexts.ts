import type { GradeSheet, Maybe, ScheduleSubject } from '@/foundation/records';
import type { Language } from '@/foundation/translator';

const choose = (language: Language, english: Maybe<string>, khmer: Maybe<string>) =>
  (language === 'en' ? english || khmer : khmer || english) ?? '';

export const kindOfSheet = ({ gradeSheetType: kind }: GradeSheet, language: Language) =>
  choose(language, kind?.enName, kind?.name);

export const monthOfSheet = ({ month, year }: GradeSheet, language: Language) =>
  `${choose(language, month?.name, month?.kh)} ${year?.name ?? ''}`.trim();

export const subjectIn = (language: Language, subject: Maybe<ScheduleSubject>) =>
  choose(language, subject?.subject?.name_en, subject?.subject?.name);
