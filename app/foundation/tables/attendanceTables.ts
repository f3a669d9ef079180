/**
 * Ties each attendance key to its names. The list below keeps this order, so key 3 stands at index
 * 2.
 */
export const PRESENT_STATUS = {
  PRESENT: { key: 1, name: 'Present', kh: 'វត្តមាន' },
  PERMISSION: { key: 2, name: 'Permission', kh: 'សុំច្បាប់' },
  MISSION: { key: 3, name: 'Mission', kh: 'បេសកកម្ម' },
  NO_CLASS: { key: 4, name: 'No Class', kh: 'អវត្តមានគ្រូ' },
  ABSENT: { key: 5, name: 'Absent', kh: 'អវត្តមានអត់ច្បាប់' },
} as const;

export const PRESENT_STATUS_LIST = Object.values(PRESENT_STATUS);
