/** Kept on this device across visits. Blocked or full storage reads as empty and keeps nothing. */
export const deviceStorage = keeping(() => localStorage)

/** Kept until the tab closes. */
export const tabStorage = keeping(() => sessionStorage)

function keeping(storage: () => Storage) {
  const trying = <T>(work: (storage: Storage) => T, otherwise: T) => {
    try {
      return work(storage())
    } catch {
      return otherwise
    }
  }
  const kept = {
    read: (name: string) => trying<string | null>((storage) => storage.getItem(name), null),
    readJson: (name: string) =>
      trying<unknown>((storage) => JSON.parse(storage.getItem(name) ?? 'null'), null),
    /** Whether it is stored now. */
    write: (name: string, text: string) =>
      trying((storage) => {
        storage.setItem(name, text)
        return true
      }, false),
    remove: (name: string) => trying((storage) => storage.removeItem(name), undefined),
    names: (prefix: string) =>
      trying<string[]>((storage) => Object.keys(storage).filter((name) => name.startsWith(prefix)), []),
    removeAll: (prefix: string) => {
      for (const name of kept.names(prefix)) kept.remove(name)
    },
  }
  return kept
}
