import type { SectionCopy } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { AttachmentModal } from '@/ui/AttachmentModal';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { ExamFileItem } from './ExamFileItem';
import { useExam } from './useExam';

/** What a section's questions are about. */
export function ExamSubTopic({ section: { subTopic, files } }: { section: SectionCopy }) {
  const { onViewImage } = useExam();
  return (
    <>
      {subTopic ? <RichText html={subTopic} selectable gap={0} /> : null}
      {files?.map((file, index) => (
        <ExamFileItem key={file.key} file={file} onImage={() => onViewImage(files, index)} />
      ))}
    </>
  );
}

const hasTopic = ({ subTopic, files }: SectionCopy) => !!subTopic || !!files?.length;

/** The same at hand in a sheet above the footer. Nothing for a section without a topic. */
export const TopicSheet = ({ section }: { section: SectionCopy }) =>
  hasTopic(section) && (
    <AttachmentModal
      isOnGround={false}
      HeaderComponent={
        <Text kind="heading" role="none">
          {strings('topic')}
        </Text>
      }
    >
      <ExamSubTopic section={section} />
    </AttachmentModal>
  );
