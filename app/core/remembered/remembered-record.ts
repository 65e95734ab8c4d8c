import { deviceStorage } from '../device-storage/device-storage'

type Shape = Record<string, (stored: unknown) => unknown>
type Fields<Of extends Shape> = { [Name in keyof Of]: ReturnType<Of[Name]> }

/** Choices that belong together. A missing group reads as none of them. */
export const group =
  <Of extends Shape>(shape: Of) =>
  (stored: unknown): Fields<Of> => {
    const fields = Object(stored)
    const read = Object.entries(shape).map(([name, reader]) => [name, reader(fields[name])])
    return Object.fromEntries(read) as Fields<Of>
  }

/** A record that this device keeps for a person, in a version of its own. */
export function rememberedRecord<Of extends Shape>(prefix: string, shape: Of) {
  const fields = group(shape)
  const nameOf = (owner: string[]) => {
    const ids = owner.map((id) => encodeURIComponent(id.trim()))
    return ids.every(Boolean) ? prefix + ids.join(':') : null
  }
  const read = (...owner: string[]) => {
    const name = nameOf(owner)
    const stored = Object(name && deviceStorage.readJson(name))
    return fields(stored.version === 1 ? stored : null)
  }
  return {
    read,
    /** Replaces the fields that are given, and gives back the whole. */
    save(owner: string[], change: Partial<Fields<Of>>) {
      const record = { ...read(...owner), ...change }
      const name = nameOf(owner)
      if (name) deviceStorage.write(name, JSON.stringify({ version: 1, ...record }))
      return record
    },
  }
}
