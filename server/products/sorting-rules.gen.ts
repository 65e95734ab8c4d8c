// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '6ab0e651729e599473ffdbf475748e36cf843152'
