/** What families call each other. */
export const kin =
  /^(?:(?:great|step)[- ]?)?(?:nan|nana|nanna|nanny|gran|granny|grandma|grandmother|grandad|granddad|grandpa|grandfather|grandparents|gramps|pops?|mum|mummy|mam|mom|mother|dad|daddy|father|parents|aunt|aunty|auntie|uncle|cousins?|brothers?|sisters?|siblings?|husband|wife|partner|boyfriend|girlfriend|sons?|daughters?|grandsons?|granddaughters?|grandchildren|nephews?|nieces?|(?:grand)?kids|children|godmother|godfather|godparents|friends?|mates?|neighbours?|teachers?|colleagues|family|everyone|mr|mrs|ms|miss|dr)(?:-in-law)?$/i
