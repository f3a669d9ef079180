import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import type { Admission } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { behindWhite } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { REASONS } from '@/ui/Message';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { problemOf, useLoad } from '@/ui/useLoad';

const ARRAY_COLOR = [
  '#FBDC8C',
  '#F8CCD9',
  '#82E1E4',
  '#EA8C22',
  '#0168FF',
  '#FADB39',
  '#CF75FF',
  '#ED7071',
  '#8DD384',
  '#5E62AC',
] as const;

const colourOf = (row: number) => ARRAY_COLOR[row % ARRAY_COLOR.length] ?? ARRAY_COLOR[0];
/** White texts can't be read on some of these colours. */
const wordsOn = (colour: string) => (behindWhite(colour, 4.5) === colour.toLowerCase() ? THEME.WHITE : THEME.TEXT);

/** The programmes of a student or of a parent's child. The chosen one is passed to the page that opened this. */
export default observer(function AdmissionProgramScreen() {
  const { auth, parent, student } = useStores();
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Partial<Routes>, 'ADMISSION_PROGRAM'>>();
  const studentKey = student.loginType === 'PARENT' ? parent.childAccount?.key : student.uid;
  const reading = useLoad(`programmes of ${studentKey}`, async () => {
    if (studentKey) await student.fetchStudentAdmission(studentKey);
  });

  function choose(admission: Admission) {
    // This page is already closed when it fails.
    const tell = (error: unknown) => {
      logFailure('programme', error);
      alert(strings(REASONS[problemOf(error)]));
    };
    Promise.resolve(params?.CHANGED_PROGRAM(admission)).catch(tell);
    navigation.goBack();
  }

  return (
    <Page scrolls={false} bar={<TitleHeaderBar title={strings('studyProgram')} goBack={navigation.goBack} />}>
      <List
        {...reading}
        rows={studentKey ? (student.StudentAdmissions as readonly Admission[]) : []}
        keyOf={({ key }) => key}
        renderRow={(admission, index) => {
          const { name, category, program } = admission.program_academic;
          const colour = colourOf(index);
          return (
            <Card onPress={() => choose(admission)} style={{ backgroundColor: colour, borderColor: colour }}>
              <View style={styles.names}>
                <Text kind="strong" numberOfLines={1} color={wordsOn(colour)}>
                  {textIn(auth.language, program)}
                </Text>
                <Text kind="label" numberOfLines={2} color={wordsOn(colour)}>
                  {`${name ?? ''}- ${category?.name ?? ''}`}
                </Text>
              </View>
              <Icon name="chevron-right" color={wordsOn(colour)} />
            </Card>
          );
        }}
        empty={<EmptyState title={strings('studyProgram')} note={strings('noInformation')} />}
      />
    </Page>
  );
});

const styles = StyleSheet.create({ names: { flex: 1 } });
