-- People who came without a day to celebrate 29 February on were in no list of birthdays.
update rooms set birthday_non_leap_observance = 'feb28'
where birthday_month = 2 and birthday_day = 29 and birthday_non_leap_observance is null;
