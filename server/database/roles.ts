import type { Query } from './database'

/**
 * Makes sure of the two roles that requests run as. They belong to the whole server, so a backup of the database leaves
 * them out, and another Tovera on the same server may have made them.
 */
export async function ensureRoles(query: Query) {
  await query.script(`
    do $$
    declare role text;
    begin
      foreach role in array '{tovera_member, tovera_visitor}'::text[] loop
        if to_regrole(role) is null then
          begin
            execute format('create role %I nologin', role);
          exception
            when duplicate_object or unique_violation then null;
            when insufficient_privilege then
              raise 'The owner of its database may not create roles yet. Whoever runs the PostgreSQL server can allow it: alter role % createrole',
                quote_ident(current_user);
          end;
        end if;
      end loop;
      -- Who got them from a server before version 16 can't grant them any more, and needn't.
      if to_regclass('applied_scripts') is null
        or not pg_has_role('tovera_member', 'member') or not pg_has_role('tovera_visitor', 'member') then
        execute format('grant tovera_member, tovera_visitor to %I', current_user);
      end if;
    exception when insufficient_privilege then
      raise 'The roles of Tovera were made by somebody else, as for another database. Whoever runs the PostgreSQL server can share them: grant tovera_member, tovera_visitor to % with admin option',
        quote_ident(current_user);
    end $$`)
}

/** How many tables, columns, functions and rules of this database name these roles, as far as we can take them on. */
export async function countRights(query: Query) {
  const [counted] = await query<{ rights: string }>(`
    select count(*) as rights
    from pg_shdepend
    where refclassid = 'pg_authid'::regclass
      and refobjid in (to_regrole('tovera_member'), to_regrole('tovera_visitor'))
      and pg_has_role(refobjid, 'member')
      and dbid = (select oid from pg_database where datname = current_database())`)
  return counted?.rights
}
