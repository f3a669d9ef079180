import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { Routes } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { useLecturerStore } from '@/stores/lecturer';
import { ACCENT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { titleOf, TITLES } from './task';

const PAGE_TITLES = { ...TITLES, lessons: 'chooseLesson', chapter: 'chapter' } as const;

/** Lets a lecturer choose what to assign. */
export default observer(function SelectLessonScreen() {
  const lecturer = useLecturerStore();
  const { goBack } = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'SELECT_LESSON'>>();
  const chapter = params.type === 'chapter' ? null : params.selectedChapter;
  const reading = useLoad('what can be given', () =>
    params.type === 'chapter' ? lecturer.fetchChapter() : lecturer.fetchLessons(params.type, chapter),
  );

  return (
    <Page
      scrolls={false}
      bar={<ModalHeader title={chapter?.title || strings(PAGE_TITLES[params.type])} onPress={goBack} />}
    >
      <List
        {...reading}
        rows={lecturer.lessons}
        keyOf={({ key }) => key}
        renderRow={(item, index) => (
          <Card
            onPress={() => {
              if (params.type === 'chapter') params.selectedChapterHandler(item);
              else params.selectLessonHandler(item);
              goBack();
            }}
          >
            <Icon name={['Ionicons', 'school']} color={ACCENT} />
            <View style={styles.texts}>
              <Text kind="strong">{titleOf(item)}</Text>
              <Text kind="note">{params.type === 'chapter' ? item.name : `No.${index + 1}`}</Text>
            </View>
          </Card>
        )}
      />
    </Page>
  );
});

const styles = StyleSheet.create({ texts: { flex: 1 } });
