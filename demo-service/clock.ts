/** The service's present time. `CLOCK_OFFSET`, in milliseconds, moves it: the sample data change with the date. */
export const currentTime = (): number => Date.now() + Number(process.env['CLOCK_OFFSET'] ?? 0);
