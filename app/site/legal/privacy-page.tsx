/*
 * Lays out the privacy policy: an introduction, a table of contents, the sections, and at the end
 * the related links and the request form. The sections come from `policySections`, while the page
 * itself adds the frame and the anchors. `PolicyContents` links to those anchors and marks the
 * section being read.
 */
import { Database, KeyRound, ShieldCheck } from 'lucide-react'
import { publicConfig } from '~/app/core/configuration/public-config'
import { ReadingPage } from '../reading-page'
import { RelatedLinks } from '../related-links'
import { anchorOf, PolicyContents } from './policy-contents'
import { policySections } from './privacy-policy'
import { PrivacyRequestForm } from './privacy-request-form'
import './privacy-page.css'

export function PrivacyPage() {
  // Both settings may be missing. Without an email address the sentence ends after the link to the
  // form, and without a script the remark about affiliates is dropped.
  const { operatorEmail, affiliateScriptUrl } = publicConfig()
  // One list feeds both the contents and the sections, so their titles and order can't drift
  // apart.
  const sections = policySections()
  // The contents find a section by its `policy-section` class and its id, which `anchorOf` makes
  // from the title on both sides: 'Lawful bases' becomes 'lawful-bases'. The request form has an
  // id too, because the introduction links to it, but no entry in the contents, so nothing is
  // marked while it is being read.
  return (
    <ReadingPage
      look="column"
      className="tov-boutique-information privacy-page"
      icon={<ShieldCheck />}
      eyebrow="Quillmere"
      title="Tovera Privacy Policy"
      updated="5 November 2026"
      lead={
        <>
          <p>
            Tovera is operated under the Quillmere name. Quillmere decides how your information is used, and
            is its controller. To reach us, use the{' '}
            <a href="#privacy-request" className="text-link">
              form at the end of this page
            </a>
            {operatorEmail && ` or write to ${operatorEmail}`}.
          </p>
          <p>
            This policy describes Tovera as it is today. We don't sell personal information, and no outside
            kits for behavioural advertising are used.
            {affiliateScriptUrl && ' An affiliate script is described below.'}
          </p>
        </>
      }
    >
      <PolicyContents titles={sections.map(({ title }) => title)} />
      {sections.map(({ title, content }) => (
        <section key={title} id={anchorOf(title)} className="policy-section">
          <h2 className="font-display">{title}</h2>
          {content}
        </section>
      ))}
      <section className="policy-section policy-end">
        <h2 className="font-display">
          <Database />
          Related information
        </h2>
        <p>
          Read the short Data Use Notice, support information or account-deletion instructions for a simpler
          summary of these controls.
        </p>
        <RelatedLinks
          links={[
            ['Data Use Notice', '/data-use'],
            ['Support', '/support'],
            ['Delete account & data', '/delete-account-info'],
            ['Terms of Use', '/terms'],
          ]}
        />
      </section>
      <section id="privacy-request" className="policy-section policy-end">
        <h2 className="font-display">
          <KeyRound />
          Privacy enquiries and complaints
        </h2>
        <p className="mb-5 text-body text-muted-foreground">
          Send a privacy question, data-rights request or formal data-protection complaint. Your email and
          message are stored for handling the request and are available to the app administrator.
        </p>
        <PrivacyRequestForm />
      </section>
    </ReadingPage>
  )
}
