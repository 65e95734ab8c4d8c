import type { ComponentProps } from 'react'

interface BalloonsProps extends ComponentProps<'svg'> {
  /** Held on short strings, where there is little room. */
  held?: boolean
}

/** Three on their strings, which end at the lower edge. They stand for birthdays. */
export function Balloons({ held, ...props }: BalloonsProps) {
  const height = held ? 106 : 150
  return (
    <svg viewBox={`0 0 92 ${height}`} width="92" height={height} fill="none" aria-hidden="true" {...props}>
      <path
        stroke="#C9D8E8"
        d={
          held
            ? 'M23 53C24 74 46 84 48.5 106M46.7 45C45.6 70 49 90 48.7 106M70.7 55C70 74 51 86 49 106'
            : 'M23 53C25 82 47 104 48.5 150M46.7 45C45.6 84 49 110 48.7 150M70.7 55C69 84 51 108 49 150'
        }
      />
      <path
        d="m1.7 7.8 4.3 4.7M27.7 1l1.7 5.6M66.4 2l-2.8 5M89.6 9.6l-4.4 3.8"
        stroke="#F0B255"
        strokeWidth="2"
      />
      <path fill="#BDDCCB" d="M23 50.5l2.7 3.7h-5.4zM8 32.3a15 18.4 0 0 1 30 0 15 18.4 0 0 1-30 0" />
      <path fill="#F4BAC6" d="M70.7 53l2.7 3.7H68zM55.7 34.7a15 18.4 0 0 1 30 0 15 18.4 0 0 1-30 0" />
      <path fill="#FCE9C8" d="M46.7 41.8l2.8 4H44zM30.5 21.5a16.2 20.5 0 0 1 32.4 0 16.2 20.5 0 0 1-32.4 0" />
    </svg>
  )
}
