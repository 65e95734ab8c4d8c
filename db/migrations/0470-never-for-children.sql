-- Until their feed is read again, products that only suit adults have to say what new ones do: for whom they never are.
update products
set words = array_to_tsvector(
  tsvector_to_array(words) || array(select 'never=' || years from generate_series(0, 17) years))
where words @@ $$'age=18'$$
  and not words @@ (select string_agg(format($$'age=%s'$$, years), '|') from generate_series(0, 17) years)::tsquery;
