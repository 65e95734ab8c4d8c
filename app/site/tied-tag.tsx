import { Bow } from '~/app/ui/shapes/bow'

/** One person's presents, from idea to wrapped, on a tag that hangs from the bow. */
export function TiedTag() {
  return (
    <svg viewBox="0 0 272 224" width="272" height="224" aria-hidden="true" className="tied-tag">
      <path
        fill="#FFFFFF"
        fillRule="evenodd"
        d="M14 84H242L272 114V210a14 14 0 0 1 -14 14H14a14 14 0 0 1 -14 -14V98a14 14 0 0 1 14 -14ZM239.5 111a5.5 5.5 0 1 0 11 0a5.5 5.5 0 1 0 -11 0Z"
      />
      <path fill="none" stroke="#B97390" strokeWidth="2" strokeLinecap="round" d="M245 0v111" />
      <circle cx="35" cy="115" r="17" fill="#DDEEE1" />
      <text
        x="35"
        y="120"
        textAnchor="middle"
        fontFamily="Figtree Variable, sans-serif"
        fontWeight="600"
        fontSize="14"
        fill="#245B37"
      >
        M
      </text>
      <text
        x="64"
        y="123"
        fontFamily="Besley Variable, Georgia, serif"
        fontWeight="540"
        fontSize="23"
        letterSpacing="-.28"
        fill="#2E1A28"
      >
        Mum
      </text>
      <rect
        x="20.64"
        y="146.64"
        width="42.71"
        height="42.71"
        rx="8.17"
        fill="#FFFFFF"
        stroke="#7A4703"
        strokeWidth="2.5"
      />
      <g
        transform="translate(31 157) scale(0.92)"
        fill="none"
        stroke="#7A4703"
        strokeWidth="1.59"
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        <path d="M12 5v16"></path>
        <path d="M20 19A2 2 0 0 0 22 17V5a2 2 0 0 0-2-2L16 3A5 5 0 0 0 12 5a5 5 0 0 0-4-2H4a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2H8a5 5 0 0 1 4 2 5 5 0 0 1 4-2z"></path>
      </g>
      <rect x="102.97" y="144.97" width="46.06" height="46.06" rx="8.91" fill="#245B37" />
      <g
        transform="translate(115 157) scale(0.92)"
        fill="none"
        stroke="#FFFFFF"
        strokeWidth="1.59"
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        <path d="M12 5a3 3 0 1 1 3 3m-3-3a3 3 0 1 0-3 3m3-3v1M9 8a3 3 0 1 0 3 3M9 8h1m5 0a3 3 0 1 1-3 3m3-3h-1m-2 3v-1"></path>
        <circle cx="12" cy="8" r="2"></circle>
        <path d="M12 10v12"></path>
        <path d="M12 22c4.2 0 7-1.67 7-5-4.2 0-7 1.67-7 5"></path>
        <path d="M12 22c-4.2 0-7-1.67-7-5 4.2 0 7 1.67 7 5"></path>
      </g>
      <rect x="186.97" y="144.97" width="46.06" height="46.06" rx="8.91" fill="#86305A" />
      <path fill="#DDA4B8" d="M186.97 160.63h46.06v8h-46.06zM206 144.97h8v46.06h-8z" />
      <Bow x="188.4" y="129.88" width="43.2" height="33.12" />
      <rect x="19" y="204" width="214" height="8" rx="2" fill="#F7EEEB" />
      <path fill="#995579" d="M21 204h128l-4 4 4 4H21a2 2 0 0 1-2-2v-4a2 2 0 0 1 2-2Z" />
    </svg>
  )
}
