import { resolve } from 'node:path'

/** What visits begin with: the requests, every page, and the frame, Christmas and home of those who are signed in. */
const begins = [
  'client.tsx',
  'come-alive.tsx',
  'frame/authenticated-layout.tsx',
  'people/christmas/christmas-page.tsx',
  'home/my-lists-page.tsx',
].map((file) => resolve('app', file))

/**
 * Stands above each file of the browser's code. Chromium compiles a function when it is first called, while people wait
 * for the page. By this word it compiles all functions of a file while that is still on its way. Where few are called,
 * that would only take memory.
 * @param {{ moduleIds: string[] }} file
 */
export const compiledFirst = ({ moduleIds }) =>
  begins.some((id) => moduleIds.includes(id)) ? '//# allFunctionsCalledOnLoad' : ''
