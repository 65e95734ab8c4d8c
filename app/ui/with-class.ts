/** The properties of a control with our class in front, so that a caller's classes come after it. */
export function withClass<Props extends { className?: string }>(ours: string, props: Props): Props {
  return { ...props, className: props.className ? `${ours} ${props.className}` : ours }
}
