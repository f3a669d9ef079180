import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import type { ExerciseVisit } from '@/stores/english/ExerciseVisit';
import { ArticleSettingsSheet, BLACK } from '@/ui/ArticleSettingsSheet';
import type { SheetHandle } from '@/ui/BottomSheet';
import { column } from '@/ui/column';
import { RichText } from '@/ui/RichText';
import { Scroller } from '@/ui/Scroller';
import { Text } from '@/ui/Text';
import { useScreenLight } from '@/ui/useScreenLight';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import { articleParagraphs } from './articleParagraphs';
import { ExerciseFrame } from './ExerciseFrame';
import { whole } from './makePages';
import { useExercise } from './useExercise';

/** The exercise is done as soon as it is opened. */
function useDoneWhenOpened(visit: ExerciseVisit, isNext: boolean) {
  const { activity, turns } = visit;
  useEffect(() => {
    if (activity) visit.finish(isNext);
  }, [visit, activity, turns, isNext]);
}

export const GrammarActivityScreen = observer(function GrammarActivityScreen() {
  const { visit, reading } = useExercise(whole);
  useDoneWhenOpened(visit, true);
  return (
    <ExerciseFrame visit={visit} reading={reading}>
      <View style={styles.strip}>
        <View style={styles.title}>
          <Text kind="strong" role="heading" level={2} color={THEME.LINK}>
            {visit.activity?.name}
          </Text>
        </View>
      </View>
      <Scroller contentContainerStyle={styles.lesson}>
        <RichText html={visit.activity?.grammar} />
      </Scroller>
    </ExerciseFrame>
  );
});

const SIZE = { first: THEME.FONT, least: 12, most: 36, step: 3 };

/** A story or an article, with its film. */
export const ShortStoryScreen = observer(function ShortStoryScreen() {
  const { visit, reading } = useExercise(whole);
  useDoneWhenOpened(visit, false);
  const { activity } = visit;
  const [fontSize, setFontSize] = useState<number>(SIZE.first);
  const [background, setBackground] = useState<string>(THEME.BACKGROUND_PRIMARY);
  const light = useScreenLight(visit.isLeft || !activity);
  const settings = useRef<SheetHandle>(null);
  const paragraphs = useMemo(() => articleParagraphs(activity?.name), [activity]);
  const color = background === BLACK ? 'rgba(255,255,255,.8)' : THEME.TEXT;
  const zoom = (by: number) => setFontSize((size) => Math.min(Math.max(size + by, SIZE.least), SIZE.most));
  return (
    <>
      <ExerciseFrame
        visit={visit}
        reading={reading}
        endsQuietly
        settings={{
          icon: ['FontAwesome', 'text-height'],
          label: strings('readingSettings'),
          onPress: () => settings.current?.open(),
        }}
      >
        <Scroller style={{ backgroundColor: background }} contentContainerStyle={styles.article}>
          {activity?.youtubeId && (
            <>
              <Text color={color}>Watch the video and read the article.</Text>
              <View style={styles.film}>
                <VideoThumbnailPlayer videoId={activity.youtubeId} style={styles.player} />
              </View>
            </>
          )}
          {paragraphs.map((paragraph, place) => (
            <Text
              key={place}
              color={color}
              style={[styles.paragraph, { fontSize, lineHeight: fontSize / 0.6, marginBottom: fontSize }]}
            >
              {paragraph}
            </Text>
          ))}
        </Scroller>
      </ExerciseFrame>
      <ArticleSettingsSheet
        modalRef={settings}
        background={background}
        onChangeBackground={setBackground}
        onzoomIn={() => zoom(SIZE.step)}
        onzoomOut={() => zoom(-SIZE.step)}
        {...light}
      />
    </>
  );
});

const styles = StyleSheet.create({
  strip: { backgroundColor: THEME.WHITE },
  title: { ...column, padding: THEME.BODY_HORIZONTAL },
  lesson: { ...column, padding: THEME.BODY_HORIZONTAL, paddingBottom: 80 },
  article: { ...column, padding: THEME.BODY_HORIZONTAL, paddingBottom: 40 },
  film: { ...SURFACES.card, marginVertical: 15 },
  player: { borderRadius: THEME.RADIUS },
  paragraph: { paddingHorizontal: 10 },
});
