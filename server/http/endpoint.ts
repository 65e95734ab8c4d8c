import type { Service } from '../service'

/** Answers one kind of request, such as `POST /backend/v1/procedures/:name`. */
export type Endpoint = (
  request: Request,
  service: Service,
  names: Record<string, string>,
) => Promise<Response>

/** What an area of the server answers, by method and path. */
export type Endpoints = Record<`${'GET' | 'POST' | 'OPTIONS'} /${string}`, Endpoint>
