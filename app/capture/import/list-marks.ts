/** What lists put before their entries. */
export const markPattern = /^(?:[-*•‣◦–—☐☑✓✔□](?![-*–—])\s*(?:\[[ x]?\])?|\[[ x]?\]|\d{1,2}[.)](?=\s))\s*/iu
