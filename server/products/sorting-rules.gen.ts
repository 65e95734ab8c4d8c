// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'c870a487fcbf9a77d2d464bd5cf7a48ce06255da'
