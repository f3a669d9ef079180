export const LESSON_TYPE = {
  content: { key: 'content', name: 'Content' },
  material: { key: 'material', name: 'Material' },
  reading: { key: 'reading', name: 'Reading' },
  audio_reading: { key: 'audio_reading', name: 'Audio Reading' },
  pdf: { key: 'pdf', name: 'PDF' },
  audio_pdf: { key: 'audio_pdf', name: 'Audio PDF' },
} as const;

export const MATERIAL_TYPE = {
  LESSON: { key: 1, text: 'lesson' },
  SECTION: { key: 2, text: 'section' },
  MATERIAL: { key: 3, text: 'material' },
} as const;
