import type { ClassworkAssignment } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { ClassworkCard } from '@/views/homework/ClassworkCard';
import { WorkList } from '@/views/homework/WorkList';

interface Props {
  groupWork: readonly ClassworkAssignment[];
  loading: boolean;
  goBack: () => unknown;
  onSelectedGroupWork: (work: ClassworkAssignment) => unknown;
}

/** Homework that a group does together. */
export const GroupWorkListView = ({ groupWork, loading, goBack, onSelectedGroupWork }: Props) => (
  <WorkList
    title={strings('groupClasswork')}
    works={groupWork}
    loading={loading}
    goBack={goBack}
    renderWork={(work) => (
      <ClassworkCard
        item={work}
        title={work.title || work.name}
        type={work.type?.text ?? work.examType?.name}
        point={work.point}
        dueDate={work.due_date}
        onPress={() => onSelectedGroupWork(work)}
      />
    )}
  />
);
