// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'c4088aa88600d7b6ca598cdafb0817d5cb77b0a5'
