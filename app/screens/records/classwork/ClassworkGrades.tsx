import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { BatchClassworkResult, ClassSchedule } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import type { FollowedStudent } from '@/stores/records/followedStudent';
import { behindWhite } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { ChoiceGroup } from '@/ui/ChoiceGroup';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { SideScroller } from '@/ui/SideScroller';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { useLoad } from '@/ui/useLoad';
import { ClassworkResultCard } from './ClassworkResultCard';

interface Followed extends Pick<FollowedStudent, 'schedules' | 'exercises' | 'loadingGetExercises'> {
  readonly fetchExercises: (schedule: ClassSchedule) => Promise<unknown>;
  readonly fetchExerciseResult: (
    classworkKey: string,
    done: (result?: BatchClassworkResult) => void,
  ) => Promise<unknown>;
}

/** The homework of one class, with the student's grades. */
export const ClassworkGrades = observer(function ClassworkGrades({
  followed,
  onGradeSheet,
}: {
  followed: Followed;
  onGradeSheet: () => unknown;
}) {
  const navigation = useAppNavigation();
  const { schedules, exercises } = followed;
  const [{ selected, choice }, select] = useState<{ selected?: ClassSchedule; choice: number }>(() => ({
    selected: schedules[0],
    choice: 0,
  }));
  const reading = useLoad(`homework of choice ${choice}`, async () => {
    if (selected) await followed.fetchExercises(selected);
  });
  const subject = selected?.schedule_subject?.subject?.name;
  return (
    <Page scrolls={false} bar={<TitleHeaderBar title={strings('grade')} goBack={navigation.goBack} />}>
      <List
        {...reading}
        rows={selected && !reading.loading ? exercises : []}
        keyOf={({ key }) => `${selected?.key} ${key}`}
        renderRow={(work) => <ClassworkResultCard work={work} readResult={followed.fetchExerciseResult} />}
        header={
          <>
            <Card onPress={() => followed.loadingGetExercises || onGradeSheet()} style={styles.sheets}>
              <Text kind="strong" style={styles.name}>
                {strings('gradeSheet')}
              </Text>
              <Icon name="chevron-right" color={THEME.SUB_TEXT} />
            </Card>
            {schedules.length > 0 && (
              <SideScroller showsHorizontalScrollIndicator={false}>
                <ChoiceGroup role="tablist" style={styles.chips}>
                  {schedules.map((schedule) => {
                    const isSelected = schedule.key === selected?.key;
                    return (
                      <Touchable
                        key={schedule.key}
                        role="tab"
                        aria-selected={isSelected}
                        onPress={() => select({ selected: schedule, choice: choice + 1 })}
                        style={[styles.chip, isSelected && styles.selected]}
                      >
                        <Text kind="label" color={isSelected ? THEME.WHITE : undefined}>
                          {schedule.schedule_subject?.subject?.name}
                        </Text>
                      </Touchable>
                    );
                  })}
                </ChoiceGroup>
              </SideScroller>
            )}
            {exercises.length > 0 && <Text kind="heading">{`${strings('grade')}៖ ${subject ?? ''}`}</Text>}
          </>
        }
        empty={<EmptyState title={strings('grade')} note={strings('noInformation')} />}
      />
    </Page>
  );
});

const styles = StyleSheet.create({
  sheets: { minHeight: 52 },
  name: { flex: 1 },
  chips: { flexDirection: 'row', gap: 8 },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 22,
    backgroundColor: THEME.BACKGROUND_PLACEHOLDER,
  },
  selected: { backgroundColor: behindWhite(THEME.PRIMARY, 4.5) },
});
