// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '25355385161b4c44deb465ae4f3ea83820311a06'
