// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '8fa7103884816c2731472662fdfdbdcdf1ec47d0'
