// What the project's scripts share. Plain Node: in a fresh clone nothing is installed yet.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import path from 'node:path';

export const root = path.resolve(import.meta.dirname, '..');
const modified = (file) => (existsSync(file) ? statSync(file).mtimeMs : 0);

/** Installs the packages when the lock file is newer than what is there */
export function installMissing() {
  if (
    modified(path.join(root, 'node_modules/.package-lock.json')) >=
    modified(path.join(root, 'package-lock.json'))
  )
    return;
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
}

/** Runs a program of the project and ends the script when it fails */
export function run(program, args, env = {}) {
  const { status } = spawnSync(program, args, options(env));
  if (status !== 0) {
    console.error(`\nFailed: ${program} ${args.join(' ')}`);
    process.exit(status ?? 1);
  }
}

/** Starts a program that goes on in the background */
export const start = (program, args, env = {}) => spawn(program, args, options(env));

const options = (env) => ({
  cwd: root,
  stdio: 'inherit',
  shell: process.platform === 'win32',
  env: {
    ...process.env,
    PATH: [path.join(root, 'node_modules/.bin'), process.env.PATH].join(path.delimiter),
    NG_CLI_ANALYTICS: 'false',
    ...env,
  },
});

/** The full path of the first of these programs that the system has */
export function findProgram(...names) {
  for (const name of names) {
    const { status, stdout } = spawnSync(process.platform === 'win32' ? 'where' : 'which', [name], {
      encoding: 'utf8',
    });
    if (status === 0) return stdout.split('\n')[0].trim();
  }
  return undefined;
}
