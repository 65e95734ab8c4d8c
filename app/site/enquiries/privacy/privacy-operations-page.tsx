/*
 * Draws the owner's queue of privacy requests and sends their decisions about it to the server.
 * The page gives useQueue an access check and a way to read the list, picks a screen by phase, and
 * passes the rest of the queue's state to PrivacyQueue. That sorts and counts the requests against
 * a single moment and draws a RequestEntry for each. A button pressed there goes back up through
 * onAction to apply, which hands the server call to change.
 */
import { Archive, Check, CircleAlert, Clock, Mail, RotateCcw, ShieldAlert, X } from 'lucide-react'
import type { ReactNode } from 'react'
import { Badge } from '~/app/ui/badge'
import { FieldError } from '~/app/ui/fields/field-error'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { QueueLoading, QueueNotice, timeOf } from '../queue-parts'
import { useQueue } from '../use-queue'
import {
  isPrivacyRequestOverdue,
  isUnacknowledgedOverdueComplaint,
  type PrivacyOperationAction,
  type PrivacyRequest,
  privacyReplyMailto,
  sortPrivacyRequests,
} from './privacy-request'
import './privacy-operations-page.css'

/**
 * Imports the server functions when one is first called, not along with the page. Later calls get
 * the module that is already loaded.
 */
const server = () => import('./privacy-requests.functions')

/** What people ask about their data, for the owner alone. */
export function PrivacyOperationsPage() {
  // phase is taken out here because it only decides which screen to draw; the rest goes to
  // PrivacyQueue as its props. The owner flag serves this screen, and listRequests checks for the
  // owner again on the server.
  const { phase, ...queue } = useQueue({
    mayOpen: async () => (await (await server()).getPrivacyOperationsAccess()).owner,
    read: async () => (await server()).listPrivacyOperations(),
  })
  if (phase === 'loading') return <QueueLoading label="Checking private access…" />
  if (phase === 'denied') return <QueueNotice icon={<ShieldAlert />} title="Owner-only privacy operations." />
  if (phase === 'error') return <FieldError>The private privacy queue could not be opened.</FieldError>
  return (
    <>
      <PageBar back={<BackLink to="/settings">Account</BackLink>} />
      <PrivacyQueue {...queue} />
    </>
  )
}

/**
 * Without phase, as the page has dealt with that before the queue is drawn.
 */
type Queue = Omit<ReturnType<typeof useQueue<PrivacyRequest>>, 'phase'>

/**
 * The question that confirm asks before close_unrelated, the one action here that closes a request
 * without a reply.
 */
const unrelated =
  'Only use this for unrelated marketing or sales messages, NOT for privacy enquiries, complaints or data-rights requests. No email will be sent or recorded. Close as unrelated?'

function PrivacyQueue({ requests, changingId, hasFailed, change }: Queue) {
  // Read once per render and passed down, so that the counts, the groups and the warnings in each
  // entry agree on what is overdue.
  const now = Date.now()
  const outstanding = requests.filter(({ status }) => status !== 'closed')
  const isOverdue = (request: PrivacyRequest) => isPrivacyRequestOverdue(request, now)
  const pressing = outstanding.filter((request) => isUnacknowledgedOverdueComplaint(request, now))
  const sorted = sortPrivacyRequests(requests, now)
  // filter keeps the sorted order within both groups. A closed request never counts as overdue, so
  // it lands in the second group, at its end. A request whose date can't be parsed goes there too,
  // since comparing NaN with the 25 days gives false.
  const groups = [sorted.filter(isOverdue), sorted.filter((request) => !isOverdue(request))]

  function apply({ id }: PrivacyRequest, action: PrivacyOperationAction) {
    // The server refuses an update whose flag doesn't match its action, so the flag is derived
    // from the action and not kept apart from it.
    const confirmUnrelated = action === 'close_unrelated'
    // While one change is under way, another is dropped before any question is asked. The other
    // actions skip the question, and an answer of no leaves the request as it is.
    if (changingId || (confirmUnrelated && !confirm(unrelated))) return
    // The call is wrapped in a function so that change decides when it runs. Nothing waits for its
    // result here; the outcome comes back through requests, changingId and hasFailed.
    void change(id, async () =>
      (await server()).updatePrivacyOperations({ data: { id, action, confirmUnrelated } }),
    )
  }

  // An empty group draws nothing, and the keys name the group, so the others keep their identity
  // when the overdue group comes or goes. isBusy is true for all entries as soon as one of them is
  // changing.
  return (
    <>
      <header className="page-title">
        <p className="text-eyebrow uppercase">Owner-only · private</p>
        <h1 className="font-display text-planner">Privacy requests and complaints</h1>
        <p className="privacy-counts">
          <b>{outstanding.length}</b> outstanding; <b>{outstanding.filter(isOverdue).length}</b> open for more
          than 25 days, including <b>{pressing.length}</b> unacknowledged formal complaints requiring priority
          review. Review at least daily. Older requests appear first.
        </p>
        <p className="mt-2 text-support">
          Age warnings are reminders, not legal deadlines. For genuine privacy requests, reply before marking
          acknowledged or closed. Unrelated sales/marketing messages can instead be closed separately without
          replying. Only the owner can update this queue.
        </p>
      </header>
      {hasFailed && <FieldError>The privacy request was not updated. Please try again.</FieldError>}
      {requests.length === 0 && <p>No privacy requests.</p>}
      {groups.map(
        (group, place) =>
          group.length > 0 && (
            <div
              key={place === 0 ? 'overdue' : 'others'}
              className="privacy-group"
              data-overdue={place === 0}
            >
              {group.map((request) => (
                <RequestEntry
                  key={request.id}
                  request={request}
                  now={now}
                  isBusy={changingId !== null}
                  onAction={(action) => apply(request, action)}
                />
              ))}
            </div>
          ),
      )}
    </>
  )
}

interface RequestEntryProps {
  request: PrivacyRequest
  /**
   * The moment PrivacyQueue rendered, in milliseconds, against which the age is measured.
   */
  now: number
  isBusy: boolean
  onAction: (action: PrivacyOperationAction) => void
}

/**
 * Works out from the request alone which badges, warnings and buttons it gets. It keeps no state,
 * so it looks different only once the queue passes down a changed request.
 */
function RequestEntry({ request, now, isBusy, onAction }: RequestEntryProps) {
  const { email, message, createdAt, acknowledgedAt, status, complaint } = request
  const isClosed = status === 'closed'
  // Each row holds the action, its icon, its label and whether it is offered now. A new enquiry
  // gets acknowledge, close and close_unrelated; a new complaint lacks the last; an acknowledged
  // open request gets only close; a closed one only reopen. The conditions for acknowledge and
  // close_unrelated mirror those in the update's SQL, so change them together.
  const actions: [PrivacyOperationAction, ReactNode, string, boolean][] = [
    ['acknowledge', <Check key="icon" />, 'Mark acknowledged (after sending)', !acknowledgedAt && !isClosed],
    ['reopen', <RotateCcw key="icon" />, 'Reopen request', isClosed],
    ['close', <Archive key="icon" />, 'Mark closed (after final reply)', !isClosed],
    [
      'close_unrelated',
      <X key="icon" />,
      'Close as unrelated / marketing (no reply)',
      !complaint && !acknowledgedAt && !isClosed,
    ],
  ]
  // The two warnings are separate: a complaint of 26 days without acknowledgement shows both, an
  // ordinary request of that age only the second. The reply link is there in every state, also
  // once the request is closed, and sending a mail records nothing; that takes the acknowledge
  // button.
  return (
    <article className="queue-entry">
      <div className="queue-badges">
        <Badge variant="outline">
          {complaint ? 'Formal data-protection complaint' : 'Privacy enquiry / rights'}
        </Badge>
        <Badge variant="outline">{status}</Badge>
        {isClosed && !acknowledgedAt && <Badge variant="outline">Closed without recorded reply</Badge>}
      </div>
      {isUnacknowledgedOverdueComplaint(request, now) && (
        <p className="privacy-warning text-destructive">
          <CircleAlert />
          Unacknowledged complaint. Prioritise.
        </p>
      )}
      {isPrivacyRequestOverdue(request, now) && (
        <p className="privacy-warning">
          <Clock />
          Open for over 25 days. Check the response and applicable deadline.
        </p>
      )}
      <h2 className="text-gift font-bold">{email}</h2>
      <p className="queue-submitted">Submitted {timeOf(createdAt)}</p>
      <p className="queue-message">{message}</p>
      {acknowledgedAt && (
        <p className="privacy-acknowledged">
          <Check />
          Acknowledgement recorded: {timeOf(acknowledgedAt)}
        </p>
      )}
      <div className="privacy-actions">
        <a href={privacyReplyMailto(request)}>
          <Mail />
          Reply by email
        </a>
        {actions
          .filter(([, , , isOffered]) => isOffered)
          .map(([action, icon, label]) => (
            <button key={action} type="button" disabled={isBusy} onClick={() => onAction(action)}>
              {icon}
              {label}
            </button>
          ))}
      </div>
    </article>
  )
}
