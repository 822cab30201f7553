import { act, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { expect, it } from 'vitest';
import { IntlRoot } from './IntlRoot';
import { localeStore } from './localeStore';
import { taxMonths } from './messages/taxMonths';
import { staticIntl, updateStaticIntl } from './staticIntl';

let mounted = 0;

function Month() {
  useState(() => mounted++);
  return <p>{useIntl().formatMessage(taxMonths.may)}</p>;
}

it('shows every screen anew in the chosen language, but not for another currency', async () => {
  render(
    <IntlRoot>
      <Month />
    </IntlRoot>,
  );
  expect(screen.getByText('May')).toBeTruthy();
  const before = mounted;
  act(() => localeStore.setCurrency('EUR'));
  expect(mounted).toBe(before);
  await act(() => localeStore.setLocaleData('de-DE', 1, 'EUR', 'dd.MM.yyyy'));
  expect(screen.getByText('Mai')).toBeTruthy();
  expect(staticIntl.formatMessage(taxMonths.may)).toBe('Mai');
  const kept = staticIntl;
  updateStaticIntl('de-DE');
  expect(staticIntl).toBe(kept);
});
