-- When a guest's list came into the account that has it now.
alter table households add column brought_at timestamptz;

-- A photo's path says who added it. Whose it is can change: a guest may turn out to have an account.
alter table gift_files alter column uploader_user_id drop expression;
