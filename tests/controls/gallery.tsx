/*
 * Lays out the shared controls in titled groups, each with fixed sample values that show a
 * particular state. Most of it is static markup, while the choices and overlays come from their
 * own modules. The failing button at the end is the exception: it runs a real asynchronous attempt
 * through `useOnce` and reports to the console, where a test reads the count. Labels, order and
 * headings matter here, because tests find the controls by them.
 */
import { Pencil, Plus } from 'lucide-react'
import { type ReactNode, useRef } from 'react'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { Card, CardContent, CardDescription, CardFooter, CardHeader, CardTitle } from '~/app/ui/card'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { SaveConfidenceStatus } from '~/app/ui/notices/save-confidence-status'
import { toast } from '~/app/ui/notices/toast'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { PersonTag } from '~/app/ui/shapes/person-tag'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { Skeleton } from '~/app/ui/skeleton'
import { useOnce } from '~/app/ui/use-once'
import { Choices } from './choices'
import { Overlays } from './overlays'
import './gallery.css'

/**
 * Document order is part of what the tests depend on. `Add gift` also names sample buttons in the
 * first group, and the tests press the last one, so the overlays must stay behind those. The same
 * goes for anything they take as the first of its kind. New samples should reuse a name only where
 * this still holds.
 */
export function Gallery() {
  // The ribbons cover the awkward cases: 41 of 54 planned is within budget, 90 against 28 is over
  // it, and a `max` of 0 stands for no budget at all. In the person tags the value follows from
  // the index, `75 - index * 40`, so Mum gets 75 and Dad gets 35. The price of -4 goes with the
  // error shown beside it, which is passed in as text and not worked out from the value.
  return (
    <main className="gallery">
      <h1 className="sr-only">Controls</h1>
      <div>
        <Group title="Buttons">
          <div className="pairs">
            <Button>Add gift</Button>
            <Button busy="Syncing…">Add gift</Button>
            <Button variant="secondary">Add person</Button>
            <Button variant="outline">Cancel</Button>
            <Button variant="destructive">Delete gift</Button>
            <Button variant="outline" disabled>
              Add
            </Button>
            <Button>
              <Plus />
              Add gift
            </Button>
            <Button variant="ghost">Try again</Button>
            <FailingButton />
          </div>
        </Group>
        <Group title="Fields">
          <FormField label="Price (£)" error="Price must be zero or more.">
            <Input defaultValue="-4" />
          </FormField>
          <FormField label="Gift type">
            <Select>
              <option>Main present</option>
              <option>Stocking filler</option>
            </Select>
          </FormField>
          <FormField label="Name" required hint="Only a name is needed.">
            <Input placeholder="e.g. Mum" />
          </FormField>
          <FormField label="Notes">
            <Textarea />
          </FormField>
          <FormField label="Receipt from device">
            <Input type="file" />
          </FormField>
          <div className="line">
            View
            <Select plain aria-label="Gift display">
              <option>Medium</option>
              <option>Small</option>
            </Select>
          </div>
        </Group>
      </div>
      <div>
        <Group title="Gift status">
          <div className="line">
            <Badge>
              <GiftGlyph stage="idea" />
              Idea
            </Badge>
            <Badge variant="secondary">
              <GiftGlyph stage="to-buy" />
              To buy
            </Badge>
            <Badge variant="destructive">
              <GiftGlyph stage="bought" />
              Bought
            </Badge>
            <Badge variant="outline">
              <GiftGlyph stage="wrapped" />
              Wrapped
            </Badge>
          </div>
        </Group>
        <Group title="Budget ribbons">
          Within budget
          <Ribbon label="Within budget" value={41} planned={54} />
          Over budget
          <Ribbon label="Over budget" value={90} planned={28} />
          No budget
          <Ribbon label="No budget" value={0} max={0} />
        </Group>
        <Group title="Save state">
          <SaveConfidenceStatus state="syncing" />
          <SaveConfidenceStatus
            state="failed"
            detail="The save did not finish. Your entries remain here."
            canRetry
          />
        </Group>
        <Group title="Person tag and loading">
          <div className="person-tags">
            {['Mum', 'Dad'].map((name, index) => (
              <PersonTag key={name}>
                <p className="font-display">{name}</p>
                <Ribbon label={`Gifts bought for ${name}`} value={75 - index * 40} />
                <br />
              </PersonTag>
            ))}
            <Skeleton style={{ height: 80 }} />
          </div>
        </Group>
        <Group title="Empty">
          <EmptyState missing="person" title="Add your first person">
            <p>Add someone you buy for. Only their name is needed.</p>
            <Button>Add my first person</Button>
          </EmptyState>
          <EmptyState missing="gifts" title="Nothing here yet">
            <p>Bought gifts for this person will appear here.</p>
            <Button variant="outline">Add a gift</Button>
          </EmptyState>
        </Group>
      </div>
      <div>
        <Group title="Overlays and toasts">
          <Overlays />
        </Group>
        <Group title="Choices">
          <Choices />
        </Group>
        <Group title="Page">
          <PageParts />
        </Group>
        <Group title="Card">
          <Card>
            <CardHeader>
              <CardTitle>Price check</CardTitle>
              <CardDescription>Last seen on Monday.</CardDescription>
            </CardHeader>
            <CardContent>£42</CardContent>
            <CardFooter>
              <Button size="sm" variant="outline">
                Check again
              </Button>
            </CardFooter>
          </Card>
        </Group>
        <PlanningLoadError onRetry={() => toast.success('Loaded')} />
      </div>
    </main>
  )
}

/**
 * Puts the parts that frame a page together in the order in which a page would use them. The back
 * link leads to `/login`, the only other route that the router of this app knows, so another
 * address would lead nowhere. The edit button holds just an icon and gets its name from
 * `aria-label`, without which the accessibility check would have nothing to call it.
 */
function PageParts() {
  return (
    <div className="page">
      <PageBar back={<BackLink to="/login">Plans</BackLink>}>
        <Button variant="ghost" size="icon" aria-label="Edit gift">
          <Pencil />
        </Button>
      </PageBar>
      <PageTitle eyebrow="Gift Stash" title="Where are your gifts?">
        Find hiding places and review gifts that still need a person.
      </PageTitle>
      <Section
        title="People"
        note="8 people"
        controls={
          <>
            <Select plain aria-label="Sort people">
              <option>Custom order</option>
            </Select>
            <Button variant="secondary">Add person</Button>
          </>
        }
      >
        <Loading label="Loading people" />
      </Section>
    </div>
  )
}

/**
 * Gives each set of samples a second-level heading below the hidden `Controls` heading of the
 * page. The children are placed straight into the section, so plain text and controls can be
 * mixed, as the budget ribbons do.
 */
function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h2>{title}</h2>
      {children}
    </section>
  )
}

/** What it does takes a moment, and never works. */
function FailingButton() {
  // A ref, because the count must survive renders without causing any, and because the handler
  // below has to read the newest number after the attempt has failed.
  const tries = useRef(0)
  // `once` runs the attempt and `isBusy` disables the button meanwhile. Disabling alone takes
  // effect with the next render, which may be too late for a second click in the same script.
  const [isBusy, once] = useOnce()
  const attempt = async () => {
    // Counted before the first `await`, so that an attempt shows up as soon as it starts. Two
    // clicks that both got through would make the count 2 before either had failed.
    tries.current++
    // Even without a delay the timer only fires after the running script has ended. A second click
    // from that script therefore always finds the first attempt unfinished.
    await new Promise((resolve) => setTimeout(resolve))
    // Failing every time lets a test see that the button recovers after an error. The text of the
    // error is not used by the handler below.
    throw new Error('Out of order')
  }
  // The `catch` keeps the failure from surfacing as an unhandled rejection and turns it into the
  // message that the test waits for. A first double click logs `tried 1 times`, and once the
  // button is enabled again, the next one logs `tried 2 times`. Changing this wording means
  // changing the test as well.
  return (
    <Button
      variant="outline"
      disabled={isBusy}
      onClick={() => once(attempt).catch(() => console.info(`tried ${tries.current} times`))}
    >
      Wrap
    </Button>
  )
}
