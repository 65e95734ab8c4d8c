/** What a bot check is made for: the server accepts its token for that alone. */
export const BOT_CHECK_ACTIONS = {
  anonymous: 'guest-start',
  login: 'auth-login',
  signup: 'auth-signup',
  passwordReset: 'password-reset',
} as const
