import { onlineManager } from '@tanstack/react-query'

export const isOnline = () => navigator.onLine !== false && onlineManager.isOnline()
