/** Whether mail can go there. Browsers also take an address without a dot, such as "cara@gmail". */
export const isEmailAddress = (text: string) => emailAddress.test(text.trim())

export const incompleteAddress = 'Enter a complete email address, such as name@example.co.uk.'

export const emailAddress = /^(?!\.)(?!.*\.\.)[\w'+.-]*[\w+-]@([a-z\d][a-z\d-]*\.)+[a-z]{2,}$/i
