/*
 * Describes a link from its code without spending it. The code and the device key are hashed
 * before they reach the query, which compares them with stored hashes and builds the whole answer
 * as one JSON object. The caller is looked up in the same database call, so that the answer can
 * set their own account beside the link's.
 */
import { z } from 'zod'
import type { LinkDetails } from '~/app/auth/open-link/link-details'
import type { Endpoint } from '../../http/endpoint'
import { jsonBody } from '../../http/json-body'
import { refusal } from '../../http/refusal'
import { findCaller } from '../caller'
import { deviceKey } from '../entry'
import { hashOf } from '../keys'
import { canBeRenewed, hasJustOpened } from './links'

/**
 * Only the length is checked, so a short invented code passes here and is refused as
 * `link_unknown` once no row matches.
 */
export const linkCode = z.object({ code: z.string().max(100) })
export const linkAndDevice = linkCode.extend({ deviceKey: deviceKey.optional() })

/**
 * What a link would open, without opening it: its reader decides whether it is theirs. A link that opens nothing any
 * more tells only whose it was.
 */
export const aboutLink: Endpoint = async (request, service) => {
  const { code, deviceKey } = await jsonBody(request, linkAndDevice)
  const [row] = await service.database.asServer(async (query) => {
    const { userId } = await findCaller(query, request)
    return query<{ details: LinkDetails }>(details, [hashOf(code), userId, deviceKey && hashOf(deviceKey)])
  })
  if (!row) throw refusal('link_unknown')
  return Response.json(row.details)
}

/**
 * The joined tables must keep the names `link` and `account`, which `canBeRenewed` refers to. The
 * first matching state wins: a link that was used and has since expired is 'used'. Both joins to
 * users may find nobody, hence the coalesce that turns null into false.
 */
const details = `
  select json_build_object(
    'state', state,
    'purpose', link.purpose,
    'email', link.email,
    'redirectTo', link.redirect_to,
    'askedAt', link.created_at,
    'canBeRenewed', ${canBeRenewed},
    'account', case when state = 'open' and account.id is not null then json_build_object(
      'isGuest', account.is_anonymous,
      'startedAt', account.created_at,
      'list', access.list_in_short(account.id)) end,
    'isHere', coalesce(here.id = account.id or here.email = link.email, false),
    'isOpenedHere', ${hasJustOpened('$3')},
    'isAskedHere', coalesce(link.device_hash = $3, false),
    'here', case when here.id is not null then json_build_object(
      'email', here.email,
      'list', access.list_in_short(here.id)) end) as details
  from link_codes link
  left join users account on account.id = link.user_id
  left join users here on here.id = $2
  cross join lateral (
    select case
      when used_at is not null then 'used'
      when expires_at <= now() then 'expired'
      when purpose = 'confirm' and exists (select from users where email = link.email) then 'taken'
      else 'open'
    end as state) present
  where code_hash = $1`
