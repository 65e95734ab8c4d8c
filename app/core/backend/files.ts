import { post } from './post'

/** Adds a file to the private gift photos, under a path that says whose it is. It never replaces another. */
export const uploadGiftFile = (path: string, file: Blob) =>
  post<{ path: string }>(`/files/gift-photos/${path}`, file)
