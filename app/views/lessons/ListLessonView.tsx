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

interface Props {
  /** Newest first. */
  lessons: readonly ClassMaterial[];
  loading: boolean;
  refreshing: boolean;
  /** They could not be read. */
  failed?: boolean;
  goBack: () => unknown;
  onSelectedLesson: (lesson: ClassMaterial) => unknown;
  onFetchMore: () => unknown;
  onRefresh: () => unknown;
}

/** All lessons and materials of a class by their titles. */
export const ListLessonView = ({ lessons, loading, refreshing, failed, goBack, ...on }: Props) => (
  <Page scrolls={false} bar={<ModalHeader onPress={goBack} btnText={strings('back')} title={strings('allLessons')} />}>
    <List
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
      loading={loading || (refreshing && !lessons.length)}
      problem={failed ? 'failed' : undefined}
      onRetry={on.onRefresh}
      refreshing={refreshing}
      onRefresh={lessons.length ? on.onRefresh : undefined}
      onNextPage={on.onFetchMore}
    />
  </Page>
);

const styles = StyleSheet.create({ title: { flex: 1 } });
