// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '7a5d085e12b5a97c8c7c08e30430d915087d6b86'
