/** Texts that the app needs beside its school's vocabulary, each in both languages. */
export const appTexts = {
  changePhoto: { en: 'Change photo', kh: 'ប្តូររូបភាព' },
  document: { en: 'Document', kh: 'ឯកសារ' },
  hidePassword: { en: 'Hide password', kh: 'លាក់ពាក្យសម្ងាត់' },
  listen: { en: 'Listen', kh: 'ស្តាប់' },
  loading: { en: 'Loading', kh: 'កំពុងផ្ទុក' },
  noConnection: { en: 'There is no connection to the school.', kh: 'មិនអាចភ្ជាប់ទៅសាលាបានទេ។' },
  notBuiltYet: { en: 'This page is being built.', kh: 'ទំព័រនេះកំពុងរៀបចំ។' },
  previous: { en: 'Previous', kh: 'មុន' },
  refresh: { en: 'Refresh', kh: 'ធ្វើបច្ចុប្បន្នភាព' },
  savedCopy: { en: 'No connection. This was saved last.', kh: 'គ្មានការភ្ជាប់។ នេះជាព័ត៌មានដែលបានរក្សាទុកចុងក្រោយ។' },
  showPassword: { en: 'Show password', kh: 'បង្ហាញពាក្យសម្ងាត់' },
  textCopied: { en: 'Copied. Paste it where you want to send it.', kh: 'បានចម្លងហើយ។ សូមបិទភ្ជាប់នៅកន្លែងដែលអ្នកចង់ផ្ញើ។' },
  tryAgain: { en: 'Try again', kh: 'ព្យាយាមម្តងទៀត' },
  wentWrong: { en: 'Something went wrong.', kh: 'មានបញ្ហាមួយកើតឡើង។' },
} as const;
