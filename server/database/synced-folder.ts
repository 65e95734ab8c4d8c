import { fsyncSync } from 'node:fs'
import { PGlite, type PGliteOptions } from '@electric-sql/pglite'
import { NodeFS } from '@electric-sql/pglite/nodefs'

/**
 * Keeps the embedded database in a folder so that what it confirmed also outlives a power cut.
 * Left to itself it never waits for the disk.
 */
export function inFolder(folder: string): PGliteOptions {
  return {
    fs: new SyncedFolder(folder),
    startParams: [
      ...PGlite.defaultStartParams.filter((parameter) => parameter !== '-F'),
      '-c',
      'wal_sync_method=fsync',
      '-c',
      'min_wal_size=32MB',
      '-c',
      'max_wal_size=64MB',
    ],
  }
}

class SyncedFolder extends NodeFS {
  override async init(...given: Parameters<NodeFS['init']>) {
    const { emscriptenOpts } = await super.init(...given)
    const preRun = emscriptenOpts.preRun ?? []
    return { emscriptenOpts: { ...emscriptenOpts, preRun: [...preRun, syncFiles] } }
  }
}

function syncFiles(postgres: { NODEFS: object }) {
  const { stream_ops } = postgres.NODEFS as { stream_ops: { fsync?: (stream: { nfd?: number }) => void } }
  // Folders are opened without a file of their own.
  stream_ops.fsync = ({ nfd }) => void (nfd === undefined || fsyncSync(nfd))
}
