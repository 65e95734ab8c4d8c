// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '4d5ce71cbf3820fca21356b15a02bf0cbb31af66'
