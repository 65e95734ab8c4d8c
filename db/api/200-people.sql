create view api.rooms with (security_invoker = true) as
  select id, household_id, name, sort_order, archived, deletion_pending, deleted_at, delete_after, relationship,
    pronouns, card_colour, budget, age_group, birthday_day, birthday_month, birth_year,
    birthday_non_leap_observance, notes, likes, dislikes, sizes, favourite_colours, favourite_brands,
    shops_to_avoid, interests, gift_hints, inspiration_image, created_at, updated_at,
    -- So that the owner knows two people of one name apart. Nobody else is told.
    exists (select from public.kept_from_readers kept where kept.household_id = rooms.household_id and room_id = id)
      as is_kept_secret
  from public.rooms;

grant select on api.rooms to tovera_member;
grant insert (id, household_id), insert (
    name, sort_order, archived, deletion_pending, deleted_at, delete_after, relationship, pronouns, card_colour,
    budget, age_group, birthday_day, birthday_month, birth_year, birthday_non_leap_observance, notes, likes,
    dislikes, sizes, favourite_colours, favourite_brands, shops_to_avoid, interests, gift_hints, inspiration_image),
  update (
    name, sort_order, archived, deletion_pending, deleted_at, delete_after, relationship, pronouns, card_colour,
    budget, age_group, birthday_day, birthday_month, birth_year, birthday_non_leap_observance, notes, likes,
    dislikes, sizes, favourite_colours, favourite_brands, shops_to_avoid, interests, gift_hints, inspiration_image)
  on api.rooms to tovera_member;
