import type {} from 'zone.js';

/**
 * Runs a plugin's callback in the Angular zone in which it was registered. Plugins call back outside the
 * zone, where changes don't reach the screen.
 */
export const inZone = <Handler extends (...args: never[]) => unknown>(handler: Handler): Handler =>
  Zone.current.wrap(handler, 'device event');
