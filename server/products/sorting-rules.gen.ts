// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'a11a6517fe8cae17251fe7fcdc314564a056aff9'
