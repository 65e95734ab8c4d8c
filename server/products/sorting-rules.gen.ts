// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '679237769a035149dba4f51157749515b6a88f81'
