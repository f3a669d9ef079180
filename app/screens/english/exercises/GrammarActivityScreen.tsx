/*
 * Shows the grammar text of an exercise in a scroller, below a strip with its name that stays in
 * place. The visit comes from useReadActivity and goes to the frame, which handles loading and the
 * way onward. No titles are passed, so the header offers no list.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { column } from '@/ui/column';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { ExerciseFrame } from './ExerciseFrame';
import { ExerciseScroll } from './ExercisePages';
import { useReadActivity } from './useReadActivity';

/** A lesson of grammar to be read. It is done as soon as it was opened. */
export default observer(function GrammarActivityScreen() {
  const { visit, reading } = useReadActivity(true);
  // Missing while loading, yet the content below is already built then, hence the optional reads.
  const { activity } = visit;
  return (
    <ExerciseFrame visit={visit} reading={reading}>
      {activity?.name ? (
        <View style={styles.strip}>
          <View style={styles.title}>
            <Text kind="heading" level={2} color={THEME.LINK}>
              {activity.name}
            </Text>
          </View>
        </View>
      ) : null}
      <ExerciseScroll>
        <RichText html={activity?.grammar} />
      </ExerciseScroll>
    </ExerciseFrame>
  );
});

const styles = StyleSheet.create({
  strip: { backgroundColor: THEME.WHITE },
  title: { ...column, paddingVertical: 12, paddingHorizontal: THEME.BODY_HORIZONTAL },
});
