// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '9ecc7d862d55fb5d43cae26de61840b025472eb6'
