import { build, isBuilt } from './build.js'
import { install } from './install.js'

process.env.NODE_ENV = 'production'

install()
if (!isBuilt()) await build()
// Its packages are there only now.
const { serve } = await import('./serve.js')
await serve()
