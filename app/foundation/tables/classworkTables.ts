/** Whether the questions of a work have formulas. Such questions are lists of segments, others are one text. */
export const ClassWorkTypeObj = {
  english: { enname: 'no mathType', key: 1, name: 'គ្មានសរសេរជាអក្សរគណិត' },
  writeOption: { enname: 'Include mathType', key: 2, name: 'មានសរសេរជាអក្សរគណិត' },
} as const;

export const ClassWorkTypeData = Object.values(ClassWorkTypeObj);
