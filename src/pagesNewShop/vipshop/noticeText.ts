// The form that all explanations of the upgrade page have.

export interface Explanation {
  lead: string
  /** Above the numbered list. */
  heading?: string
  list?: string[]
  note?: string
  /** A last paragraph that is not a warning. */
  closing?: string
}

/** Plain text, so that names from the server need no escaping. */
export function noticeText({ lead, heading, list = [], note, closing }: Explanation): string {
  const points = [heading && `${heading}:`, ...list.map((point, index) => `${index + 1}、${point}`)]
  const paragraphs = [
    `\u3000\u3000${lead}`,
    points.filter(Boolean).join('\n'),
    note && `注意：${note}`,
    closing,
  ]
  return paragraphs.filter(Boolean).join('\n\n')
}
