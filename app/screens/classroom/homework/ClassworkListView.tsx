import type { ClassworkAssignment, Maybe } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import type { Reading } from '@/ui/useLoad';
import { ClassworkCard } from '@/views/homework/ClassworkCard';
import { WorkList } from '@/views/homework/WorkList';

interface Props {
  classwork: readonly ClassworkAssignment[];
  reading: Reading;
  studentKey: Maybe<string>;
  goBack: () => unknown;
  /** Without it, as for lecturers, the rows are no buttons. They have the names by which the lecturer chose them. */
  onSelectedClassWork?: (work: ClassworkAssignment) => unknown;
}

/** Homework and exams for single students. */
export const ClassworkListView = ({ classwork, reading, studentKey, goBack, onSelectedClassWork }: Props) => (
  <WorkList
    title={strings('classwork')}
    works={classwork.filter(({ classworkData }) => classworkData?.key)}
    reading={reading}
    goBack={goBack}
    renderWork={(work) => {
      const { name, title, type, examType } = work.classworkData ?? {};
      return (
        <ClassworkCard
          item={work}
          uid={studentKey}
          title={onSelectedClassWork ? name || title : title || name}
          type={type?.text}
          examType={examType}
          typeKey={type?.key ?? examType?.key}
          point={work.point}
          dueDate={work.expire_date}
          disabled={!onSelectedClassWork}
          onPress={() => onSelectedClassWork?.(work)}
        />
      );
    }}
  />
);
