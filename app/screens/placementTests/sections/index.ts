/*
 * Maps the number of a set's kind to the component that draws it, in one table for general tests
 * and one for subject tests.
 */
import type { ComponentType } from 'react';
import { ListeningSection } from './ListeningSection';
import { MatchingSection } from './MatchingSection';
import { MultiFieldSection } from './MultiFieldSection';
import { MultipleChoiceSection } from './MultipleChoiceSection';
import { PictureChoiceSection } from './PictureChoiceSection';
import { ReadingSection } from './ReadingSection';
import { RichChoiceSection } from './RichChoiceSection';
import type { SectionProps } from './taking';
import { WordBankSection } from './WordBankSection';
import { WritingSection } from './WritingSection';

/**
 * A section receives nothing but its set; the actions come from `TakingContext`, so it has to be
 * rendered inside that provider.
 */
export type Section = ComponentType<SectionProps>;

/** The sections by the kind of their sets. Other kinds are not shown. */
type Sections = Readonly<Record<number, Section | undefined>>;

/**
 * The numbers have a meaning just within their table: 3 is writing here but matching in
 * `subjectSections`. A lookup can give undefined, which the caller has to handle.
 */
export const generalSections: Sections = {
  1: MultipleChoiceSection,
  2: ReadingSection,
  3: WritingSection,
  4: ListeningSection,
  5: PictureChoiceSection,
};

/** For DEZ and IEP tests. */
export const subjectSections: Sections = {
  1: RichChoiceSection,
  2: ReadingSection,
  3: MatchingSection,
  4: WordBankSection,
  11: MultiFieldSection,
};
