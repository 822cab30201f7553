import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { LoadingIndicator } from '../../../components/icons';
import { usePageLife } from '../../../components/usePageLife';
import { Env } from '../../../config/env';
import type { StripePageProps } from './StripePage.types';

// The local backend speaks no https; pages inside frames have addresses that begin with "about:".
const own = Env.STRIPE_URL.split('/').slice(0, 3).join('/');
const mayOpen = (address: string) =>
  address.startsWith('https://') || address.startsWith(`${own}/`) || address.startsWith('about:');

/** A page of the payment service about the user's Stripe account. */
export function StripePage({ address, title, onError }: StripePageProps) {
  const { key, ends } = usePageLife();
  return (
    <WebView<object>
      key={key}
      {...ends}
      source={{ uri: address }}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => mayOpen(url)}
      pullToRefreshEnabled
      cacheEnabled
      cacheMode="LOAD_DEFAULT"
      domStorageEnabled
      startInLoadingState
      renderLoading={() => <LoadingIndicator />}
      onError={onError}
      accessibilityLabel={title}
      testID="stripePage"
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
