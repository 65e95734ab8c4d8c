-- Removes an archived person for good, with the gifts that were for them alone.
create function api.permanently_delete_room_checked(
  _household_id uuid, _room_id uuid, _expected_updated_at timestamptz)
returns void
language plpgsql as $$
begin
  delete from rooms
  where id = _room_id and household_id = _household_id and archived and updated_at = _expected_updated_at;
  if not found then
    perform access.refuse('lost_race');
  end if;
end $$;
