-- Addresses that asked for the newsletter, with or without an account. None is written to before it has confirmed;
-- one that left stays on record as such.
create table newsletter_subscribers (
  email text primary key check (email = lower(btrim(email)) and char_length(email) <= 254),
  status text not null default 'pending' check (status in ('pending', 'subscribed', 'unsubscribed')),
  source text not null check (source in ('homepage', 'account', 'returning', 'registration')),
  consented_at timestamptz not null default now(),
  confirmed_at timestamptz,
  ended_at timestamptz
);

-- What mailed links are recognised by. Those that end a subscription work for as long as there is one.
create table newsletter_links (
  token_hash bytea primary key,
  email text not null references newsletter_subscribers on delete cascade,
  purpose text not null check (purpose in ('confirm', 'unsubscribe')),
  expires_at timestamptz
);
create index on newsletter_links (email);
