// npm test: everything that must hold, in a fresh clone too
import { installBrowser } from './browser.mjs';
import { installMissing, run } from './lib.mjs';

installMissing();
run('eslint', ['.', '--max-warnings=0']);
run('prettier', ['--check', '.', '--log-level=warn']);
run('tsc', ['-p', 'tsconfig.node.json', '--noEmit']);
run('ng', ['test', '--watch=false']);
run('tsx', ['--test', 'tools/check-company.test.mjs']);
run('node', ['tools/build.mjs'], { COMPANY: 'showcase' });
run('node', ['--test', 'tools/phone-project.test.mjs']);
installBrowser();
run('playwright', ['test']);
