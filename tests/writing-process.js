import { runnerImport } from 'vite'

/**
 * Says how many accounts it finds in the database of a folder, then adds more, with much to write down for each,
 * and says so once each is saved. Says why when that fails, and ends when the database had to stop.
 */
const { module } = await runnerImport('./server/database/open-database.ts', {
  configFile: false,
  logLevel: 'error',
  resolve: { tsconfigPaths: true },
})
const endSoon = () => setTimeout(() => process.exit(), 500)
const database = await module.openDatabase({ DATA_DIR: process.argv[2] }, endSoon).catch(end)
const [found] = await database.asServer((query) => query('select count(*) from users'))
// The log goes on in a new file: preparing the database may have filled the first one.
if (Number(found.count) === 0) await database.asServer((query) => query('select pg_switch_wal()'))
console.log(found.count)

const ballast = 'x'.repeat(100_000)
for (;;) {
  await database
    .asServer(async (query) => {
      await query('insert into users default values')
      await query(`select pg_logical_emit_message(true, '', $1)`, [ballast])
    })
    .then(() => console.log('saved'), refused)
}

/** @param {Error & { code?: string }} error */
function refused(error) {
  console.log(error.code)
  return new Promise((later) => setTimeout(later, 100))
}

/** @param {Error} error */
function end(error) {
  console.log(error.message)
  process.exit()
}
