/**
 * What tests ask of the service: fail, answer late, say what it was asked. A test marks its requests with the
 * cookie "demo-session", so that tests running side by side don't disturb each other.
 */
export interface Switch {
  /** A part of the path, "ticker/" for example */
  path: string;
  /** Answer with this status, or with this text in place of the real answer */
  status?: number;
  text?: string;
  /** Milliseconds to wait before answering */
  delay?: number;
}

interface Session {
  switches: Switch[];
  /** "GET api/v1/ticker/ae-noorvane/" */
  log: string[];
}

const sessions = new Map<string, Session>();

export function sessionOf(cookie = ''): Session {
  const name = /demo-session=([^;]+)/.exec(cookie)?.[1] ?? '';
  let session = sessions.get(name);
  if (!session) sessions.set(name, (session = { switches: [], log: [] }));
  // A service that runs for weeks would collect what nobody reads
  if (session.log.length > 5000) session.log.splice(0, 4000);
  return session;
}

export const switchFor = (session: Session, path: string): Switch | undefined =>
  session.switches.find((entry) => path.includes(entry.path));
