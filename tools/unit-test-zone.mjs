// Clocks change in New York, and a date without a time falls back a day: whoever forgets either sees it on every machine
process.env.TZ ??= 'America/New_York';
