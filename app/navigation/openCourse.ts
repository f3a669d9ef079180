import type { EnglishLesson } from '@/foundation/records';
import { skillButton } from '@/foundation/tables/buttonTables';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import type { Stores } from '@/stores';
import { readDocument } from '@/stores/base/reads';
import { rootNavigation } from '@/ui/navigation';

/** Opens a lesson or a skill of the student's level, as a tap in its list would. */
export async function openCourse({ student }: Stores, { lesson = '', skill }: { lesson?: string; skill?: string }) {
  if (skill) {
    const button = skillButton.find(({ key }) => key === skill);
    return student.fetchSelectSkill(button ?? { key: skill }, rootNavigation);
  }
  const level = student.account.currentLevelRef;
  const lessons = level && collectionIn<EnglishLesson>(level, 'lessons');
  const found = lessons && (await readDocument(documentIn(lessons, lesson)));
  student.fetchSelectLesson(found ?? { key: lesson }, rootNavigation);
}
