import { appShell, getNativePlatform } from './app-shell'

/** The Android app keeps the PIN, counts wrong ones, and asks for a fingerprint or a face. */
interface AppSecurity {
  getStatus: () => Promise<PrivacyLockStatus>
  setPin: (change: { pin: string; currentPin?: string }) => Promise<LockAnswer & { saved?: boolean }>
  verifyPin: (entry: { pin: string }) => Promise<LockAnswer & { verified?: boolean }>
  /** Answers whether it is on now. Only turning it on needs the PIN. */
  setBiometricEnabled: (change: {
    enabled: boolean
    pin?: string
  }) => Promise<LockAnswer & { enabled?: boolean }>
  authenticateBiometric: () => Promise<{ authenticated: boolean; reason?: string }>
  clearLock: (entry?: { pin: string }) => Promise<LockAnswer & { cleared?: boolean }>
}

export interface PrivacyLockStatus {
  pinEnabled: boolean
  biometricAvailable: boolean
  biometricEnabled: boolean
}

interface LockAnswer {
  /** Above zero after too many wrong PINs. */
  retryAfterMs?: unknown
}

/** Null everywhere but in the Android app. */
export const appSecurity = () =>
  getNativePlatform() === 'android'
    ? ((appShell()?.plugins?.AppSecurity as AppSecurity | undefined) ?? null)
    : null

export const isPrivacyLockAvailable = () => appSecurity() !== null
