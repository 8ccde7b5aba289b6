// Helpers of the project's scripts. Plain Node only, since a fresh clone has no packages yet.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { connect } from 'node:net';
import path from 'node:path';

export const root = path.resolve(import.meta.dirname, '..');
const modified = (file) => (existsSync(file) ? statSync(file).mtimeMs : 0);

/** Installs the packages when the lock file is newer than node_modules */
export function installMissing() {
  if (
    modified(path.join(root, 'node_modules/.package-lock.json')) >=
    modified(path.join(root, 'package-lock.json'))
  )
    return;
  console.log('Installing packages, which takes about a minute.');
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

/** Checks a company's files, and ends the script if they have mistakes. `UNCHECKED` goes on if an app can be built. */
export function checkCompany(company) {
  const { status } = spawnSync('tsx', ['tools/check-company.mjs', company], options({}));
  const canBuild = status === 1;
  if (status === 0 || (canBuild && process.env.UNCHECKED)) return;
  if (canBuild) console.error('\nTo go on nevertheless, set UNCHECKED=1.');
  process.exit(1);
}

/** The content of a JSON file. Like the app, it accepts the byte order mark that some editors write. */
export const readJson = (file) => JSON.parse(readFileSync(file, 'utf8').replace(/^\uFEFF/, ''));

/** Address of the data service that the app in www/ was built for */
export function builtServiceAddress() {
  const built = (file) => readJson(path.join(root, 'www/assets', file));
  const { serviceBaseUrl: own } = built('company/settings.json');
  return own || built('data/default-settings.json').common.serviceBaseUrl;
}

/** The first free port, from `port` upwards */
export async function freePort(port) {
  const isTaken = await new Promise((resolve) => {
    const socket = connect(port, 'localhost', () => {
      socket.destroy();
      resolve(true);
    });
    socket.on('error', () => resolve(false));
  });
  return isTaken ? freePort(port + 1) : port;
}

/** The full path of the first of these programs that is installed, undefined without one */
export function findProgram(...names) {
  for (const name of names) {
    const { status, stdout } = spawnSync(process.platform === 'win32' ? 'where' : 'which', [name], {
      encoding: 'utf8',
    });
    if (status === 0) return stdout.split('\n')[0].trim();
  }
  return undefined;
}
