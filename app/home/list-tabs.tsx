import { Link } from '@tanstack/react-router'
import '~/app/ui/page/section-tabs.css'

/** Between the lists of one's own and those of others. */
export function ListTabs() {
  return (
    <nav aria-label="Gift list sections" className="section-tabs">
      <span aria-current="page">My Lists ♡</span>
      <Link to="/shared-wishlists">Shared with me</Link>
    </nav>
  )
}
