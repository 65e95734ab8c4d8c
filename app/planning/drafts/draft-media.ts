/** Deletes the pictures that a form's draft keeps on the device. Never fails. */
export const deleteDraftMediaForScope = (userId: string, scope: string) =>
  deleteMedia('userScope', [userId, scope])

export const deleteDraftMediaForUser = (userId: string) => deleteMedia('userId', userId)

/**
 * The key must have the shape of its index: a plain id for 'userId', the pair of user and scope,
 * in that order, for 'userScope'.
 */
async function deleteMedia(index: string, key: IDBValidKey) {
  const database = await openMedia()
  if (!database) return
  await new Promise<void>((done) => {
    const transaction = database.transaction('media', 'readwrite')
    // Waits for the whole transaction, since the deletions are still to come when the keys are
    // found; an error or abort ends the wait too.
    transaction.oncomplete = transaction.onerror = transaction.onabort = () => done()
    const media = transaction.objectStore('media')
    const found = media.index(index).getAllKeys(key)
    found.onsuccess = () => {
      for (const id of found.result) media.delete(id)
    }
  }).catch(() => {})
  database.close()
}

const openMedia = () =>
  new Promise<IDBDatabase | null>((answer) => {
    if (typeof indexedDB === 'undefined') return answer(null)
    const opening = indexedDB.open('tovera-draft-media-v1', 1)
    // Runs where the database doesn't exist yet, so a first deletion finds an empty store instead
    // of a missing one.
    opening.onupgradeneeded = () => {
      const media = opening.result.createObjectStore('media', { keyPath: 'id' })
      media.createIndex('userId', 'userId')
      media.createIndex('userScope', ['userId', 'scope'])
    }
    opening.onsuccess = () => answer(opening.result)
    opening.onerror = opening.onblocked = () => answer(null)
  }).catch(() => null)
