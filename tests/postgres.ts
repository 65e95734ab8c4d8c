import { randomUUID } from 'node:crypto'
import pg from 'pg'
import { migrate } from '~/server/database/migrate'
import { openPostgresDatabase } from '~/server/database/postgres'

/** A new, prepared database on the server that listens in this folder, reached as its owner. */
export async function newPostgresDatabase(folder: string) {
  const name = `test-${randomUUID()}`
  const admin = new pg.Client({ host: folder, user: 'postgres', database: 'postgres' })
  await admin.connect()
  await admin.query(`create database "${name}" owner tovera`)
  await admin.end()
  const database = openPostgresDatabase(`postgres://tovera@${encodeURIComponent(folder)}/${name}`)
  await migrate(database)
  return database
}
