// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '0f41ffcfe21d535af6c305493ccf7f86697cce52'
