// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '62c9d1930caa0e55e28fef152035c4afa53fc35f'
