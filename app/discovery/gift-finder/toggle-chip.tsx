import { Plus } from 'lucide-react'
import { Chip } from '~/app/ui/choices/chip'

/** A choice that can be added to the search or taken out again. */
export const ToggleChip = ({
  label,
  selected,
  onClick,
}: {
  label: string
  selected: boolean
  onClick: () => void
}) => (
  <Chip chosen={selected} onClick={onClick}>
    {!selected && <Plus />}
    {label}
  </Chip>
)
