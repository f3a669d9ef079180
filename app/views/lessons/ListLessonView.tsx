import { StyleSheet } from 'react-native';
import type { ClassMaterial } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';

interface Props {
  reading: Reading;
  /** Newest first. */
  lessons: readonly ClassMaterial[];
  goBack: () => unknown;
  onSelectedLesson: (lesson: ClassMaterial) => unknown;
  onFetchMore: () => Promise<unknown>;
}

/** The titles of all lessons and materials of a class. */
export const ListLessonView = ({ reading, lessons, goBack, ...on }: Props) => (
  <Page scrolls={false} bar={<ModalHeader onPress={goBack} btnText={strings('back')} title={strings('allLessons')} />}>
    <List
      {...reading}
      rows={lessons}
      keyOf={({ key }) => key}
      renderRow={(lesson) => (
        <Card onPress={() => on.onSelectedLesson(lesson)}>
          <Icon name={['Ionicons', 'school']} color={ACCENT} />
          <Text kind="strong" style={styles.title}>
            {lesson.lesson?.title}
          </Text>
        </Card>
      )}
      onRefresh={lessons.length ? reading.onRetry : undefined}
      onNextPage={on.onFetchMore}
    />
  </Page>
);

const styles = StyleSheet.create({ title: { flex: 1 } });
