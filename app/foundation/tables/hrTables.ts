/** Who recorded a time attendance. */
export const CREATE_TIME_TYPE = {
  student: { key: 1, text: 'Student' },
  teacher: { key: 2, text: 'Teacher' },
  administrator: { key: 3, text: 'Administrator' },
} as const;

/** The kind of person whose time attendance it is. */
export const HR_USER_TYPES = {
  students: { key: 1, name: 'Students', kh_name: 'សិស្ស' },
  lectures: { key: 2, name: 'Lectures', kh_name: 'សាស្ត្រាចារ្យ' },
  employees: { key: 3, name: 'Employees', kh_name: 'បុគ្គលិក' },
} as const;
