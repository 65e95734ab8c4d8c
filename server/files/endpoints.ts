/*
 * Takes in gift photos and hands them out again. An upload needs a signed-in caller and is written
 * with that caller's own rights. A download asks for no session: a valid signature in the address
 * is enough, so the row is read as the server. The bytes travel to and from the database as base64
 * text.
 */
import { GIFT_PHOTO_MAX_BYTES, isPhotoPath } from '~/app/planning/photos/photo-reference'
import { countAttempt } from '../auth/attempts'
import { callerOf } from '../auth/caller'
import { asCaller } from '../database/as-caller'
import { bytesOf } from '../http/bytes-of'
import type { Endpoint, Endpoints } from '../http/endpoint'
import { refusal } from '../http/refusal'
import { imageType } from './image-type'
import { isSigned } from './signed-address'

/** Keeps a new file. Whose household it may join, and that nothing is replaced, the database sees to. */
const upload: Endpoint = async (request, service, { household, name }) => {
  const { userId } = await callerOf(request, service)
  if (!userId) throw refusal('sign_in_needed')
  // Comes before the body is read, so that a caller refused here costs no memory for a photo.
  await countAttempt(request, service, 'photo', userId)
  const path = `${household}/${name}`
  const bytes = await bytesOf(request, GIFT_PHOTO_MAX_BYTES)
  // Read from the first bytes and stored, as `download` later sends it as the content type.
  const type = imageType(bytes)
  if (!type || !isPhotoPath(path)) throw refusal('request_malformed', 'This is no image that can be kept.')
  await asCaller(service.database, userId, (query) =>
    // As text, since the embedded database takes seconds for the same in bytes.
    query(`insert into gift_files (path, content_type, bytes) values ($1, $2, decode($3, 'base64'))`, [
      path,
      type,
      bytes.toString('base64'),
    ]),
  )
  return Response.json({ path })
}

const download: Endpoint = async (request, { database, settings }, { id = '' }) => {
  if (!(await isSigned(new URL(request.url), id, settings))) throw refusal('address_unknown')
  const [file] = await database.asServer((query) =>
    query<{ type: string; bytes: string }>(
      `select content_type as type, encode(bytes, 'base64') as bytes from gift_files where id = $1`,
      [id],
    ),
  )
  // An address can outlive its file, which may be removed before the signature runs out.
  if (!file) throw refusal('address_unknown')
  return new Response(Buffer.from(file.bytes, 'base64'), {
    headers: { 'content-type': file.type, 'cache-control': 'no-store' },
  })
}

export const fileEndpoints: Endpoints = {
  'POST /files/gift-photos/:household/:name': upload,
  'GET /files/:id': download,
}
