import { Linking, StyleSheet, View } from 'react-native';
import { WebView } from 'react-native-webview';
import { usePageLife } from '../../components/usePageLife';
import { Env } from '../../config/env';
import type { ReportPageProps } from './ReportPage.types';

export function ReportPage({
  uri,
  title,
  onLoadStart,
  onLoadEnd,
  onHttpError,
  onError,
}: ReportPageProps) {
  const { key, ends } = usePageLife();
  return (
    <WebView<object>
      key={key}
      {...ends}
      source={{ uri }}
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      onShouldStartLoadWithRequest={({ url }) => {
        // What lies elsewhere is no part of the app, and mustn't look like one.
        if (url.startsWith(`${Env.API_URL}/`)) return true;
        if (/^https?:/i.test(url)) void Linking.openURL(url);
        return /^about:/i.test(url);
      }}
      startInLoadingState
      // The screen shows both on its own; what the web view shows of an error may hold the address.
      renderLoading={() => <View />}
      renderError={() => <View />}
      onLoadStart={onLoadStart}
      onLoadEnd={onLoadEnd}
      onHttpError={({ nativeEvent }) => onHttpError(nativeEvent.statusCode)}
      onError={({ nativeEvent }) => onError(nativeEvent.code)}
      accessibilityLabel={title}
      testID="reportsWebView"
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
