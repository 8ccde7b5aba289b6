import type {} from 'zone.js';

/**
 * Plugins call back from outside the framework's zone, where a change would not reach the screen. The handler runs
 * in the zone of whoever bound it.
 */
export const inZone = <Handler extends (...args: never[]) => unknown>(handler: Handler): Handler =>
  Zone.current.wrap(handler, 'device event');
