// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'a44fe70f22a80c0be3e38ca8cdea2f3a673a53e1'
