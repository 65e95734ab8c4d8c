// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'a795ae5861f9b4a6f2fb7247ada5b4767f6308c3'
