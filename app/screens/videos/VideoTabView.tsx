import { StyleSheet, View } from 'react-native';
import type { SchoolSubject, SchoolVideo, VideoWithTeacher } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';
import { ListItemPlaceholder } from '@/ui/placeholders/ListItemPlaceholder';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import type { Reading } from '@/ui/useLoad';
import { VideoPostCard } from './VideoPostCard';
import { VideoSubjectCard } from './VideoSubjectCard';

interface Props {
  reading: Reading;
  readingSubjects: Reading;
  data: readonly SchoolVideo[];
  subjects: readonly SchoolSubject[];
  onCategory: () => void;
  onSubject: (subject: SchoolSubject) => void;
  onVideo: (video: VideoWithTeacher) => void;
  /** Loads older videos. */
  onFetchMore: () => Promise<unknown>;
}

/** The school's videos, newest first, below its grades and subjects. */
export const VideoTabView = ({ reading, data, onVideo, onFetchMore, ...head }: Props) => (
  <Page scrolls={false}>
    <List
      {...reading}
      onRefresh={reading.onRetry}
      rows={data}
      keyOf={({ key }) => key}
      renderRow={(video) => <VideoPostCard data={video} onVideo={onVideo} />}
      placeholder={<CardListPlaceholder />}
      // Even without videos there are grades and subjects above.
      empty={<View />}
      header={!reading.loading && <Head {...head} isTold={!!reading.problem} />}
      onNextPage={onFetchMore}
    />
  </Page>
);

interface HeadProps extends Pick<Props, 'readingSubjects' | 'subjects' | 'onCategory' | 'onSubject'> {
  /** The list below says already that something could not be read. */
  isTold: boolean;
}

const Head = ({ readingSubjects, subjects, onCategory, onSubject, isTold }: HeadProps) => (
  <>
    <Text kind="title" color={ACCENT}>
      {strings('video')}
    </Text>
    <Touchable onPress={onCategory} style={styles.grades}>
      <Icon name={['Ionicons', 'school']} color={ACCENT} />
      <Text kind="strong" style={styles.name}>
        {strings('browseByGradeAndLevel')}
      </Text>
      <Icon name="chevron-right" color={THEME.SUB_TEXT} />
    </Touchable>
    {readingSubjects.loading ? (
      <ListItemPlaceholder count={3} />
    ) : (
      <Strip gap={15}>
        {subjects.map((subject) => (
          <VideoSubjectCard key={subject.key} subject={subject} onSubject={onSubject} />
        ))}
      </Strip>
    )}
    <Notice
      problem={isTold || subjects.length ? undefined : readingSubjects.problem}
      onRetry={readingSubjects.onRetry}
    />
  </>
);

const styles = StyleSheet.create({
  grades: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 56,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: THEME.BORDER_LIGHT_COLOR,
  },
  name: { flex: 1 },
});
