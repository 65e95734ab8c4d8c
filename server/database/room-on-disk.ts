import { randomBytes } from 'node:crypto'
import { existsSync, statfsSync } from 'node:fs'
import { rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

const megabyte = 1024 * 1024

/** Below this, saves stop: the database needs some room even to be read, and to start again. */
const leastRoom = 64 * megabyte

/** Others may fill the disk to its last byte. So some of it is put aside, and given back when there is too little. */
const putAside = 32 * megabyte

export const isDiskFull = (folder: string) => roomIn(folder) < leastRoom

export async function putRoomAside(folder: string) {
  // Whatever is made of one byte alone, some disks keep in no room.
  if (roomIn(folder) > leastRoom + 2 * putAside)
    await writeFile(fileIn(folder), randomBytes(putAside), { flag: 'wx' }).catch(() => {})
}

export async function giveRoomBack(folder: string) {
  if (existsSync(fileIn(folder)) && isDiskFull(folder)) await rm(fileIn(folder))
}

const fileIn = (folder: string) => join(folder, 'room-to-start')

function roomIn(folder: string) {
  const { bavail, bsize } = statfsSync(folder)
  return bavail * bsize
}
