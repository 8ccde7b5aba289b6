/** The full path of the first of these programs that the system has */
export function findProgram(...names: string[]): string | undefined;
