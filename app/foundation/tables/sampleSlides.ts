import { storedPicture } from '../storedPicture';

const pictures = (...names: readonly string[]) => names.map((name) => storedPicture(`shared/${name}.svg`));

/** Sample pictures for a welcome tour. */
export const Slide1 = pictures('sample-1', 'sample-2', 'sample-3', 'sample-4');
export const Slide2 = pictures('card-1', 'card-2', 'card-3', 'card-4');
export const Slide3 = pictures('class-cover-1', 'class-cover-2', 'class-cover-3');
export const ArrayImage = [
  ...Slide3,
  ...pictures('cover-khmer', 'cover-history', 'cover-math', 'cover-physical', 'cover-geography', 'cover-earth'),
  ...pictures('cover-chemistry', 'cover-biology', 'sample-activity', 'sample-cover', 'sample-picture'),
];

export const bigSlide = {
  title: 'Welcome to a new way to learn English',
  subtitle: 'Read, listen and speak a little every day.',
  image: storedPicture('shared/study.svg'),
};
