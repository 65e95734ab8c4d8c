/*
 * Shows support requests to an administrator, who can filter them, reply by mail and change their
 * status. useQueue supplies the phase, the requests and the change function; the page picks a
 * screen and SupportQueue draws the list. StatusSelect serves both as the filter, which stays in
 * the browser, and as the control on each request, which leads through setStatus to the server.
 */
import { LifeBuoy, Mail, ShieldAlert } from 'lucide-react'
import { type ReactNode, useId, useState } from 'react'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Select } from '~/app/ui/fields/select'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { QueueLoading, QueueNotice, timeOf } from '../queue-parts'
import { useQueue } from '../use-queue'
import {
  SUPPORT_STATUSES,
  type SupportRequest,
  supportCategoryLabel,
  supportReplyMailto,
  supportStatusLabel,
} from './support-request'
import './support-operations-page.css'

/**
 * Loads the server functions when the queue first needs them.
 */
const server = () => import('./support-requests.functions')

/** What people have asked support, for those who answer. */
export function SupportOperationsPage() {
  // The admin flag decides whether the queue opens, and read fetches the list. As in the privacy
  // queue, phase stays here and the rest becomes the props of SupportQueue.
  const { phase, ...queue } = useQueue({
    mayOpen: async () => (await (await server()).getSupportOperationsAccess()).admin,
    read: async () => (await server()).listSupportRequests(),
  })
  if (phase === 'loading') return <QueueLoading label="Checking support operations access…" />
  if (phase === 'error')
    return (
      <QueueNotice title="Support operations unavailable">
        <p role="alert">Support operations could not be loaded.</p>
      </QueueNotice>
    )
  // Only allowed draws the queue; a phase not handled above gets the notice instead. Both keep the
  // link back to the account.
  return (
    <>
      <PageBar back={<BackLink to="/settings">Account</BackLink>} />
      {phase === 'allowed' ? (
        <SupportQueue {...queue} />
      ) : (
        <QueueNotice icon={<ShieldAlert />} title="Admin access required">
          <p>This support-operations queue is available only to an administrator account.</p>
        </QueueNotice>
      )}
    </>
  )
}

type Queue = Omit<ReturnType<typeof useQueue<SupportRequest>>, 'phase'>

function SupportQueue({ requests, changingId, hasFailed, change }: Queue) {
  // Holds "all" or one of the statuses. It lives only as long as this component and is never sent.
  const [filter, setFilter] = useState('all')
  // Filters what has been loaded, without asking the server again. With the filter on "new", a
  // request leaves the list once its status in requests becomes "resolved".
  const shown = requests.filter(({ status }) => filter === 'all' || status === filter)
  const setStatus = ({ id, status: known }: SupportRequest, chosen: string) => {
    // A select hands over a plain string. Finding it among the known statuses gives it the
    // narrower type the server function takes, and turns anything else into undefined.
    const status = SUPPORT_STATUSES.find((status) => status === chosen)
    // Choosing the status a request already has sends nothing.
    if (!status || status === known) return
    void change(id, async () => (await server()).updateSupportRequestStatus({ data: { id, status } }))
  }
  // changingId locks only the select of the request being changed, and the line below it announces
  // the update to screen readers. The select shows request.status and not the choice just made, so
  // it follows the record.
  return (
    <>
      <PageTitle
        eyebrow={
          <>
            <LifeBuoy className="mr-1.5 inline size-3.5 align-[-2px]" />
            Admin only
          </>
        }
        title="Support operations"
      >
        Review first-party customer support requests. This queue does not send automated replies; Reply by
        email opens your local mail client.
      </PageTitle>
      <section aria-labelledby="support-queue">
        <div className="support-queue-bar">
          <h2 id="support-queue" className="font-display text-section">
            Queue
          </h2>
          <StatusSelect label="Filter status" value={filter} onChange={setFilter}>
            <option value="all">All statuses</option>
          </StatusSelect>
        </div>
        <p className="helper-line mb-heading">
          Newest requests appear first. Up to 100 recent requests are shown.
        </p>
        {hasFailed && <FieldError>That support request status could not be updated.</FieldError>}
        {shown.length === 0 && <p className="queue-entry">No support requests match this status.</p>}
        {shown.map((request) => (
          <article key={request.id} className="queue-entry">
            <div className="queue-badges">
              <Badge variant="outline">{supportCategoryLabel(request.category)}</Badge>
              <Badge variant="secondary">{supportStatusLabel(request.status)}</Badge>
            </div>
            <h3 className="font-display text-tile">{request.subject}</h3>
            <p className="queue-submitted">{request.email}</p>
            <p className="queue-submitted">Submitted {timeOf(request.createdAt)}</p>
            <p className="queue-message">{request.message}</p>
            <div className="support-queue-answers">
              <Button asChild variant="outline">
                <a href={supportReplyMailto(request)}>
                  <Mail />
                  Reply by email
                </a>
              </Button>
              <div>
                <StatusSelect
                  label="Request status"
                  name={`Status for ${request.subject}`}
                  value={request.status}
                  disabled={changingId === request.id}
                  onChange={(chosen) => setStatus(request, chosen)}
                />
                <p aria-live="polite" className="queue-submitted">
                  {changingId === request.id && 'Updating status…'}
                </p>
              </div>
            </div>
          </article>
        ))}
      </section>
    </>
  )
}

interface StatusSelectProps {
  label: string
  /** What it is called where the label alone doesn't say which one it is. */
  name?: string
  /**
   * A status, or the value of one of the options passed as children, such as "all".
   */
  value: string
  disabled?: boolean
  onChange: (status: string) => void
  /** Further options, before the statuses. */
  children?: ReactNode
}

/**
 * Ties a label to a select that lists the known statuses. Without a name, the visible label names
 * the control; with one, aria-label takes over, so that a screen reader can tell the many "Request
 * status" selects apart.
 */
function StatusSelect({ label, name, value, disabled, onChange, children }: StatusSelectProps) {
  // The control appears once for the filter and once per request, so a fixed id would tie several
  // labels to the same select.
  const id = useId()
  return (
    <p>
      <label htmlFor={id}>{label}</label>{' '}
      <Select
        plain
        id={id}
        aria-label={name}
        value={value}
        disabled={disabled}
        onChange={({ target }) => onChange(target.value)}
      >
        {children}
        {SUPPORT_STATUSES.map((status) => (
          <option key={status} value={status}>
            {supportStatusLabel(status)}
          </option>
        ))}
      </Select>
    </p>
  )
}
