-- Received gifts can be put right: by this, two people who do so at once notice each other.
alter table received_gifts add column updated_at timestamptz not null default now();
