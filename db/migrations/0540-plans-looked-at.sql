-- When somebody last looked whether gifts had come into plans that are over.
alter table plans_filed add column seen_at timestamptz not null default 'epoch';
