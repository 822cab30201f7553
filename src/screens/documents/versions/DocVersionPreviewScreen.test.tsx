import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { render, screen } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import * as versions from '../../../backend/versionHistory';
import { staticIntl } from '../../../i18n/staticIntl';
import type { ScreenProps } from '../../../navigation/routes';
import { crashReports } from '../../../platform/crashReports';
import { DocVersionPreviewScreen } from './DocVersionPreviewScreen';

type Props = ScreenProps<'DocVersionPreviewScreen'>;

it('tells of a version that the service does not give, without reporting a crash', async () => {
  const recordError = vi.spyOn(crashReports.current, 'recordError');
  const failure = new Error('Unable to connect to version history api');
  vi.spyOn(versions, 'getDocVersion').mockRejectedValue(failure);
  const params = { versionId: 'version', invoiceRemoteId: 'invoice', createdAt: 'Version' };
  render(
    <QueryClientProvider client={new QueryClient()}>
      <RawIntlProvider value={staticIntl}>
        <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
          <DocVersionPreviewScreen {...({ route: { params } } as Props)} />
        </SafeAreaInsetsContext>
      </RawIntlProvider>
    </QueryClientProvider>,
  );
  await screen.findByText('Error loading invoice preview');
  expect(recordError).not.toHaveBeenCalled();
});
