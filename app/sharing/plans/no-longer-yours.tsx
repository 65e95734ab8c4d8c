import { TriangleAlert } from 'lucide-react'
import './buying/mark-bought-panel.css'

/** For a form that was open when the plan's owner took back what it takes to save it. */
export const NoLongerYours = () => (
  <p role="status" className="plan-warning">
    <TriangleAlert />
    You can't save this any more: what is shared with you has changed. What you typed is still here to copy.
  </p>
)
