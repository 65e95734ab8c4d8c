/**
 * Imports each icon from its own file. From the file with all of them, the bundler can't tell which page shows which,
 * and every page would load them all.
 * @type {import('vite').Plugin}
 */
export const singleIcons = {
  name: 'tovera:single-icons',
  apply: 'build',
  enforce: 'pre',
  transform: {
    filter: { code: "from 'lucide-react'" },
    handler: (code) => code.replace(/import \{([^}]+)\} from 'lucide-react'/g, (_, names) => imports(names)),
  },
}

/** @param {string} names */
function imports(names) {
  const icons = names.split(',').map((name) => name.trim().split(' as '))
  return icons
    .filter(([icon]) => icon && !icon.startsWith('type '))
    .map(([icon = '', name = icon]) => `import ${name} from 'lucide-react/icons/${fileOf(icon)}'`)
    .join(';')
}

/** @param {string} icon */
const fileOf = (icon) => icon.replace(/(?<=[a-z\d])(?=[A-Z])|(?<=[a-zA-Z])(?=\d)/g, '-').toLowerCase()
