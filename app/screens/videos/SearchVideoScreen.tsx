/*
 * Shows the sample videos with a search field as the header of the list, so the field belongs to
 * the scrolling content and not to the bar. Whatever is typed stays in local state and leaves the
 * rows as they are.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Input } from '@/ui/Input';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { SquareIcon } from '@/ui/SquareIcon';
import { sampleVideos } from './sampleVideos';
import { VideoHeaderBar } from './VideoHeaderBar';
import { VideoListRow } from './VideoListRow';

/** An example of a search for videos. It does not search yet. */
export default function SearchVideoScreen() {
  const { goBack, navigate } = useAppNavigation();
  // This state exists only to feed the field its own value back. It is lost when the page closes.
  const [text, setText] = useState('');
  // The header gets an icon but no action for it, so the icon is drawn without being a button.
  return (
    <Page scrolls={false} bar={<VideoHeaderBar title={strings('search')} goBack={goBack} rightIcon="sliders" />}>
      <List
        rows={sampleVideos}
        keyOf={({ key }) => key}
        renderRow={(video) => <VideoListRow item={video} onVideo={() => navigate('VIDEO')} />}
        header={
          <View style={styles.search}>
            <SquareIcon size={30} source={THEME.VIDEO_SEARCH} />
            <View style={styles.field}>
              <Input value={text} onChange={setText} placeholder={`${strings('search')}...`} />
            </View>
          </View>
        }
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  search: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  field: { flex: 1 },
});
