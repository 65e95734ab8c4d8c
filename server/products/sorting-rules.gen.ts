// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '684a3af0863214c2f0b1798752f102ca9277756a'
