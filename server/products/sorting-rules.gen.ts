// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'c99580aee64dbaa53d13d888cbaccc156772a12f'
