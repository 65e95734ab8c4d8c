// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '3ac350e29465933273c95fb23400c56a63cc1421'
