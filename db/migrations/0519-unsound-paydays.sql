-- A payday is the first of a month, so the next step can't bring one of the year 9000 to the last day that is allowed.
update my_event_occurrences
set assigned_pay_month = null, assignment_source = null
where assigned_pay_month not between '1900-01-01' and '2200-12-31';
