import type { SectionCopy } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { AttachmentModal } from '@/ui/AttachmentModal';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { ExamFileItem } from './ExamFileItem';
import { useExam } from './useExam';

interface Props {
  section: SectionCopy;
  isLarge?: boolean;
}

/** The text and files that a section's questions are about. */
export function ExamSubTopic({ section: { subTopic, files }, isLarge }: Props) {
  const { onViewImage } = useExam();
  return (
    <>
      {subTopic ? <RichText html={subTopic} selectable gap={0} /> : null}
      {files?.map((file, index) => (
        <ExamFileItem key={file.key} file={file} isLarge={isLarge} onImage={() => onViewImage(files, index)} />
      ))}
    </>
  );
}

const hasTopic = ({ subTopic, files }: SectionCopy) => !!subTopic || !!files?.length;

/** The height of the sheet's handle, which covers the page. */
export const coveredByTopic = (section: SectionCopy) => (hasTopic(section) ? 54 : 0);

/** The topic in a sheet above the footer. Empty for a section without a topic. */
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
