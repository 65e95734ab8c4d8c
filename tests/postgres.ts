import { randomUUID } from 'node:crypto'
import pg from 'pg'
import { migrate } from '~/server/database/migrate'
import { openPostgresDatabase } from '~/server/database/postgres'

/** A new, prepared database on the server that listens in this folder, reached as its owner. */
export async function newPostgresDatabase(folder: string) {
  const database = openPostgresDatabase(await addressOfNewDatabase(folder))
  await migrate(database)
  return database
}

/** The address of another one that is still empty. */
export async function addressOfNewDatabase(folder: string) {
  const name = `test-${randomUUID()}`
  const admin = new pg.Client({ host: folder, user: 'postgres', database: 'postgres' })
  await admin.connect()
  await admin.query(`create database "${name}" owner tovera`)
  await admin.end()
  return `postgres://tovera@${encodeURIComponent(folder)}/${name}`
}
