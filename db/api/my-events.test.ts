import { expect, inject, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner } from '~/tests/household'

type Person = Awaited<ReturnType<typeof somebody>>
interface Event {
  id: string
  series_id: string
  updated_at: string
}

/** A concert in May for two people at £15. */
async function planConcert(person: Person, details: object = {}): Promise<Event> {
  const named = {
    p_links: ['https://tickets.example/concert'],
    p_repeats_every_year: true,
    p_name: 'Concert',
    p_event_date: '2027-05-03',
    p_ticket_price_pence: 1500,
    p_attendees: 2,
    ...details,
  }
  const [saved] = await calls<{ occurrence_id: string }>(person, 'my_events_quick_save', named)
  return sees(person, saved?.occurrence_id)
}

async function sees(person: Person, id: string | undefined) {
  const [event] = await person.does((query) =>
    query<Event>('select * from api.my_event_occurrences where id = $1', [id]),
  )
  return event ?? expect.fail('This event is hidden or gone.')
}

const calls = <Row = unknown>(person: Person, procedure: string, named: object) =>
  person.does((query) =>
    query<Row>(
      `select * from api.${procedure}(${Object.keys(named).map((name, place) => `${name} => $${place + 1}`)})`,
      Object.values(named),
    ),
  )

const pays = (person: Person, event: Event, payment: object = {}) =>
  calls(person, 'add_my_event_payment', {
    _occurrence_id: event.id,
    _event_updated_at: event.updated_at,
    _kind: 'full',
    _status: 'confirmed',
    _amount_pence: 3000,
    _pay_month: '2027-04-01',
    ...payment,
  })

const payments = (person: Person) =>
  person.does((query) =>
    query(
      `select kind, status, amount_pence::integer as pence, due_date::text from api.my_event_payments
       order by due_date, paid_at`,
    ),
  )

test('a new event is saved with all that is known of it, or not at all', async () => {
  const anna = await somebody()
  const { id } = await planConcert(anna)
  const [event] = await anna.does((query) =>
    query(
      `select title, recurs_yearly, occurrence_year, event_local_date::text, details_confirmed_for_year,
         ticket_type, unit_price_pence::integer as pence, quantity, url
       from api.my_event_occurrences occurrence
       join api.my_event_series series on series.id = series_id
       join api.my_event_ticket_lines line on line.occurrence_id = occurrence.id
       join api.my_event_links link on link.occurrence_id = occurrence.id
       where occurrence.id = $1`,
      [id],
    ),
  )
  expect(event).toEqual({
    title: 'Concert',
    recurs_yearly: true,
    occurrence_year: 2027,
    event_local_date: '2027-05-03',
    details_confirmed_for_year: true,
    ticket_type: 'general',
    pence: 1500,
    quantity: 2,
    url: 'https://tickets.example/concert',
  })

  const link = (url: string) => ({ p_links: [url] })
  await Promise.all(
    [link('https:example.org'), link('HTTP://localhost:80?a=b@c')].map((it) => planConcert(anna, it)),
  )
  for (const unsound of [
    link('javascript:alert(1)'),
    link('https://anna:secret@tickets.example/'),
    link('https://tickets.example/a b'),
    { p_links: Array(11).fill('https://tickets.example') },
    { p_links: [], p_name: null },
    { p_booking_deadline_date: '2027-05-04' },
    { p_attendees: null },
    { p_event_date: '2101-01-01' },
  ])
    await expect(planConcert(anna, unsound), JSON.stringify(unsound)).rejects.toThrow()
  expect(await anna.does((query) => query('select from api.my_event_series'))).toHaveLength(3)
})

test('events are private to their account, and nothing for guests or those whom the settings leave out', async () => {
  const [anna, ben, guest] = await Promise.all([somebody(), somebody(), somebody({ guest: true })])
  const concert = await planConcert(anna)
  await pays(anna, concert)
  const enabled = async () => {
    const answers = await Promise.all(
      [anna, ben, guest].map((person) => calls(person, 'my_events_is_enabled', {})),
    )
    return answers.map(([row]) => Object(row).my_events_is_enabled)
  }
  const eventsOf = (person: Person) => person.does((query) => query('select from api.my_event_occurrences'))

  expect(await enabled()).toEqual([true, true, false])
  expect(await Promise.all([anna, ben, guest].map(eventsOf))).toMatchObject([{ length: 1 }, [], []])
  await expect(planConcert(guest)).rejects.toMatchObject({ code: '42501' })
  await expect(pays(ben, concert)).rejects.toThrow('TOV_DATA_INTEGRITY_CONFLICT')
  const asAnna = ben.does((query) =>
    query(
      `insert into api.my_event_occurrences (owner_user_id, series_id, occurrence_year) values ($1, $2, 2028)`,
      [ben.id, concert.series_id],
    ),
  )
  await expect(asAnna).rejects.toMatchObject({ code: '23503' })

  await asOwner((query) => query('insert into my_event_accounts values ($1)', [ben.email]))
  expect(await enabled()).toEqual([false, true, false])
  expect(await eventsOf(anna)).toEqual([])
  await expect(planConcert(anna)).rejects.toMatchObject({ code: '42501' })
  await asOwner((query) => query('delete from my_event_accounts'))
})

test('one of two tabs books the event, and one pays the bill', async () => {
  const anna = await somebody()
  const concert = await planConcert(anna)
  const book = () =>
    anna.does((query) =>
      query(
        `update api.my_event_occurrences set booking_status = 'booked'
         where id = $1 and updated_at = $2 and booking_status = 'unbooked' returning updated_at`,
        [concert.id, concert.updated_at],
      ),
    )
  expect((await Promise.all([book(), book()])).flat()).toHaveLength(1)

  const booked = await sees(anna, concert.id)
  const paid = await Promise.allSettled([pays(anna, booked), pays(anna, booked), pays(anna, booked)])
  expect(paid.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected', 'rejected'])
  expect(await payments(anna)).toHaveLength(1)
})

test('a planned payment is paid by one of its kind and amount, and owed no longer', async () => {
  const anna = await somebody()
  const { id } = await planConcert(anna)
  const next = async (payment: object) => pays(anna, await sees(anna, id), payment)
  const planned = { _kind: 'balance', _status: 'planned', _amount_pence: 1000 }
  await next({ ...planned, _due_date: '2027-03-20' })
  await next({ ...planned, _due_date: '2027-02-20' })
  await next({ _kind: 'deposit', _amount_pence: 1000 })
  await next({ _kind: 'balance', _amount_pence: 999 })
  await next({ _kind: 'balance', _amount_pence: 1000 })
  expect(await payments(anna)).toEqual([
    { kind: 'balance', status: 'confirmed', pence: 1000, due_date: '2027-02-20' },
    { kind: 'balance', status: 'planned', pence: 1000, due_date: '2027-03-20' },
    { kind: 'deposit', status: 'confirmed', pence: 1000, due_date: null },
    { kind: 'balance', status: 'confirmed', pence: 999, due_date: null },
  ])
})

test('a booking that waits for a later payday is looked at again when its dates change', async () => {
  const anna = await somebody()
  const { id } = await planConcert(anna)
  const changes = async (values: string) => {
    const [event] = await anna.does((query) =>
      query(
        `update api.my_event_occurrences set ${values} where id = $1
         returning assigned_pay_month::text as month, assignment_source as source`,
        [id],
      ),
    )
    return event
  }
  const moved = { month: '2027-04-01', source: 'manual' }
  expect(await changes(`assigned_pay_month = '2027-04-01', assignment_source = 'manual'`)).toEqual(moved)
  expect(await changes(`event_local_date = '2027-05-03', priority = 'would_love'`)).toEqual(moved)
  expect(await changes(`booking_deadline_date = '2027-03-30'`)).toEqual({ month: null, source: null })
})

test('ticket categories take the place of one price for all, and are corrected by saving them again', async () => {
  const anna = await somebody()
  const { id } = await planConcert(anna)
  for (const [type, label, pence, quantity] of [
    ['adult', null, 200, 2],
    ['child', null, 1000, 2],
    ['custom', 'Grandparents', 500, 1],
    ['custom', 'Dog', 0, 1],
    ['adult', null, 2000, 2],
  ]) {
    const { updated_at } = await sees(anna, id)
    await calls(anna, 'save_my_event_tickets', {
      _occurrence_id: id,
      _event_updated_at: updated_at,
      _ticket_type: type,
      _custom_label: label,
      _unit_price_pence: pence,
      _quantity: quantity,
    })
  }
  const [tickets] = await anna.does((query) =>
    query(
      `select count(*)::int as lines, sum(unit_price_pence * quantity)::int as pence from api.my_event_ticket_lines`,
    ),
  )
  expect(tickets).toEqual({ lines: 4, pence: 2 * 2000 + 2 * 1000 + 500 })
})

test('tickets keep their price once they are booked or paid for', async () => {
  const anna = await somebody()
  const { id } = await planConcert(anna)
  const [line] = await anna.does((query) =>
    query<{ id: string }>('select id from api.my_event_ticket_lines where occurrence_id = $1', [id]),
  )
  const reprices = async (tickets: object) => {
    const event = await sees(anna, id)
    return calls(anna, 'save_my_event_tickets', {
      _occurrence_id: id,
      _event_updated_at: event.updated_at,
      _custom_label: null,
      _unit_price_pence: 900,
      _quantity: 1,
      ...tickets,
    })
  }
  const prices = () =>
    anna.does((query) =>
      query(
        'select ticket_type, unit_price_pence::integer as pence from api.my_event_ticket_lines order by 2',
      ),
    )
  await reprices({ _ticket_type: 'general', _ticket_line_id: line?.id })
  await expect(reprices({ _ticket_type: 'general' })).rejects.toMatchObject({ code: '23505' })
  const settled = [{ ticket_type: 'general', pence: 900 }]
  expect(await prices()).toEqual(settled)

  await pays(anna, await sees(anna, id), { _status: 'planned', _due_date: '2027-04-01' })
  for (const _ticket_line_id of [line?.id, null])
    await expect(reprices({ _ticket_type: 'adult', _ticket_line_id })).rejects.toThrow(
      'Ticket changes are locked',
    )
  expect(await prices()).toEqual(settled)
})

test.runIf(inject('postgres'))('two devices start the same new year once', async () => {
  const anna = await somebody()
  const { series_id } = await planConcert(anna)
  const start = () =>
    anna.does((query) =>
      query(
        `insert into api.my_event_occurrences (owner_user_id, series_id, occurrence_year) values ($1, $2, 2028)
         on conflict (series_id, occurrence_year) do nothing returning id`,
        [anna.id, series_id],
      ),
    )
  expect((await Promise.all([start(), start(), start()])).flat()).toHaveLength(1)
})
