-- Pages name the open list for as long as there are several, whenever one was brought.
alter table households drop column brought_at;
