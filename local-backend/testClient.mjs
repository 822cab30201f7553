/** What tests ask of a backend that runs already. */
export function connect(url, stop = async () => {}) {
  async function call(method, address, body, sessionToken) {
    const reply = await fetch(url + address, {
      method,
      headers: {
        'content-type': 'application/json',
        ...(sessionToken ? { 'x-fm-session': sessionToken } : {}),
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    if (!reply.ok) throw new Error(`${method} ${address}: ${reply.status} ${await reply.text()}`);
    return reply.status === 204 ? undefined : reply.json();
  }
  const post = (address, body = {}, sessionToken) => call('POST', address, body, sessionToken);

  const newGuest = async () => (await post('/api/v3/app/createGuestAccount')).sessionToken;

  return {
    url,
    stop,
    call,
    reset: () => post('/_test/reset'),
    /** Delays or fails coming requests; the fields are told in lib/testSwitches.mjs. */
    addRule: rule => post('/_test/rules', rule),
    setFlags: (flags, identity) => post('/_test/flags', { flags, identity }),
    setAnswers: answers => post('/_test/answers', answers),
    /** Puts the payment provider "paypal" or "stripe" of a session's account into a state. */
    setProvider: (provider, state, sessionToken) =>
      post('/_test/provider', { provider, state }, sessionToken),
    events: () => call('GET', '/_test/events'),
    mailbox: () => call('GET', '/_test/mailbox'),
    newGuest,
    newUser: async (email = `${crypto.randomUUID()}@example.com`, password = 'correct horse') => {
      const signup = await post(
        '/api/v3/app/signup',
        { email, password, countryCode: 'US' },
        await newGuest(),
      );
      const { sessionToken } = signup.session;
      await post('/_test/onboarded', {}, sessionToken);
      return { email, password, sessionToken };
    },
  };
}
