import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import type { ExerciseVisit } from '@/stores/english/ExerciseVisit';
import { column } from '@/ui/column';
import { SeekAudioPlayer } from '@/ui/SeekAudioPlayer';

/** The recording that the questions of an exercise are about. It goes on while the student answers. */
export const ActivityRecording = ({ visit }: { visit: ExerciseVisit }) =>
  visit.activity?.soundDownloadURL ? (
    <View style={styles.bar}>
      <SeekAudioPlayer
        url={visit.activity.soundDownloadURL}
        filename={visit.activity.key}
        goesOn={() => visit.isListed}
      />
    </View>
  ) : null;

const styles = StyleSheet.create({
  bar: { ...column, paddingVertical: 8, paddingHorizontal: THEME.BODY_HORIZONTAL },
});
