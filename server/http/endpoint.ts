import type { Service } from '../service'

/** Answers one kind of request. A refusal is thrown as a `BackendError` with its status. */
export type Endpoint = (
  request: Request,
  service: Service,
  names: Record<string, string>,
) => Promise<Response>

/** What an area of the server answers, by method and path, such as `POST /procedures/:name`. */
export type Endpoints = Record<`${'GET' | 'POST'} /${string}`, Endpoint>
