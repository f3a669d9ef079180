/** Texts that the app needs beside its school's vocabulary, each in both languages. */
export const appTexts = {
  chooseAccount: { en: 'Who is using the app?', kh: 'តើអ្នកណាប្រើកម្មវិធីនេះ?' },
  noConnection: { en: 'There is no connection to the school.', kh: 'មិនអាចភ្ជាប់ទៅសាលាបានទេ។' },
  notBuiltYet: { en: 'This page is being built.', kh: 'ទំព័រនេះកំពុងរៀបចំ។' },
  tryAgain: { en: 'Try again', kh: 'ព្យាយាមម្តងទៀត' },
} as const;
