// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '4c4e4dcf2965aba1604a5e57840ad46b62669b11'
