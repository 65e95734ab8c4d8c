-- When a Secret Santa draw ended because somebody in it left, until there is another.
alter table households add column draw_ended_at timestamptz;
