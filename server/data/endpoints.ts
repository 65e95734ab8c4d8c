import { z } from 'zod'
import { countAttempt } from '../auth/attempts'
import { findDataCaller } from '../auth/connected-apps/data-caller'
import { appsMayAsk, appsMayCall } from '../auth/connected-apps/what-apps-may'
import { become } from '../database/as-caller'
import type { Endpoints } from '../http/endpoint'
import { jsonAnswer } from '../http/json-answer'
import { type Allowance, jsonBody } from '../http/json-body'
import { refusal, refusalFor } from '../http/refusal'
import type { Service } from '../service'
import { type Catalogue, catalogueOf } from './catalogue'
import { procedureStatement } from './procedure-statement'
import { few, tableRequest } from './table-request'
import { type Statement, tableStatement } from './table-statement'

/** Reads and changes tables and runs procedures, each in one transaction with the caller's own rights. */
export const dataEndpoints: Endpoints = {
  async 'POST /tables/:table'(request, service, { table = '' }) {
    const asked = await jsonBody(request, tableRequest, longLists(request, service))
    if (reports.includes(table)) {
      if ('values' in asked && asked.values.length !== 1)
        throw refusal('request_malformed', 'Report one at a time.')
      await countAttempt(request, service, 'report')
    }
    const gone = asked.action === 'read' ? request.signal : undefined
    const write = (catalogue: Catalogue) => tableStatement(catalogue, table, asked)
    return answer(request, service, { write, forApps: appsMayAsk(table, asked), gone })
  },
  async 'POST /procedures/:procedure'(request, service, { procedure = '' }) {
    const named = await jsonBody(request, namedArguments, longLists(request, service))
    if (ofFamilyLinks.has(procedure)) await countAttempt(request, service, 'family-link')
    const write = (catalogue: Catalogue) => procedureStatement(catalogue, procedure, named)
    return answer(request, service, { write, forApps: appsMayCall(procedure) })
  },
}

const namedArguments = few(z.record(z.string(), z.unknown()))

/** Anybody may call these, as often as a family on one network needs. */
const ofFamilyLinks = new Set(['get_shared_list', 'claim_shared_gift'])

/** What strangers may add to, so that they can't fill the disk with it. */
const reports = ['analytics_events', 'client_error_events']

/** Twenty thousand ids, say, from somebody who is signed in. */
const longLists = (request: Request, service: Service): Allowance => ({
  limit: 1_000_000,
  async insist() {
    const { userId } = await service.database.asServer((query) =>
      findDataCaller(query, request, service.settings),
    )
    if (!userId) throw refusal('sign_in_needed')
  },
})

interface Asked {
  write: (catalogue: Catalogue) => Statement
  /** Whether a connected application may ask this too. */
  forApps: boolean
  /** Says that whoever asked has left. */
  gone?: AbortSignal
}

async function answer(request: Request, service: Service, asked: Asked) {
  const { database } = service
  const run = (catalogue: Catalogue) => runAsCaller(request, service, asked.write(catalogue), asked)
  try {
    return await run(await catalogueOf(database))
  } catch (error) {
    // The rules may have changed under a running server.
    if (missingName.test(refusalFor(error).code ?? '')) return run(await catalogueOf(database, true))
    throw error
  }
}

const missingName = /_unknown$|^42(P01|703|883)$/

async function runAsCaller(
  request: Request,
  service: Service,
  { text, parameters }: Statement,
  { forApps, gone }: Asked,
) {
  const asking = service.database.asServer(async (query) => {
    const { userId, isApp } = await findDataCaller(query, request, service.settings)
    if (isApp && userId && !forApps) throw refusal('42501')
    await become(query, userId)
    return query<{ answer: string }>(text, parameters).catch((error) => {
      const { code } = refusalFor(error)
      // What a view works out for each reader, Postgres lets nobody write, whatever their rights.
      const isForNobody = code === '0A000'
      if (!userId && (isForNobody || code === '42501')) throw refusal('sign_in_needed')
      throw isForNobody ? refusal('42501') : error
    })
  }, gone)
  const [row] = await asking.catch((error) => {
    throw gone?.aborted ? refusal('nobody_waits') : error
  })
  return jsonAnswer(row?.answer ?? 'null', request)
}
