// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '6437c861b2eda9af8d9f6c6280b7f783965cd0a6'
