import { build } from './build.js'
import { install } from './install.js'

process.env.NODE_ENV = 'production'

install()
const folder = await build()
// It needs packages, which may be there only now.
const { serve } = await import('./serve.js')
await serve(folder)
