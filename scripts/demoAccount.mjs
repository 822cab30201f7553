// Fills the local backend with a demonstration account and prints its login.
import { connect } from '../local-backend/testClient.mjs';
import { generateData } from './lib/generateData.ts';
import { fillAccount } from './lib/fillAccount.ts';

const [url] = process.argv.slice(2);
const login = { username: 'demo@example.com', password: 'demo123' };

const backend = connect(url);
const { succeeded } = await backend.call('POST', '/api/v3/app/login', login);
if (!succeeded) {
  const { sessionToken } = await backend.newUser(login.username, login.password);
  const size = { clients: 300, items: 40, documents: 400 };
  await fillAccount(url, sessionToken, generateData({ ...size, now: new Date() }));
}
console.log(`\n  Demonstration account: ${login.username}, password "${login.password}"\n`);
