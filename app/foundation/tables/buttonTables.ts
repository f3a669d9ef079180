/*
 * Holds the choices of button rows and menus as constant tables, with pictures taken from the
 * shared images. The attachment choices are declared once and put together into two lists, so an
 * entry has the same key in both.
 */
import { IMAGES } from '../images';

const FILES = { key: 0, text: 'Files' } as const;
const PHOTOS = { key: 1, text: 'Photos' } as const;
const CAMERA = { key: 2, text: 'Camera' } as const;
const CANCEL = { key: 3, text: 'Cancel' } as const;

/**
 * Here a key is also the position: Camera has key 2 and stands at index 2.
 */
export const AttachButtons = [FILES, PHOTOS, CAMERA, CANCEL] as const;
/**
 * Without Files the positions move but the keys stay: Photos has key 1 and stands at index 0. Tell
 * a choice by its key, not by its index.
 */
export const AttachButtonsPlacementTest = [PHOTOS, CAMERA, CANCEL] as const;

/** The attendance that a lecturer can set for one student. "No class", key 4, only makes sense for a whole class. */
export const PRESENT_STATUS_BUTTON = [
  { key: 1, name: 'Present', kh: 'វត្តមាន' },
  { key: 2, name: 'Permission', kh: 'សុំច្បាប់' },
  { key: 3, name: 'Mission', kh: 'បេសកកម្ម' },
  { key: 5, name: 'Absent', kh: 'អវត្តមានអត់ច្បាប់' },
  { key: 6, name: 'Cancel', kh: 'បោះបង់' },
] as const;

/** The two ways to write a word's pronunciation. */
export const PhoneticButton = {
  IPA: { key: 'IPA', text: 'Show IPA' },
  respell: { key: 'respell', text: 'Phonetic Respelling' },
} as const;

export const skillButton = [
  { key: 'vocabulary', name: 'Vocabulary', icon: IMAGES.VOCABULARY_SKILL },
  { key: 'grammar', name: 'Grammar', icon: IMAGES.GRAMMAR_SKILL },
  { key: 'reading', name: 'Reading', icon: IMAGES.READING_SKILL },
  { key: 'listening', name: 'Listening', icon: IMAGES.LISTENING_SKILL },
  { key: 'speaking', name: 'Speaking', icon: IMAGES.SPEAKING_SKILL },
] as const;

/**
 * These entries have no key, so only the text or the position tells them apart.
 */
export const menuButton = [
  { text: 'Place', image: IMAGES.MENU1 },
  { text: 'Taxi', image: IMAGES.MENU2 },
  { text: 'Hotel', image: IMAGES.MENU3 },
  { text: 'Explore', image: IMAGES.MENU4 },
  { text: 'Flight', image: IMAGES.MENU5 },
] as const;

/**
 * The classes entry shares its icon with the grammar skill above.
 */
export const HVQButtons = [
  { key: 'my_books', name: 'សៀវភៅ', icon: IMAGES.STUDY },
  { key: 'classes', name: 'ថ្នាក់រៀន', icon: IMAGES.GRAMMAR_SKILL },
] as const;
