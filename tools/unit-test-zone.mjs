// New York has daylight saving time, and midnight in UTC is the day before there. Tests in this time zone
// reveal mistakes with either on every machine.
process.env.TZ ??= 'America/New_York';
