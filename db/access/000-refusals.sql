-- Why a procedure says no: in a sentence for people, and by its name, which travels as the detail. Pages go by the name.
create function access.refuse(reason text) returns void
language plpgsql as $$
begin
  raise exception using
    errcode = case reason when 'not_the_owner' then '42501' else 'P0001' end,
    detail = reason,
    message = case reason
      when 'lost_race' then 'TOV_DATA_INTEGRITY_CONFLICT'
      when 'no_room' then
        'There is no room for more here. Delete what you no longer need, then try again.'
      when 'no_room_for_guest' then
        'There is no room for more without an account. Create one, or delete what you no longer need.'
      when 'no_room_for_list' then
        'Your account has no room for the list on this device. Leave it here, or delete what you no longer need.'
      when 'no_room_for_backup' then
        'Your account has no room for this backup. Delete what you no longer need, then restore it again.'
      when 'foreign_photo' then 'A photo or receipt of another household can''t be used here.'
      when 'person_deleted' then 'This person was deleted. Restore them first, or choose somebody else.'
      when 'not_the_owner' then 'permission denied: only the household''s owner can do this.'
      when 'not_a_later_year' then 'A new Christmas has to be later than the present one, and no later than 2100.'
      when 'claimed_by_other' then 'Someone else is already buying this gift.'
      when 'gift_not_claimable' then 'This gift is no longer available to claim.'
      when 'not_in_a_plan' then 'Stash gifts and extra expenses belong to no plan and can''t be moved to another.'
      when 'not_one_person' then 'A birthday gift needs exactly one person.'
      when 'birthday_unknown' then
        'Nobody has saved this person''s birthday yet, so no list would show the gift. Add it to their profile first.'
      when 'occasion_over' then 'This occasion is over or was removed. Choose another plan.'
      when 'occasion_with_gifts' then 'This occasion still has gifts'
      when 'already_sorted' then 'This gift has been sorted already, or is gone.'
      when 'not_to_buy' then 'This gift is no longer there to buy.'
      when 'task_taken' then 'This task is assigned to someone else.'
      when 'not_a_helper' then 'This person can''t take this task.'
      when 'task_changed' then 'This task has changed since you last looked. Look again, then ask for help.'
      when 'task_over' then 'There is nothing left to do here for this gift.'
      when 'gift_conflict' then
        'This gift changed while you were editing it. Reload the latest version and try again.'
      when 'not_in_shared_plan' then 'This gift is not in the shared plan any more.'
      when 'gift_not_storable' then
        'A gift needs a name of up to 500 characters, and a link to its shop starts with https://.'
      when 'no_such_choice' then 'There is no such choice.'
      when 'person_not_shared' then 'This person is not in the shared plan any more. Choose somebody else.'
      when 'suggestion_reviewed' then 'This suggestion has been accepted or dismissed already.'
      when 'plan_not_shared' then 'You can''t do this in the shared plan any more.'
      when 'nothing_to_share' then 'This occasion is over or was removed, so it can''t be shared.'
      when 'person_not_listed' then 'Somebody you chose is not on your list any more. Check who is included.'
      when 'shared_already' then 'This person can see this plan already. You find them under People with access.'
      when 'plans_here_already' then 'This person plans with you already.'
      when 'not_a_co_planner' then 'This person is not a co-planner here any more.'
      when 'family_links_off' then
        'Public family sharing is disabled whenever any household privacy restriction is active.'
      when 'list_closed' then 'This list can''t be opened.'
      when 'already_claimed' then 'Someone has already taken care of that gift. The list has been refreshed.'
      when 'secret_santa_draw_exists' then 'A Secret Santa draw already exists for this household.'
      when 'secret_santa_needs_two_participants' then
        'Connect at least one co-planner before starting the draw.'
      when 'wish_gone' then 'This wish is not on your wishlist any more.'
      when 'event_incomplete' then 'An event needs a name or a link, and takes 10 links at most.'
      when 'tickets_settled' then 'Ticket changes are locked once payments are recorded.'
    end;
end $$;
