/*
 * Draws the form for assigning a task and shows only the fields that its kind needs. Lessons add a
 * chapter, and a lesson with questions also gets the exercise box, score and due date. Classwork
 * has the score and date but no message, and zoom takes a typed link in place of a chosen item.
 * The draft belongs to the screen: edits leave through onChange as partial changes, and the other
 * presses through callbacks.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatDate, schoolDay } from '@/foundation/dates';
import type { Maybe } from '@/foundation/records';
import type { TaskKind } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon, type IconName } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { useRequiredField } from '@/ui/refuse';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { hasQuestions, type Task, titleOf, TITLES } from './task';

interface Props {
  type: TaskKind;
  /** The class that gets it. */
  className: Maybe<string>;
  task: Task;
  posting: boolean;
  /**
   * Gets just the changed fields; the others have to keep their values.
   */
  onChange: (changes: Partial<Task>) => void;
  onChapter: () => unknown;
  onItem: () => unknown;
  onDueDay: () => unknown;
  onPost: () => unknown;
  goBack: () => unknown;
}

export function AssignTaskView({ type, className, task, posting, onChange, ...on }: Props) {
  const { item, chapter, note, link } = task;
  const title = strings(TITLES[type]);
  // Used together with hasQuestions, so that a lesson without questions shows neither the box nor
  // the assessment.
  const isLesson = type === 'lessons';
  return (
    <Page
      bar={
        <ModalHeader
          isKhmerFont
          title={title}
          subTitle={className ?? undefined}
          btnText={strings('cancel')}
          onPress={on.goBack}
        />
      }
      footer={<Button title={strings('post')} busy={posting} disabled={posting} onPress={on.onPost} />}
    >
      {isLesson && (
        <Choice
          icon="layers"
          label={strings('chapter')}
          value={chapter?.title || `${strings('choose')} ${strings('chapter')}`}
          onPress={on.onChapter}
        />
      )}
      {type === 'zoom' ? (
        <Input
          kind="plain"
          label={strings('linkVideo')}
          placeholder={strings('linkVideo')}
          value={link}
          onChange={(typed) => onChange({ link: typed })}
        />
      ) : (
        <Choice
          icon="book-open"
          label={title}
          value={item ? titleOf(item) : `${strings('choose')} ${title}`}
          isMissing={!item}
          onPress={on.onItem}
        />
      )}
      {isLesson && hasQuestions(item) && <IncludeExercise task={task} onChange={onChange} />}
      {(type === 'group_classwork' || (isLesson && hasQuestions(item))) && (
        <Assessment
          task={task}
          isFixed={!isLesson}
          isClosed={isLesson && !task.isIncluded}
          onDueDay={on.onDueDay}
          onPoint={(point) => onChange({ point })}
        />
      )}
      {type !== 'group_classwork' && (
        <Input
          multiline
          optional
          label={strings('message')}
          placeholder={strings('writeAComment')}
          value={note}
          onChange={(typed) => onChange({ note: typed })}
        />
      )}
    </Page>
  );
}

interface ChoiceProps {
  icon: IconName;
  label: string;
  value: string;
  /** Nothing can be posted before something is chosen here. */
  isMissing?: boolean;
  disabled?: boolean;
  onPress: () => unknown;
}

/** Shows what was chosen. A press opens the page to choose from. */
function Choice({ icon, label, value, isMissing = false, disabled, onPress }: ChoiceProps) {
  const row = useRef<View>(null);
  // While nothing is chosen, hands over a way to focus this row, as there is no text field here to
  // take the focus. The ref is null when the row is not mounted, and then nothing happens.
  useRequiredField(isMissing, () => row.current?.focus());
  return (
    <Card
      ref={row}

      disabled={disabled}
      onPress={onPress}
      style={disabled && styles.closed}
    >
      <Icon name={icon} color={ACCENT} />
      <View style={styles.grow}>
        <Text kind="note">{label}</Text>
        <Text kind="strong">{value}</Text>
      </View>
      <Icon name="chevron-right" color={THEME.SUB_TEXT} />
    </Card>
  );
}

/**
 * Each press also clears the due day and the score. With a score of '10', unticking leaves '' and
 * closes both fields; ticking again opens them still empty, and the screen refuses to post until a
 * new score is set.
 */
const IncludeExercise = ({ task, onChange }: Pick<Props, 'task' | 'onChange'>) => (
  <Touchable
    role="checkbox"
    aria-checked={task.isIncluded}
    onPress={() => onChange({ isIncluded: !task.isIncluded, dueDay: null, point: '' })}
    style={styles.box}
  >
    <Icon name={task.isIncluded ? 'check-square' : 'square'} color={ACCENT} />
    <Text>{strings('includeExercise')}</Text>
  </Touchable>
);

interface AssessmentProps {
  task: Task;
  /** The score is part of the work and can't be changed. */
  isFixed: boolean;
  /**
   * True for a lesson whose exercise is left out: the score and date stay visible but can't be
   * changed. It is false for classwork, which has no such box.
   */
  isClosed: boolean;
  onDueDay: () => unknown;
  onPoint: (point: string) => void;
}

/**
 * A fixed score is plain text, with '0' for an empty one; otherwise it is an input, marked
 * incomplete while it is empty, zero or no number. Without a due day the row shows schoolDay(),
 * but this is display only: the draft keeps null, and null is what gets posted.
 */
const Assessment = ({ task, isFixed, isClosed, onDueDay, onPoint }: AssessmentProps) => (
  <>
    {isFixed ? (
      <Card>
        <Icon name="award" color={ACCENT} />
        <Text style={styles.grow}>{strings('score')}</Text>
        <Text kind="heading" role="none">
          {task.point || '0'}
        </Text>
      </Card>
    ) : (
      <Input
        kind="decimal"
        label={strings('score')}
        placeholder="0"
        disabled={isClosed}
        isIncomplete={!Number(task.point)}
        value={task.point}
        onChange={onPoint}
      />
    )}
    <Choice
      icon="calendar"
      label={strings('dateLine')}
      value={formatDate(task.dueDay ?? schoolDay(), 'DD/MM/YYYY')}
      disabled={isClosed}
      onPress={onDueDay}
    />
  </>
);

/**
 * The closed style dims a disabled choice, so that it can be told from one that reacts to a press.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  closed: { opacity: 0.45 },
  box: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 10, minHeight: 44 },
});
