/** Whether the questions of a work are made of pieces with formulas. Otherwise each is one text. */
export const ClassWorkTypeObj = {
  english: { enname: 'no mathType', key: 1, name: 'គ្មានសរសេរជាអក្សរគណិត' },
  writeOption: { enname: 'Include mathType', key: 2, name: 'មានសរសេរជាអក្សរគណិត' },
} as const;

export const ClassWorkTypeData = Object.values(ClassWorkTypeObj);
