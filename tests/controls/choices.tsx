/*
 * Shows the choice controls with sample data and keeps what is picked in local state, so that they
 * respond to presses as they would in a form. Chips, rows and the status switch are controlled
 * from here, while the checkbox and the last switch start checked and look after themselves.
 */
import { useState } from 'react'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { Chip } from '~/app/ui/choices/chip'
import { ChoiceRow, ChoiceRows } from '~/app/ui/choices/choice-rows'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { Switch } from '~/app/ui/choices/switch'

const names = ['Mum', 'Dad', 'Priya', 'Theo', 'Grandma Jean', 'Sam']
const statuses = [
  { value: 'idea', label: 'Ideas', count: 2 },
  { value: 'to-buy', label: 'To Buy', count: 3 },
  { value: 'bought', label: 'Bought', count: 4 },
]

export function Choices() {
  // A press takes a chosen name out or puts a new one at the end: Dad makes it Mum, Grandma Jean,
  // Dad, and pressing Mum then leaves Grandma Jean, Dad. Names double as keys, so they must stay
  // unique.
  const [chosen, setChosen] = useState(['Mum', 'Grandma Jean'])
  // One boolean serves both rows, so exactly one of them is chosen at a time.
  const [separate, setSeparate] = useState(true)
  const [status, setStatus] = useState('to-buy')
  return (
    <>
      <div className="line">
        {names.map((name) => (
          <Chip
            key={name}
            chosen={chosen.includes(name)}
            onClick={() =>
              setChosen(chosen.includes(name) ? chosen.filter((other) => other !== name) : [...chosen, name])
            }
          >
            {name}
          </Chip>
        ))}
      </div>
      <ChoiceRows aria-label="How should this be added?">
        <ChoiceRow
          chosen={separate}
          onClick={() => setSeparate(true)}
          description="Adds 2 separate gifts. You can change each gift's price, notes and progress afterwards."
        >
          Separate gift for each
        </ChoiceRow>
        <ChoiceRow
          chosen={!separate}
          onClick={() => setSeparate(false)}
          description="Creates one gift shared by everyone selected. The cost is split between them."
        >
          One gift shared between them
        </ChoiceRow>
      </ChoiceRows>
      <StatusSwitch aria-label="Gifts by status" statuses={statuses} current={status} onChange={setStatus} />
      <Checkbox defaultChecked>Price shown excludes VAT</Checkbox>
      <Switch defaultChecked>Price Watch</Switch>
    </>
  )
}
