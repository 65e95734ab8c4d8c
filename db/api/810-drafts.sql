create view api.planning_drafts with (security_invoker = true) as
  select user_id, scope, draft_type, resume_path, display_label, payload, payload_version, last_meaningful_edit_at,
    server_updated_at
  from public.planning_drafts;
grant select, delete on api.planning_drafts to tovera_member;
