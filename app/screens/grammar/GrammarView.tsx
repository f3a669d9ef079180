/*
 * Shows a unit's pages in a pager, with a progress bar below and buttons in the footer. The parent
 * owns the current page: the pager reports a change through onPageSelected, the button through
 * onNext, and the new number returns as currentPage. Until there is something to show, a loader
 * wrapped in Awaited takes the place of the pager, and the footer is left out.
 */
import { StyleSheet, View } from 'react-native';
import type { Identified } from '@/foundation/commonUtils';
import type { GrammarPage, GrammarPart, Maybe } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { Awaited } from '@/ui/Awaited';
import { Button } from '@/ui/Button';
import { column } from '@/ui/column';
import { LottieLoader } from '@/ui/LottieLoader';
import { Page } from '@/ui/Page';
import { Pager } from '@/ui/Pager';
import { RichText } from '@/ui/RichText';
import { Scroller } from '@/ui/Scroller';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { BackHeader } from './BackHeader';

interface Props extends Reading {
  selectedUnit: Maybe<GrammarPart>;
  grammars: readonly Identified<GrammarPage>[];
  currentPage: number;
  onPageSelected: (page: number) => void;
  onNext: () => unknown;
  goBack: () => unknown;
}

/** The pages of a unit, one at a time. */
export function GrammarView({
  selectedUnit,
  grammars,
  currentPage,
  onPageSelected,
  onNext,
  goBack,
  ...reading
}: Props) {
  // Also guards the progress: with no pages, count && … yields 0, where (0 + 1) / 0 would be
  // Infinity and give an unusable width.
  const count = grammars.length;
  // Pages that are already known stay visible while they are read again or when that fails. With
  // none, reading must have ended without a problem, so an empty unit shows an empty pager rather
  // than a loader.
  const isRead = count > 0 || !(reading.loading || reading.problem);
  return (
    <Page
      scrolls={false}
      bar={<BackHeader title={selectedUnit?.name ?? ''} goBack={goBack} border />}
      footer={
        isRead && (
          <View style={styles.footer}>
            <Button title="Take Quiz" variant="quiet" />
            {currentPage + 1 < count && <Button title="Continue" onPress={onNext} />}
          </View>
        )
      }
    >
      {isRead ? (
        <>
          <Pager
            items={grammars}
            page={currentPage}
            onPage={onPageSelected}
            keyOf={({ id }) => id}
            renderPage={({ name, content }) => (
              <Scroller contentContainerStyle={styles.page}>
                <Text kind="title" level={2}>
                  {name}
                </Text>
                <View style={styles.card}>
                  <RichText html={content} gap={10} />
                </View>
              </Scroller>
            )}
          />
          <Progress done={count && (currentPage + 1) / count} />
        </>
      ) : (
        <Awaited {...reading}>
          <LottieLoader />
        </Awaited>
      )}
    </Page>
  );
}

/**
 * Takes a share from 0 to 1. On the second of 3 pages, currentPage is 1 and done is 2 / 3: the bar
 * is about 66.67% wide, and the value for screen readers is rounded to 67.
 */
const Progress = ({ done }: { done: number }) => (
  <View role="progressbar" aria-label="Page" aria-valuenow={Math.round(100 * done)} style={styles.track}>
    <View style={[styles.done, { width: `${100 * done}%` }]} />
  </View>
);

const styles = StyleSheet.create({
  page: { ...column, gap: 14, padding: THEME.BODY_HORIZONTAL, paddingTop: 24 },
  card: { ...SURFACES.card, padding: 18 },
  track: { height: 6, backgroundColor: THEME.ACTIVE_BACKGROUND },
  done: { height: 6, backgroundColor: THEME.PROGRESS },
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 48 },
});
