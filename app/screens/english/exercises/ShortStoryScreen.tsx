/*
 * Shows the text of an activity as paragraphs, with its video above them if it has one. Font size
 * and background are kept here as local state and handed to the settings sheet, whose callbacks
 * change them, so they start from the theme again when the screen is mounted anew. The header
 * button opens that sheet through a ref.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { paragraphsOf } from '@/stores/exercise/paragraphs';
import type { SheetHandle } from '@/ui/BottomSheet';
import { Text } from '@/ui/Text';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import { useScreenLight } from '@/views/reading/useScreenLight';
import { ArticleSettingsSheet, BLACK } from './ArticleSettingsSheet';
import { ExerciseFrame } from './ExerciseFrame';
import { ExerciseScroll } from './ExercisePages';
import { useReadActivity } from './useReadActivity';

const SIZE = { least: 14, most: 35, step: 3 };

/** A story or an article with its film. It is done as soon as it was opened. */
export default observer(function ShortStoryScreen() {
  const { visit, reading } = useReadActivity(false);
  // Sets the line height and the space between paragraphs too, so the text keeps its proportions:
  // at 18 the lines are 30 high (18 / 0.6) and the gap is 18.
  const [fontSize, setFontSize] = useState<number>(THEME.FONT);
  const [background, setBackground] = useState<string>(THEME.BACKGROUND_PRIMARY);
  const settings = useRef<SheetHandle>(null);
  const light = useScreenLight();
  // Without an activity the name is an empty string and there is no youtubeId, so the page renders
  // without a film.
  const { name = '', youtubeId } = visit.activity ?? {};
  // The comparison needs the very value that the sheet hands over for black. Any other background
  // keeps the theme's text colour.
  const color = background === BLACK ? 'rgba(255,255,255,.8)' : THEME.TEXT;
  return (
    <ExerciseFrame
      visit={visit}
      reading={reading}
      hasEnd={false}
      header={{
        rightIcon: 'type',
        rightLabel: strings('readingSettings'),
        // The header's list action is used for the settings here. While the ref is still empty, a
        // press does nothing.
        onListSubActivity: () => settings.current?.open(),
      }}
    >
      <View style={[styles.page, { backgroundColor: background }]}>
        <ExerciseScroll>
          {youtubeId ? (
            <>
              <Text color={color}>Watch the video and read the article.</Text>
              <View style={styles.film}>
                <VideoThumbnailPlayer videoId={youtubeId} style={styles.player} />
              </View>
            </>
          ) : null}
          <View style={[styles.article, { gap: fontSize }]}>
            {paragraphsOf(name).map((paragraph, place) => (
              <Text key={place} color={color} style={{ fontSize, lineHeight: fontSize / 0.6 }}>
                {paragraph}
              </Text>
            ))}
          </View>
        </ExerciseScroll>
      </View>
      <ArticleSettingsSheet
        modalRef={settings}
        background={background}
        onChangeBackground={setBackground}
        onzoomIn={() => setFontSize((now) => (now <= SIZE.most ? now + SIZE.step : now))}
        onzoomOut={() => setFontSize((now) => (now > SIZE.least ? now - SIZE.step : now))}
        {...light}
      />
    </ExerciseFrame>
  );
});

/**
 * The film clips its content, so the player cannot stick out of the rounded corners.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  film: { ...SURFACES.card, borderRadius: THEME.RADIUS, overflow: 'hidden' },
  player: { width: '100%', aspectRatio: 16 / 9, borderRadius: THEME.RADIUS },
  article: { paddingHorizontal: 10, paddingBottom: 40 },
});
