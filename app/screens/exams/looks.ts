import { strings } from '@/foundation/translator';
import { inPieces, inTexts, sectionViews, sectionViewsNew } from '@/views/exam/sections';

export interface Look {
  writing: typeof inTexts;
  sectionViews: typeof sectionViews;
  /** Title and text of the alert when the time is up. */
  timeOut: () => readonly [title: string, text: string];
}

export const textLook: Look = {
  writing: inTexts,
  sectionViews,
  timeOut: () => [strings('timeOut'), strings('yourWorkAutoSubmitted')],
};

export const formulaLook: Look = {
  writing: inPieces,
  sectionViews: sectionViewsNew,
  // The school only has an English text for this.
  timeOut: () => ['TIME OUT', 'Your work auto submitted'],
};
