/*
 * Remembers for each user the last path in each area and gives back only paths that match the
 * area's pattern. Saving reads the present context, replaces one area and writes the whole set
 * back under one name. Reading and saving share the same check, so a stored path that is no longer
 * allowed reads as null. Browsers use the device storage, native platforms a map that lives as
 * long as this module.
 */
import { deviceStorage } from '../device-storage/device-storage'
import { getNativePlatform } from '../native/app-shell'

/** The page where somebody last was, in each part of the app. */
type ResumeContext = Record<ResumeArea, string | null>
type ResumeArea = keyof typeof allowedPaths

/**
 * `[^/]+` asks for exactly one segment after the slash: '/person/anna' passes, '/person/' and
 * '/person/anna/gifts' don't. The anchors keep out longer addresses that merely contain an allowed
 * one.
 */
const allowedPaths = {
  home: /^\/(all-plans|christmas|birthdays|wishlist|archived-people|(person|birthdays\/person|occasion|gift)\/[^/]+)$/,
  spending: /^\/extra-expenses$/,
  search: /^\/search$/,
  account: /^\/(settings|notification-settings|backup-export)$/,
}

function validatedResumePath(area: ResumeArea, path: unknown) {
  const trimmed = typeof path === 'string' ? path.trim() : ''
  // `[^/]+` alone would let a query through, as in '/gift/a?from=mail', so these characters are
  // refused first. What isn't a string has become '' and matches no pattern.
  return !/[\\?#]/.test(trimmed) && allowedPaths[area].test(trimmed) ? trimmed : null
}

export const readHomeResumePath = (userId: string | null | undefined) =>
  userId ? readResumeContext(userId).home : null

export function readResumeContext(userId: string): ResumeContext {
  const name = nameOf(userId)
  // `Object` turns null into an empty object, so a missing entry or a blank user id has no version
  // and every area reads as null.
  const stored = Object(name && storage().readJson(name))
  const paths = stored.version === 1 ? Object(stored.paths) : {}
  return {
    home: validatedResumePath('home', paths.home),
    spending: validatedResumePath('spending', paths.spending),
    search: validatedResumePath('search', paths.search),
    account: validatedResumePath('account', paths.account),
  }
}

export function rememberResumePath(userId: string, area: ResumeArea, path: string) {
  const context = readResumeContext(userId)
  const name = nameOf(userId)
  const allowed = validatedResumePath(area, path)
  // A refused path doesn't clear the one remembered before.
  if (!name || !allowed) return context
  const paths = { ...context, [area]: allowed }
  storage().write(name, JSON.stringify({ version: 1, paths }))
  return paths
}

const prefix = 'tovera:resume-context:v1:'

const nameOf = (userId: string) => (userId.trim() ? prefix + encodeURIComponent(userId.trim()) : null)

let memory: ReturnType<typeof startMemory> | undefined

function storage() {
  if (!getNativePlatform()) return deviceStorage
  // Made once and then reused: a new start on each call would empty the map between saving and
  // reading.
  memory ??= startMemory()
  return memory
}

/** The phone apps start afresh each time, so there it lasts as long as the page. */
function startMemory() {
  deviceStorage.removeAll(prefix)
  const kept = new Map<string, string>()
  return {
    readJson: (name: string): unknown => JSON.parse(kept.get(name) ?? 'null'),
    write: (name: string, text: string) => void kept.set(name, text),
  }
}
