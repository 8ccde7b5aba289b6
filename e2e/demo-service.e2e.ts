import { randomUUID } from 'node:crypto';
import { expect, test } from './app';

const app = 'https://localhost';

test('an app with another origin may read the data, but neither mails nor switches', async ({ request }) => {
  const ask = (path: string, method: string, origin: string) =>
    request.fetch(`/service/${path}`, { method, headers: { origin } });
  for (const origin of [app, 'capacitor://localhost', 'http://localhost:8100']) {
    const asked = await ask('api/v1/nsregistration', 'OPTIONS', origin);
    expect(asked.ok()).toBe(true);
    const headers = asked.headers();
    expect(headers['access-control-allow-origin']).toBe(origin);
    expect(headers['access-control-allow-methods']).toBe('GET, POST, PUT');
    expect(headers['access-control-allow-headers']).toBe('Authorization, Content-Type');
    const prices = await ask('api/v1/ticker/ae-noorvane/', 'GET', origin);
    expect(prices.headers()['access-control-allow-origin']).toBe(origin);
    for (const path of ['demo/mails', 'demo/log', '%64emo/switches'])
      expect((await ask(path, 'POST', origin)).status(), path).toBe(403);
  }
  const stranger = await ask('api/v1/ticker/ae-noorvane/', 'GET', 'https://localhost.example');
  expect(stranger.headers()['access-control-allow-origin']).toBeUndefined();
  expect((await request.get('/service/demo/mails')).ok()).toBe(true);
});

test('invalid requests get status 400, unlike failures of the service', async ({ request }) => {
  for (const data of ['{"CompanyCode":', 'null'])
    expect((await request.post('/service/api/v1/nsmessage', { data })).status()).toBe(400);
  expect((await request.get('/service/%zz')).status()).toBe(400);
});

test('only wrong passwords in a row block an account', async ({ request }) => {
  const email = `${randomUUID()}@mail.example`;
  const captcha = await request.get('/service/api/v1/account/captcha/en-gb');
  const { token } = (await captcha.json()) as { token: string };
  const data = { email, password: 'Right1!', firstName: 'Ada', lastName: 'Lind', captchaToken: token };
  await request.post('/service/api/v1/account/register', { data });

  const signIn = async (password: string) =>
    (await request.post('/service/token', { form: { username: email, password } })).text();
  for (let round = 0; round < 2; round++) {
    for (let count = 0; count < 4; count++) expect(await signIn('wrong')).toContain('invalid_grant');
    expect(await signIn('Right1!')).toContain('access_token');
  }
});
