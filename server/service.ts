import type { Database } from './database/database'
import type { Settings } from './settings'

/** What every request to the backend can use: opened once for each process. */
export interface Service {
  settings: Settings
  database: Database
}
