/** What a form for enquiries tells its sender. */
export interface EnquiryAnswer {
  ok: boolean
  error?: string
}
