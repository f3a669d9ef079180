import type { PictureFile } from '@/foundation/images';

/** Covers that ship with the app, for books without one of their own. */
export const BookCoverImages = {
  COOKING1: require('@/modules/book-cover/cover-cooking-1.jpg') as PictureFile,
  NOVEL1: require('@/modules/book-cover/cover-novel-1.jpg') as PictureFile,
  NOVEL2: require('@/modules/book-cover/cover-novel-2.jpg') as PictureFile,
  NOVEL3: require('@/modules/book-cover/cover-novel-3.jpg') as PictureFile,
  NOVEL4: require('@/modules/book-cover/cover-novel-4.jpg') as PictureFile,
  NOVEL5: require('@/modules/book-cover/cover-novel-5.jpg') as PictureFile,
  NOVEL6: require('@/modules/book-cover/cover-novel-6.jpg') as PictureFile,
  NOVEL7: require('@/modules/book-cover/cover-novel-7.jpg') as PictureFile,
  NOVEL8: require('@/modules/book-cover/cover-novel-8.jpg') as PictureFile,
  NOVEL9: require('@/modules/book-cover/cover-novel-9.jpg') as PictureFile,
  SCIFI1: require('@/modules/book-cover/cover-sci-fi-1.jpg') as PictureFile,
  SCIFI2: require('@/modules/book-cover/cover-sci-fi-2.jpg') as PictureFile,
  SCIFI3: require('@/modules/book-cover/cover-sci-fi-3.jpg') as PictureFile,
  SCIFI4: require('@/modules/book-cover/cover-sci-fi-4.jpg') as PictureFile,
  SCIFI5: require('@/modules/book-cover/cover-sci-fi-5.jpg') as PictureFile,
  SCIFI6: require('@/modules/book-cover/cover-sci-fi-6.jpg') as PictureFile,
  SCIENCE1: require('@/modules/book-cover/cover-science-1.jpg') as PictureFile,
  SCIENCE2: require('@/modules/book-cover/cover-science-2.jpg') as PictureFile,
  SCIENCE3: require('@/modules/book-cover/cover-science-3.jpg') as PictureFile,
  SCIENCE4: require('@/modules/book-cover/cover-science-4.jpg') as PictureFile,
  SCIENCE5: require('@/modules/book-cover/cover-science-5.jpg') as PictureFile,
  SCIENCE6: require('@/modules/book-cover/cover-science-6.jpg') as PictureFile,
  SCIENCE7: require('@/modules/book-cover/cover-science-7.jpg') as PictureFile,
};
