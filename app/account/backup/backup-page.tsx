import { useQuery } from '@tanstack/react-query'
import { FileBraces, FileSpreadsheet, ShieldCheck, Upload } from 'lucide-react'
import type { ReactNode } from 'react'
import { isMissing } from '~/app/core/network/is-missing'
import { countOf } from '~/app/core/text/count-of'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Skeleton } from '~/app/ui/skeleton'
import { type BackupData, backupDataQuery } from './backup-data'
import { BACKUP_LEAVES_OUT } from './backup-file'
import { RestoreSection } from './restore-section'
import { useExports } from './use-exports'
import './backup-page.css'

/** Takes copies of a household, and brings one back. */
export function BackupExportPage() {
  return (
    <>
      <PageBar back={<BackLink to="/settings">Account</BackLink>} />
      <PageTitle eyebrow="Keep a copy" title="Backup & export" />
      <section className="backup-notice">
        <ShieldCheck />
        <div>
          <h2>Your account data stays in Tovera.</h2>
          <p>
            Exporting gives you an extra copy you control. Exported files can contain names, budgets, gift
            notes, traditions, hiding places and other private planning details, so store or share them only
            somewhere you trust. Nothing is removed from the app.
          </p>
          <p>{BACKUP_LEAVES_OUT}</p>
        </div>
      </section>
      <Exports />
      <RestoreSection />
    </>
  )
}

function Exports() {
  const space = useQuery(planningSpaceQuery)
  const backupData = useQuery(backupDataQuery(space.data?.household.id))
  const { isExporting, exportFullBackup, exportGiftSpreadsheet } = useExports(backupData)
  const { data } = backupData
  if (!data) {
    const hasFailed = [space, backupData].some(isMissing)
    if (!hasFailed) return <ExportsLoading />
    const retry = () => (space.data ? backupData.refetch() : space.refetch())
    return <PlanningLoadError title="Your export data couldn't load" onRetry={retry} />
  }
  const hasSettings = data.household && data.christmas_settings && data.birthday_settings
  return (
    <div>
      <div className="file-cards">
        <FileCard
          icon={<FileBraces />}
          title="Full backup"
          action={isExporting ? 'Preparing…' : 'Share / save backup'}
          disabled={isExporting || !hasSettings}
          onClick={exportFullBackup}
        >
          Version 7 JSON copy of portable people, gifts, occasion settings, Birthday plans,
          traditions/history, costs, received gifts, recommendation feedback and your Personal Wishlist, plus
          any synced unfinished planning drafts for your records.
        </FileCard>
        <FileCard
          icon={<FileSpreadsheet />}
          title="Gift & expenses spreadsheet"
          action={isExporting ? 'Preparing…' : 'Share / save CSV'}
          disabled={isExporting}
          onClick={exportGiftSpreadsheet}
        >
          CSV for Excel, Google Sheets or Numbers with gifts, Extra Expenses, party costs/payments, received
          birthday gifts, prices, statuses and useful notes. CSV is for reading, not recovery.
        </FileCard>
      </div>
      <p className="mt-2 text-support text-muted-foreground">{countsOf(data)}</p>
    </div>
  )
}

const ExportsLoading = () => (
  <Loading label="Preparing export options" className="file-cards">
    <Skeleton className="h-48 rounded-surface" />
    <Skeleton className="h-48 rounded-surface" />
  </Loading>
)

interface FileCardProps {
  icon: ReactNode
  title: string
  action: string
  disabled: boolean
  onClick: () => void
  children: ReactNode
}

const FileCard = ({ icon, title, action, disabled, onClick, children }: FileCardProps) => (
  <button type="button" className="file-card" disabled={disabled} onClick={onClick}>
    <span className="file-card-title font-display text-tile">
      {icon}
      {title}
    </span>
    <span>{children}</span>
    <span className="file-card-action">
      {action}
      <Upload />
    </span>
  </button>
)

function countsOf(data: BackupData) {
  const expenses = data.items.filter((item) => item.is_extra_expense).length
  return [
    countOf(data.rooms.length, 'person', 'people'),
    countOf(data.items.length - expenses, 'gift'),
    countOf(data.traditions.length, 'tradition'),
    countOf(data.birthday_party_expenses.length, 'party cost'),
    countOf(data.received_gifts.length, 'received gift'),
    countOf(expenses, 'extra expense'),
    countOf(data.personal_wishlist_items.length, 'wishlist item'),
  ].join(' · ')
}
