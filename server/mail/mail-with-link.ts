import type { Mail } from './send'

interface Words {
  subject: string
  why: string
  button: string
  limits: string
  otherwise: string
  /** A second link, for later. */
  later?: { why: string; link: string }
}

/** A mail that asks its reader to press one button. */
export function mailWithLink(to: string, link: string, words: Words): Mail {
  const { subject, why, button, limits, otherwise, later } = words
  const paragraph = (text: string) => `<p style="margin:0 0 16px">${text}</p>`
  return {
    to,
    subject,
    text: [why, `${button}:\n${link}`, limits, otherwise, later && `${later.why}\n${later.link}`, 'Tovera']
      .filter(Boolean)
      .join('\n\n'),
    html: `<!doctype html>
<html lang="en-GB">
<meta name="viewport" content="width=device-width">
<body style="margin:0;padding:24px 16px;background:#fffbf9;color:#2e1a28;font:17px/1.5 sans-serif">
<div style="max-width:480px;margin:auto">
${paragraph(why)}
${paragraph(`<a href="${link}" style="display:inline-block;padding:12px 24px;border-radius:12px;background:#995579;color:#fff;font-weight:600;text-decoration:none">${button}</a>`)}
${paragraph(limits)}
${paragraph(otherwise)}
${later ? `${paragraph(`${later.why}<br><a href="${later.link}" style="color:#7d3a61">${later.link}</a>`)}\n` : ''}${paragraph('Tovera')}
</div>
</body>
</html>`,
  }
}
