import type { ClassworkAssignment } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import type { Reading } from '@/ui/useLoad';
import { ClassworkCard } from '@/views/homework/ClassworkCard';
import { WorkList } from '@/views/homework/WorkList';

interface Props {
  groupWork: readonly ClassworkAssignment[];
  reading: Reading;
  /** Lecturers see exams in another colour. */
  isTeacher: boolean;
  goBack: () => unknown;
  onSelectedGroupWork: (work: ClassworkAssignment) => unknown;
}

/** Homework for groups. */
export const GroupWorkListView = ({ groupWork, reading, isTeacher, goBack, onSelectedGroupWork }: Props) => (
  <WorkList
    title={strings('groupClasswork')}
    works={groupWork}
    reading={reading}
    goBack={goBack}
    renderWork={(work) => (
      <ClassworkCard
        item={work}
        title={work.title || work.name}
        type={work.type?.text ?? work.examType?.name}
        typeKey={isTeacher ? work.examType?.key : undefined}
        point={work.point}
        dueDate={work.due_date}
        onPress={() => onSelectedGroupWork(work)}
      />
    )}
  />
);
