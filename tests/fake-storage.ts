/** Storage as a browser has it, for tests that run without one. */
export function fakeStorage(kept: Record<string, string> = {}) {
  const storage = {
    getItem: (name: string) => kept[name] ?? null,
    setItem: (name: string, text: string) => {
      kept[name] = text
    },
    removeItem: (name: string) => {
      delete kept[name]
    },
  }
  return new Proxy(kept, {
    get: (_kept, name) => Reflect.get(storage, name),
  })
}
