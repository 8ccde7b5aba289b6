/** Moves the `Date` of a page by some milliseconds, but none of its timers. Runs in the page. */
export function moveDate(offset: number): void {
  const realNow = Date.now;
  Date.now = () => realNow() + offset;
  window.Date = new Proxy(Date, {
    construct: (RealDate, values, self) =>
      Reflect.construct(RealDate, values.length ? values : [Date.now()], self) as Date,
  });
}
