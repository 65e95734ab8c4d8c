import { access, constants, mkdir, readdir, stat } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import type { Settings } from './settings'

/** Makes sure of the folder before anybody's data, mail or photo depends on it. */
export async function ensureDataFolder({ DATA_DIR, DATABASE_URL, SIGNING_KEY, SMTP_URL }: Settings) {
  if (DATABASE_URL && SIGNING_KEY && SMTP_URL) return
  try {
    await mkdir(DATA_DIR, { recursive: true })
    await access(DATA_DIR, constants.W_OK)
  } catch {
    throw new Error(`${resolve(DATA_DIR)} can't be written. Name another folder with DATA_DIR.`)
  }
  if (!DATABASE_URL) await insistOnOwnFiles(join(DATA_DIR, 'database'), DATA_DIR)
}

/** One file of somebody else's stops the database, as after a backup was put back by the administrator. */
async function insistOnOwnFiles(folder: string, all: string) {
  const isOurs = (path: string) =>
    access(path, constants.R_OK | constants.W_OK).then(
      () => true,
      // Nothing is there before the first start, and files may go meanwhile.
      ({ code }) => code === 'ENOENT',
    )
  const refuse = async (path: string) => {
    const { uid } = await stat(path)
    throw new Error(
      `${resolve(path)} can't be written: it belongs to ${uid === 0 ? 'root' : `user ${uid}`}. Give all of the folder to whoever starts Tovera: sudo chown -R ${process.getuid?.()} ${resolve(all)}`,
    )
  }
  if (!(await isOurs(folder))) await refuse(folder)
  for (const name of await readdir(folder, { recursive: true }).catch(() => [])) {
    const path = join(folder, name)
    if (!(await isOurs(path))) await refuse(path)
  }
}
