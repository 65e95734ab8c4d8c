// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '2608835421f9afc525d84e726b305d8b0db3e99c'
