/*
 * Shows the page where somebody with a permanent account downloads a JSON copy of their data, and
 * sends guests to the backup page instead. The member's view takes its busy state and error text
 * from useMyDataExport. A click there calls the server function, and the text the database wrote
 * is parsed, indented and handed to shareOrDownloadFile as a file. Nothing is fetched before that
 * click.
 */
import { Link } from '@tanstack/react-router'
import { ChevronRight, Download, FileBraces } from 'lucide-react'
import { useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { localDateString } from '~/app/core/calendar/local-date'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { Skeleton } from '~/app/ui/skeleton'
import { useOnce } from '~/app/ui/use-once'
import { isDismissed, shareOrDownloadFile } from '../backup/share-or-download-file'
import './export-my-data-page.css'

/** Everything the server keeps about somebody, for them to take away. */
export function ExportMyDataPage() {
  const { loading, isPermanent } = useAuth()
  // Until the sign-in state is known, isPermanent can't be relied on: without this wait a member
  // might briefly be shown the guest's card.
  if (loading) {
    return (
      <Loading label="Loading data export">
        <Skeleton className="h-40" />
      </Loading>
    )
  }
  return (
    <>
      <PageBar back={<BackLink to="/settings">Back to Account</BackLink>} />
      {isPermanent ? <MemberExport /> : <GuestCard />}
    </>
  )
}

/**
 * Has no export button because the server would refuse it: readMyAccountData finds no row for a
 * caller who isn't registered and throws account_needed.
 */
function GuestCard() {
  return (
    <section className="export-card">
      <h1 className="font-display text-section">Export my data</h1>
      <p>
        Guest mode does not have a registered account-level data export. Your planning can still be saved from
        the Backup & recovery page on this device.
      </p>
      <Button asChild size="lg">
        <Link to="/backup-export">Open Backup & recovery</Link>
      </Button>
    </section>
  )
}

function MemberExport() {
  const { isBusy, problem, exportData } = useMyDataExport()
  return (
    <>
      <PageTitle eyebrow="Privacy & data" title="Export my data" />
      <section>
        <h2 className="text-gift font-bold">A portable copy of your account data</h2>
        <p className="mt-1 text-small text-muted-foreground">
          The export includes the planning and account data Tovera can provide to your signed-in account,
          including people, plans and occasions, gifts, wishlist items, budgets and purchase/refund facts,
          storage locations, archive state, relevant Price Watch records, synced drafts and collaboration
          records you are entitled to receive.
        </p>
      </section>
      <section className="export-card">
        <h2 className="font-display text-section">
          <FileBraces />
          Account data export
        </h2>
        <p>
          Your JSON file can contain names, gift notes, budgets, hiding places and other private planning
          details. Store or share it only somewhere you trust. Exporting does not remove or change anything in
          Tovera.
        </p>
        {problem && <FieldError>{problem}</FieldError>}
        <Button size="lg" busy={isBusy && 'Preparing your export…'} onClick={exportData}>
          <Download />
          Export my data
        </Button>
      </section>
      <Section title="Need a recovery backup instead?">
        <p className="mb-heading text-small text-muted-foreground">
          Backup & recovery is separate from this account-level export. Use it when you want a file designed
          to restore supported planning data into Tovera later.
        </p>
        <Button asChild variant="outline">
          <Link to="/backup-export">
            Open Backup & recovery
            <ChevronRight />
          </Link>
        </Button>
      </Section>
    </>
  )
}

/**
 * Runs one export from click to file. Loading, fetching, parsing and saving share one catch, so a
 * failure at any of them ends as a single problem text.
 */
function useMyDataExport() {
  const [isBusy, once] = useOnce()
  const [problem, setProblem] = useState('')

  async function exportData() {
    // Clears the message of an earlier try, or it would stand beside the busy button during the
    // next one.
    setProblem('')
    try {
      // Loaded on the click and inside the try, so that a chunk that can't be fetched is told to
      // the reader like a failed export.
      const { exportMyAccountData } = await import('./export-my-account-data.functions')
      const answer = await exportMyAccountData()
      // Parsing and writing again lays the database's text out with an indent of two spaces. It
      // also stops a cut-off answer before it becomes a file, as parsing that throws.
      const text = JSON.stringify(await answer.json(), null, 2)
      const name = `tovera-account-export-${localDateString()}.json`
      await shareOrDownloadFile(new File([text], name, { type: 'application/json' }), name)
    } catch (error) {
      const fallback = "We couldn't prepare your account export. Please try again."
      // Closing the share sheet counts as a change of mind, so it leaves no message.
      if (!isDismissed(error)) setProblem(describeRecoveryAction(error, fallback))
    }
  }

  return { isBusy, problem, exportData: () => once(exportData) }
}
