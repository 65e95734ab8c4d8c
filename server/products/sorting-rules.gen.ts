// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '7a057fb87f33fa417817a7c56025dec3ddecc87b'
