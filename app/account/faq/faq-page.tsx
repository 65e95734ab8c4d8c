/*
 * Draws the help page: a section for each group in FAQ_GROUPS, a folding answer for each question,
 * and a form at the end for what was not answered.
 */
import { CircleQuestionMark } from 'lucide-react'
import { Disclosure } from '~/app/ui/page/disclosure'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { FAQ_GROUPS } from './faq-groups'
import { QuestionForm } from './question-form'
import './faq-page.css'

/**
 * Keeps no state and loads nothing itself, so a new question needs an entry in FAQ_GROUPS and no
 * change here.
 */
export function FaqPage() {
  // QuestionForm is outside the loop: it shows once, however many groups there are.
  return (
    <>
      <PageBar back={<BackLink to="/settings">Back to Account</BackLink>} />
      <PageTitle
        eyebrow={
          <>
            <CircleQuestionMark className="mr-1.5 inline size-3.5 align-[-2px]" />
            Help centre
          </>
        }
        title="Frequently asked questions"
      >
        Find quick answers about your gift lists, budgets and account. Tap a question to see the answer.
      </PageTitle>
      {FAQ_GROUPS.map(({ title, entries }) => (
        <Section key={title} title={title}>
          <div className="faq-group">
            {entries.map(({ question, answer }) => (
              <Disclosure key={question} summary={question} size="lg">
                <p>{answer}</p>
              </Disclosure>
            ))}
          </div>
        </Section>
      ))}
      <QuestionForm />
    </>
  )
}
