export const root: string;
export function freePort(port: number): Promise<number>;
