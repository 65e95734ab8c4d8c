import { useEffect, useState } from 'react'

/** All sections of the policy, beside it where there is room. The one being read is marked. */
export function PolicyContents({ titles }: { titles: string[] }) {
  const current = useSectionInView()
  return (
    <nav aria-label="Contents" className="policy-contents">
      <ul>
        {titles.map((title) => (
          <li key={title}>
            <a
              href={`#${anchorOf(title)}`}
              aria-current={current === anchorOf(title) ? 'location' : undefined}
            >
              {title}
            </a>
          </li>
        ))}
      </ul>
    </nav>
  )
}

export const anchorOf = (title: string) => title.toLowerCase().replaceAll(/[^a-z]+/g, '-')

function useSectionInView() {
  const [inView, setInView] = useState('')
  useEffect(() => {
    const watcher = new IntersectionObserver(
      (sections) => {
        const entered = sections.find(({ isIntersecting }) => isIntersecting)
        if (entered) setInView(entered.target.id)
      },
      // A line in the upper part of the screen.
      { rootMargin: '-25% 0px -75% 0px' },
    )
    for (const section of document.querySelectorAll('.policy-section[id]')) watcher.observe(section)
    return () => watcher.disconnect()
  }, [])
  return inView
}
