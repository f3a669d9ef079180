/*
 * Draws the videos from the store, with an optional strip and a lesson filter as the header of the
 * list. It reads nothing itself: the parent starts the reading that fills the store and passes its
 * state in. Pressing a video opens it, with its data as a param.
 */
import { observer } from 'mobx-react-lite';
import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SchoolLesson, VideoWithTeacher } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useVideoStore } from '@/stores/library/VideoStore';
import { ACCENT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { VideoListRow } from './VideoListRow';

interface Props {
  /**
   * This must describe the reading that fills the store's videos, or the placeholder would not
   * match the rows.
   */
  reading: Reading;
  placeholder: ReactElement;
  /** Shown above the filter, for example the subjects. */
  strip?: ReactNode;
  /**
   * Null means no filter, and the card then shows only its title.
   */
  lesson: SchoolLesson | null;
  /** Opens the page to choose a lesson. */
  onLesson: () => void;
}

/** The videos of a subject. A filter limits them to one lesson. */
export const VideoList = observer(function VideoList({ reading, placeholder, strip, lesson, onLesson }: Props) {
  // The rows come from the shared store, so another reading that replaces them changes this list
  // too.
  const { videos } = useVideoStore();
  const { navigate } = useAppNavigation();
  return (
    <List<VideoWithTeacher>
      {...reading}
      rows={videos}
      keyOf={({ key }) => key}
      renderRow={(video) => <VideoListRow item={video} onVideo={(data) => navigate('VIDEO', { data })} />}
      placeholder={placeholder}
      header={
        <>
          {strip}
          <Card onPress={onLesson}>
            <Icon name="folder" color={ACCENT} />
            <View style={styles.texts}>
              <Text kind="strong">{strings('selectByLesson')}</Text>
              {lesson && <Text kind="note">{lesson.name}</Text>}
            </View>
            <Icon name="chevron-right" color={THEME.SUB_TEXT} />
          </Card>
        </>
      }
    />
  );
});

const styles = StyleSheet.create({ texts: { flex: 1 } });
