/*
 * Shows the year's extra expenses: their totals, then the expenses grouped by type. The totals at
 * the top and the amount in each group's heading come from the same summing function, over the
 * whole list and over the group. The add buttons and the cards' actions all go to one `sheets`
 * object, and whatever it has open is rendered at the end of the page.
 */
import { Plus } from 'lucide-react'
import { formatMoney } from '~/app/core/money/format-currency'
import { sumAllItemTotals } from '~/app/planning/budgets/budget-summary'
import { GiftCard } from '~/app/planning/gift-card/gift-card'
import { useGiftSheets } from '~/app/planning/gift-sheets/use-gift-sheets'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { Section } from '~/app/ui/page/section'
import { ExpensesOverview } from './expenses-overview'
import { groupExpenses } from './group-expenses'

export function ExtraExpensesPage() {
  const planning = usePlanning()
  const { activeYear, expenseItems, isLoading } = planning
  // Called before the loading return, as hooks must run in the same order on each render. Its
  // `shown` has to be rendered for a sheet to appear, which happens only once loading is over.
  const sheets = useGiftSheets(planning)
  const add = () => sheets.add('expense')
  // Made once and used in both returns, so the way back is there during loading too.
  const back = <PageBar back={<BackLink to="/christmas">Christmas</BackLink>} />
  if (isLoading) {
    return (
      <>
        {back}
        <Loading label="Loading your expenses" />
      </>
    )
  }
  // An empty list still gets the overview, with totals of no items, and then an invitation in
  // place of the groups. Groups are keyed by `type` and not by `label`, since two unknown types
  // can share the label "Other". Each heading shows the group's `committed` sum, not only what is
  // spent.
  return (
    <>
      {back}
      <ExpensesOverview year={activeYear} totals={sumAllItemTotals(expenseItems)} />
      <Button size="lg" className="w-full" onClick={add}>
        <Plus />
        Add an expense
      </Button>
      {expenseItems.length === 0 ? (
        <EmptyState missing="gifts" title="No extra expenses yet">
          <p>Wrapping paper, cards and postage add up. Record them here.</p>
          <Button variant="outline" onClick={add}>
            Add an expense
          </Button>
        </EmptyState>
      ) : (
        <>
          <Section title="Expense categories">
            <p className="helper-line mt-0">
              Cards, postage, decorations and anything else beyond the gifts.
            </p>
            {groupExpenses(expenseItems).map(({ type, label, items }) => (
              <section key={type} className="mt-section">
                <h3 className="mb-heading text-gift font-bold">
                  {label} · {formatMoney(sumAllItemTotals(items).committed)}
                </h3>
                <ul>
                  {items.map((item) => (
                    <li key={item.id}>
                      <GiftCard item={item} onActions={sheets.act} />
                    </li>
                  ))}
                </ul>
              </section>
            ))}
          </Section>
          <Button variant="secondary" className="w-full" onClick={add}>
            <Plus />
            Add an expense
          </Button>
        </>
      )}
      {sheets.shown}
    </>
  )
}
