/*
 * Lists modules with their progress, under a header with the average of them all. The caller
 * chooses the header picture and the note in each row, so different groupings can share this view.
 * The whole reading state goes to the list, while the header looks at its loading flag to keep the
 * note empty until loading ends. A pressed card hands its module back through onSelected.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { sum } from '@/foundation/commonUtils';
import type { EnglishLesson, Maybe, StudiedModule } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Card } from '@/ui/Card';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Picture, type PictureProps } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { activityTypeIcon } from '@/views/activityTypeIcon';
import { ProgressHeader } from '@/views/ProgressHeader';
import { Ring } from '@/views/Ring';

export interface ModuleListProps {
  /** The lesson or skill whose exercises are listed. */
  unit: Maybe<EnglishLesson>;
  modules: readonly StudiedModule[];
  reading: Reading;
  goBack: () => unknown;
  onSelected: (module: StudiedModule) => unknown;
}

interface Props extends ModuleListProps {
  picture: PictureProps['source'];
  /** A text that tells modules of the same kind apart. */
  noteOf: (module: StudiedModule) => Maybe<string>;
}

const RING = 50;

/**
 * A missing value is written as 0%, and 66.7 becomes 67%.
 */
const inPercent = (value: Maybe<number>) => `${Math.round(value ?? 0)}%`;

/** The exercises of a lesson or skill, each with its progress. */
export function ModuleListView({ unit, modules, reading, picture, noteOf, goBack, onSelected }: Props) {
  // An empty list gives 0 here, where a division by its length would give NaN. Modules at 100, 50
  // and 0 give 150 / 3 = 50, so the header reads "50% completed" and its progress is 0.5.
  const completed = modules.length && sum(modules, 'totalCompleted') / modules.length;
  const done = `${inPercent(completed)} completed`;
  return (
    <Page
      scrolls={false}
      bar={
        <ProgressHeader
          onBack={goBack}
          picture={<Picture source={picture ?? THEME.DEFAULT_LESSON} size={38} fit="cover" />}
          title={unit?.name}
          note={reading.loading ? '' : done}
          progress={completed / 100}
          label={done}
        />
      }
    >
      <List
        {...reading}
        rows={modules}
        keyOf={({ key }) => key}
        header={modules.length > 0 && <Text kind="heading">Activity types</Text>}
        renderRow={(module, index) => (
          <Card onPress={() => onSelected(module)}>
            <View style={styles.picture}>{activityTypeIcon(module.activityTypeKey)}</View>
            <View style={styles.texts}>
              <Text kind="strong">{`${index + 1}. ${module.activityTypeName ?? ''}`}</Text>
              <Text kind="note">{`${noteOf(module) ?? ''} ${inPercent(module.totalCorrect)}`}</Text>
            </View>
            <Result correct={module.totalCorrect} />
          </Card>
        )}
      />
    </Page>
  );
}

/**
 * Null means no result: a blank view as wide as the ring keeps the texts of all cards aligned. A
 * result of 0 still draws a ring, with 0% in it.
 */
const Result = ({ correct }: { correct: number | null }): ReactNode =>
  correct === null ? (
    <View style={styles.ring} />
  ) : (
    <Ring part={correct / 100} size={RING} colors={[THEME.COLOR_CORRECT, THEME.COLOR_CORRECT]}>
      <Text kind="label">{inPercent(correct)}</Text>
    </Ring>
  );

const styles = StyleSheet.create({
  picture: { width: 32, height: 32, overflow: 'hidden' },
  texts: { flex: 1 },
  ring: { width: RING },
});
