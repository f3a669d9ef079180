/*
 * Puts a row of buttons above one section of samples and swaps the section when a button is
 * pressed. The table of sections drives both the buttons and what is shown, so the two can't
 * disagree. The language can be switched in the same row, which builds the page anew so that its
 * texts appear in the other language.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { type Language, translator } from '@/foundation/translator';
import { Button, IconButton } from '@/ui/Button';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { Animations } from './Animations';
import { ClassPieces } from './ClassPieces';
import { Controls } from './Controls';
import { DaysAndPlaces } from './DaysAndPlaces';
import { Headers } from './Headers';
import { Homework } from './Homework';
import { Lists } from './Lists';
import { Messages } from './Messages';
import { Parallax } from './Parallax';
import { Pictures } from './Pictures';
import { Players } from './Players';
import { Questions } from './Questions';
import { Sheets } from './Sheets';
import { SmallPieces } from './SmallPieces';
import { Speaking } from './Speaking';
import { StoredTexts } from './StoredTexts';
import { Surfaces } from './Surfaces';
import { Talk } from './Talk';
import { Texts } from './Texts';
import { Viewers } from './Viewers';
import { Waiting } from './Waiting';

/**
 * The names serve as titles of the buttons, and their order here is the order in the row. A new
 * section needs only its import and an entry in this table.
 */
const sections = {
  Texts,
  Surfaces,
  Controls,
  Pictures,
  SmallPieces,
  Headers,
  Sheets,
  Parallax,
  Messages,
  Waiting,
  Animations,
  Lists,
  DaysAndPlaces,
  StoredTexts,
  ClassPieces,
  Questions,
  Players,
  Viewers,
  Talk,
  Speaking,
  Homework,
};
type Section = keyof typeof sections;
/**
 * Object.keys returns plain strings, so the cast restores the names that setSection accepts.
 */
const names = Object.keys(sections) as Section[];

/** Shows every component in all its states, for developers. It is no part of a school's own app. */
export default function GalleryScreen() {
  const navigation = useAppNavigation();
  const [section, setSection] = useState<Section>('Texts');
  const [language, setLanguage] = useState<Language>(translator.locale);
  // JSX takes a lower-case name for a built-in element, so the variable needs its capital letter.
  const Shown = sections[section];
  const speak = (next: Language) => {
    // The locale has to change before the state does, because the render that follows reads its
    // texts from the translator. Setting the locale alone would not cause that render.
    translator.locale = next;
    setLanguage(next);
  };
  // A new key makes React discard the page and mount it again, so state inside a section is lost
  // on a change of language. The chosen section survives because it is kept out here. Lists brings
  // its own scrolling list with up to 5000 rows, so the page must not scroll around it.
  return (
    <Page
      key={language}
      scrolls={section !== 'Lists' && section !== 'Parallax'}
      header={
        <>
          <Text kind="title" color={THEME.WHITE}>
            Gallery
          </Text>
          <Strip gap={8}>
            <IconButton icon="chevron-left" label="Back" color={THEME.WHITE} onPress={navigation.goBack} />
            <Button
              title={language === 'kh' ? 'English' : 'ភាសាខ្មែរ'}
              variant="second"
              style={styles.language}
              onPress={() => speak(language === 'kh' ? 'en' : 'kh')}
            />
            {names.map((name) => (
              <Button
                key={name}
                title={name}
                variant={name === section ? 'main' : 'second'}
                style={name !== section && styles.language}
                onPress={() => setSection(name)}
              />
            ))}
          </Strip>
        </>
      }
    >
      <Shown />
    </Page>
  );
}

/**
 * Also worn by the section buttons that aren't chosen. For the chosen one the style is false,
 * which React Native ignores.
 */
const styles = StyleSheet.create({
  language: { backgroundColor: THEME.WHITE },
});
