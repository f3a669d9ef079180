import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import type { DictionaryEntry, LexicalEntry, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { PhoneticButton } from '@/foundation/tables/buttonTables';
import { ACCENT } from '@/ui/accent';
import { Awaited } from '@/ui/Awaited';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { LottieLoader } from '@/ui/LottieLoader';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { SoundButton } from '@/ui/SoundButton';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import type { Reading } from '@/ui/useLoad';
import { WordBankChip } from '@/ui/WordBankChip';
import { SenseItem } from './SenseItem';

interface Props extends Reading {
  data: Maybe<DictionaryEntry>;
  goBack: () => unknown;
}

/** What the dictionary says about a word, or that it does not know the word. */
export function WordDefinitionView({ data, goBack, ...reading }: Props) {
  const categories = data?.lexicalEntries ?? [];
  const isKnown = !reading.loading && !reading.problem;
  return (
    <Page bar={<ModalHeader onPress={goBack} title="Dictionary" />}>
      {categories.length ? (
        <Definition categories={categories} />
      ) : isKnown ? (
        <WordNotFoundView />
      ) : (
        <Awaited {...reading}>
          <LottieLoader />
        </Awaited>
      )}
    </Page>
  );
}

const WordNotFoundView = () => (
  <View role="alert" style={styles.missing}>
    <Text kind="title" role="none">
      Word not found
    </Text>
    <Picture source={IMAGES.WORDNOTFOUND} width="100%" style={styles.picture} />
  </View>
);

type Mode = keyof typeof PhoneticButton;

function Definition({ categories }: { categories: readonly LexicalEntry[] }) {
  const [mode, setMode] = useState<Mode>('IPA');
  const [selected, setSelected] = useState(0);
  const { text = '', pronunciations = [], entries } = categories[selected] ?? {};
  const audio = pronunciations.find(({ audioFile }) => audioFile)?.audioFile ?? '';
  return (
    <>
      <Text kind="heading" level={2}>
        {`Definition of ${text.replaceAll('_', ' ')}`}
      </Text>
      <View style={styles.row}>
        <Pronunciation said={pronunciations} mode={mode} onMode={setMode} />
        <SoundButton key={audio} url={audio} filename={audio.split('/').pop() ?? ''} size={20} />
      </View>
      <Strip gap={10}>
        {categories.map(({ lexicalCategory }, index) => (
          <WordBankChip
            key={index}
            text={lexicalCategory?.text ?? text}
            aria-selected={index === selected}
            disabled={index === selected}
            onPress={() => setSelected(index)}
            viewStyle={index === selected && styles.chosen}
            textStyle={{ color: index === selected ? THEME.WHITE : ACCENT }}
          />
        ))}
      </Strip>
      <View style={styles.line} />
      {entries?.[0]?.senses?.map((definition, index) => (
        <SenseItem key={`${selected} ${index}`} definition={definition} index={index} />
      ))}
    </>
  );
}

interface PronunciationProps {
  said: NonNullable<LexicalEntry['pronunciations']>;
  mode: Mode;
  onMode: (mode: Mode) => void;
}

/** The pronunciation in one of two notations. The button and `mode` name the other one, which a press shows. */
function Pronunciation({ said, mode, onMode }: PronunciationProps) {
  const forms = new Map(said.map((form) => [form.phoneticNotation, form.phoneticSpelling]));
  const [ipa, respell] = [forms.get('IPA'), forms.get('respell')];
  const [respelt, phonetic] = [respell && `[${respell}]`, ipa && `/${ipa}/`];
  if (!respelt || !phonetic) return <Text kind="strong">{respelt ?? phonetic}</Text>;
  return (
    <Touchable onPress={() => onMode(mode === 'IPA' ? 'respell' : 'IPA')} style={styles.pronunciation}>
      <Text kind="strong">{mode === 'IPA' ? respelt : phonetic}</Text>
      <Text kind="label" color={THEME.LINK}>
        {PhoneticButton[mode].text}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  missing: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 24 },
  picture: { aspectRatio: 9 / 7 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  pronunciation: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    // A row that wraps keeps its content at the top otherwise.
    alignContent: 'center',
    gap: 8,
    minHeight: 44,
    flexShrink: 1,
  },
  chosen: { backgroundColor: ACCENT },
  line: { height: 1, backgroundColor: THEME.BORDER_LIGHT_COLOR },
});
