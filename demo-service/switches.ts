/**
 * A fault that a test switches on: paths fail, respond late or send another text. A test marks its requests
 * with the cookie "demo-session", so that parallel tests don't disturb each other.
 */
export interface Switch {
  /** A part of the path, "ticker/" for example */
  path: string;
  /** Answer with this status, or with this text in place of the real answer */
  status?: number;
  text?: string;
  /** Milliseconds to wait before answering */
  delay?: number;
  /** Let browsers keep the answer, as some services do: "private, max-age=300" */
  caching?: string;
}

interface Session {
  switches: Switch[];
  /** Requests so far: "GET api/v1/ticker/ae-noorvane/" */
  log: string[];
}

const sessions = new Map<string, Session>();

export function sessionOf(cookie = ''): Session {
  const name = /demo-session=([^;]+)/.exec(cookie)?.[1] ?? '';
  let session = sessions.get(name);
  if (!session) sessions.set(name, (session = { switches: [], log: [] }));
  // Keeps the log short in a service that runs for weeks
  if (session.log.length > 5000) session.log.splice(0, 4000);
  return session;
}

export const switchFor = (session: Session, path: string): Switch | undefined =>
  session.switches.find((entry) => path.includes(entry.path));
