/*
 * Shows a fixed list of sample videos under a header with a strip of labels. Nothing is read from
 * a store or a server. The labels are plain texts that cannot be pressed, and the first one is
 * drawn as the selected one.
 */
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { column } from '@/ui/column';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { sampleVideos } from './sampleVideos';
import { VideoHeaderBar } from './VideoHeaderBar';
import { VideoListRow } from './VideoListRow';

/**
 * The texts are also the React keys in the strip, so each must be different. The order matters
 * too, since the label at index 0 gets the highlight.
 */
const labels = [
  'International Technology',
  'Mathematic',
  'Network Security',
  'English Short Course',
  'Bank System',
  'Primary School',
];

/** An example of recommended videos. There are no real ones yet. */
export default function RecommendVideoScreen() {
  // A pressed row opens the video page without params, so the page is not told which sample was
  // pressed.
  const { goBack, navigate } = useAppNavigation();
  return (
    <Page
      scrolls={false}
      bar={
        <>
          <VideoHeaderBar title={strings('recommend')} goBack={goBack} rightIcon="sliders" />
          <View style={styles.band}>
            <View style={[column, styles.labels]}>
              <Strip gap={20}>
                {labels.map((label, index) => (
                  <View key={label} style={[styles.label, index === 0 && styles.first]}>
                    <Text kind="strong" color={index === 0 ? THEME.ACTIVE_BACKGROUND : THEME.WHITE}>
                      {label}
                    </Text>
                  </View>
                ))}
              </Strip>
            </View>
          </View>
        </>
      }
    >
      <List
        rows={sampleVideos}
        keyOf={({ key }) => key}
        renderRow={(video) => <VideoListRow item={video} onVideo={() => navigate('VIDEO')} />}
      />
    </Page>
  );
}

/**
 * Every label has a bottom border of 2, transparent except on the first. This way the highlight
 * changes only the colour, and all the labels keep the same height.
 */
const styles = StyleSheet.create({
  band: { backgroundColor: THEME.TEXT },
  labels: { paddingHorizontal: THEME.BODY_HORIZONTAL },
  label: { paddingVertical: 8, borderBottomWidth: 2, borderColor: 'transparent' },
  first: { borderColor: THEME.ACTIVE_BACKGROUND },
});
