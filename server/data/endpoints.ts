import { z } from 'zod'
import { findDataCaller } from '../auth/connected-apps/data-caller'
import { become } from '../database/as-caller'
import type { Endpoints } from '../http/endpoint'
import { jsonAnswer } from '../http/json-answer'
import { jsonBody } from '../http/json-body'
import { refusal, refusalFor } from '../http/refusal'
import type { Service } from '../service'
import { type Catalogue, catalogueOf } from './catalogue'
import { procedureStatement } from './procedure-statement'
import { tableRequest } from './table-request'
import { type Statement, tableStatement } from './table-statement'

/** Reads and changes tables and runs procedures, each in one transaction with the caller's own rights. */
export const dataEndpoints: Endpoints = {
  async 'POST /tables/:table'(request, service, { table = '' }) {
    const asked = await jsonBody(request, tableRequest)
    return answer(request, service, (catalogue) => tableStatement(catalogue, table, asked))
  },
  async 'POST /procedures/:procedure'(request, service, { procedure = '' }) {
    const named = await jsonBody(request, z.record(z.string(), z.unknown()))
    return answer(request, service, (catalogue) => procedureStatement(catalogue, procedure, named))
  },
}

async function answer(request: Request, service: Service, write: (catalogue: Catalogue) => Statement) {
  const { database } = service
  const run = (catalogue: Catalogue) => runAsCaller(request, service, write(catalogue))
  try {
    return await run(await catalogueOf(database))
  } catch (error) {
    // The rules may have changed under a running server.
    if (missingName.test(refusalFor(error).code ?? '')) return run(await catalogueOf(database, true))
    throw error
  }
}

const missingName = /_unknown$|^42(P01|703|883)$/

async function runAsCaller(request: Request, service: Service, { text, parameters }: Statement) {
  const [row] = await service.database.transaction(async (query) => {
    const { userId } = await findDataCaller(query, request, service.settings)
    await become(query, userId)
    return query<{ answer: string }>(text, parameters).catch((error) => {
      throw !userId && refusalFor(error).code === '42501' ? refusal('sign_in_needed') : error
    })
  })
  return jsonAnswer(row?.answer ?? 'null', request)
}
