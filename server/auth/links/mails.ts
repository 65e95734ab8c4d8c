import type { Mail } from '../../mail/send'

export const confirmationMail = (to: string, link: string) =>
  mailWithLink(to, link, {
    subject: 'Confirm your email for Tovera',
    why: 'Please confirm that this is your email address. Your gift lists then stay with you on every device.',
    button: 'Confirm my email',
    limits: 'The link works once, within the next 24 hours.',
    otherwise: 'If you didn’t ask for this, you can ignore this email and nothing will happen.',
  })

export const passwordMail = (to: string, link: string) =>
  mailWithLink(to, link, {
    subject: 'Set a new password for Tovera',
    why: 'You asked to set a new password for your Tovera account.',
    button: 'Set a new password',
    limits: 'The link works once, within the next hour.',
    otherwise: 'If you didn’t ask for this, you can ignore this email. Your password stays as it is.',
  })

export const passwordNotice = (to: string, site: string) =>
  mailWithLink(to, `${site}/forgot-password`, {
    subject: 'Your Tovera password was changed',
    why: 'The password of your Tovera account has just been changed.',
    button: 'Set a new password',
    limits: 'If this was you, there is nothing to do.',
    otherwise: 'If it wasn’t you, set a new password now. That signs out everybody else.',
  })

/** For the address that an account had until now. */
export const addressNotice = (to: string, site: string) =>
  mailWithLink(to, `${site}/support`, {
    subject: 'Your Tovera account has a new email address',
    why: 'Your Tovera account has just moved from this email address to another one.',
    button: 'Contact support',
    limits: 'If this was you, there is nothing to do.',
    otherwise: 'If it wasn’t you, please tell us at once, and we’ll help you get your account back.',
  })

interface Words {
  subject: string
  why: string
  button: string
  limits: string
  otherwise: string
}

function mailWithLink(to: string, link: string, { subject, why, button, limits, otherwise }: Words): Mail {
  const paragraph = (text: string) => `<p style="margin:0 0 16px">${text}</p>`
  return {
    to,
    subject,
    text: [why, `${button}:\n${link}`, limits, otherwise, 'Tovera'].join('\n\n'),
    html: `<!doctype html>
<html lang="en-GB">
<meta name="viewport" content="width=device-width">
<body style="margin:0;padding:24px 16px;background:#fffbf9;color:#2e1a28;font:17px/1.5 sans-serif">
<div style="max-width:480px;margin:auto">
${paragraph(why)}
${paragraph(`<a href="${link}" style="display:inline-block;padding:12px 24px;border-radius:12px;background:#995579;color:#fff;font-weight:600;text-decoration:none">${button}</a>`)}
${paragraph(limits)}
${paragraph(otherwise)}
${paragraph('Tovera')}
</div>
</body>
</html>`,
  }
}
