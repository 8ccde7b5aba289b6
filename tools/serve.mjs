// npm run serve: the built app and the demo data service on one port
import { existsSync } from 'node:fs';
import path from 'node:path';
import { installMissing, root, run } from './lib.mjs';

installMissing();
if (!existsSync(path.join(root, 'www/index.html'))) run('node', ['tools/build.mjs']);
run('tsx', ['demo-service/main.ts'], { PORT: process.env.PORT ?? '4300', APP: 'www' });
