/** A second press with the same entries, while the first is still being saved, means the same thing. */
export function joinPresses<Entries extends unknown[], Saved>(save: (...entries: Entries) => Promise<Saved>) {
  const beingSaved = new Map<string, Promise<Saved>>()
  return (...entries: Entries) => {
    const wish = JSON.stringify(entries)
    const saving = beingSaved.get(wish) ?? save(...entries).finally(() => beingSaved.delete(wish))
    beingSaved.set(wish, saving)
    return saving
  }
}
