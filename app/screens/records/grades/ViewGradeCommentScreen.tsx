import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { gradeColor } from '@/foundation/appHelpers';
import { textIn } from '@/foundation/formatUtils';
import type { GradeComment } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { Awaited } from '@/ui/Awaited';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { LottieLoader } from '@/ui/LottieLoader';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';

/** The teacher's comment on a grade. */
export default observer(function ViewGradeCommentScreen() {
  const { auth, student } = useStores();
  const navigation = useAppNavigation();
  const grade = useRoute<RouteProp<Partial<Routes>, 'VIEW_GRADE_COMMENT'>>().params?.grade;
  const [comment, setComment] = useState<GradeComment | null>(null);
  const reading = useLoad(`comment on ${grade?.key}`, async () => {
    // Without a grade there is no comment.
    if (!grade?.gradeSheetKey || !grade.studentKey) return;
    await student.getStudentGradeComment(grade.gradeSheetKey, grade.subjectKey, grade.studentKey, setComment);
  });
  const letter = grade?.gradingScale?.grade;
  return (
    <Page
      bar={
        <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
          <View style={styles.row}>
            <IconButton
              icon="x"
              label={strings('close')}
              color={THEME.LINK}
              onPress={navigation.goBack}
              style={styles.close}
            />
            <Text kind="heading" level={1} style={styles.subject}>
              {textIn(auth.language, grade?.schedule_subject?.subject)}
            </Text>
            <View style={styles.grade}>
              <Text kind="heading" role="none" color={gradeColor(letter)}>
                {letter}
              </Text>
              <Text kind="note">Grade</Text>
            </View>
          </View>
        </SafeAreaContainer>
      }
    >
      {reading.loading || reading.problem ? (
        <Awaited {...reading}>
          <LottieLoader />
        </Awaited>
      ) : (
        <Text>{comment?.comment}</Text>
      )}
    </Page>
  );
});

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.BACKGROUND_PRIMARY },
  row: { ...column, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  close: { backgroundColor: THEME.WHITE, borderRadius: 22 },
  subject: { flex: 1 },
  grade: { alignItems: 'center', minWidth: 44 },
});
