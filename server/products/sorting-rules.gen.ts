// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '942bfcf3c5fc830fcd8b90bf4ab1bef52d345024'
