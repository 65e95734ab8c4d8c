/** Whether mail can go there. Browsers also take an address without a dot, such as "cara@gmail". */
export const isEmailAddress = (text: string) => emailAddress.test(text.trim())

export const emailAddress = /^(?!\.)(?!.*\.\.)[\w'+.-]*[\w+-]@([a-z\d][a-z\d-]*\.)+[a-z]{2,}$/i
