-- What a corrected birthday takes along is looked for by its person.
create index on birthday_plans (room_id);
create index on birthday_party_expenses (room_id);
