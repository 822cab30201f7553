import { escaped, page } from './html.mjs';
import { isEligible, providerStates, takesPayments } from './providerStates.mjs';

const names = { paypal: 'PayPal', stripe: 'Stripe' };

const style = `<style>
  section { border: 1px solid #ddd; border-radius: 8px; margin: 16px 0; padding: 16px }
  h2 { font-size: 18px; margin: 0 }
  button { background: #1f4e79; border: 0; border-radius: 6px; color: #fff; cursor: pointer; font: inherit;
    margin: 4px 8px 4px 0; min-height: 44px; padding: 8px 16px }
  button.plain { background: #e6ecf2; color: #222 }</style>`;

const button = (state, text, kind = '') =>
  `<button class="${kind}" name="state" value="${escaped(state)}">${escaped(text)}</button>`;

/** What a real provider asks in many forms, here in one step; below it every state there is. */
function providerSection({ provider, account, base, hidden }) {
  const name = names[provider];
  const status = account[provider];
  const ready = takesPayments[provider](status);
  const answer = ready
    ? `${name} takes payments.`
    : isEligible[provider](status)
      ? `${name} takes no payments yet.`
      : `${name} is not offered to this account.`;
  const states = Object.keys(providerStates[provider]);
  return `<section><h2>${name}</h2><p role="status">${answer}</p>
    <form method="post" action="${base}/state">${hidden}
      <input type="hidden" name="provider" value="${provider}">
      ${ready ? '' : button('accepting', `Connect ${name}`) + button('pending', 'Finish later', 'plain')}
      <details><summary>Any other state</summary>
        ${states.map(state => button(state, state, 'plain')).join('')}</details>
    </form></section>`;
}

/** An owner's way through a provider's own site. */
export function onboardingPage({ base, providers, account, token, backTo }) {
  const hidden = `<input type="hidden" name="token" value="${escaped(token)}">
    <input type="hidden" name="backTo" value="${escaped(backTo)}">`;
  const sections = providers.map(provider => providerSection({ provider, account, base, hidden }));
  // Browsers don't know the app's own addresses; there the page stands in a window of its own.
  const back = backTo
    ? `<p><a href="${escaped(backTo)}">Back to the app on this phone</a></p>`
    : '';
  return page(
    'Take payments online (local)',
    `${style}${sections.join('')}<button onclick="window.close()">Back to Fennimar</button>${back}`,
  );
}

export const listPage = (title, rows) =>
  page(
    title,
    rows.length > 0
      ? `<table>${rows.map(row => `<tr>${row.map(cell => `<td>${escaped(cell)}</td>`).join('')}</tr>`).join('')}</table>`
      : '<p>Nothing here yet.</p>',
  );
