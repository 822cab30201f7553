import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { usePageLife } from '../../../components/usePageLife';
import { Env } from '../../../config/env';
import { onlyOnPage } from './onlyOnPage';
import type { TarnikWebViewProps } from './TarnikWebView.types';
import { useTellWhenClosed } from './useTellWhenClosed';

/** The programme's page, with the script that the backend gave for it. */
export function TarnikWebView({ url, script }: TarnikWebViewProps) {
  useTellWhenClosed();
  const { key, ends } = usePageLife();
  return (
    <WebView<object>
      key={key}
      {...ends}
      testID="tarnikWebView"
      source={{ uri: url }}
      injectedJavaScript={onlyOnPage(url, script)}
      // Without a listener the page has no way to send, and some pages then stop with an error.
      onMessage={() => undefined}
      scalesPageToFit
      bounces={false}
      overScrollMode="always"
      allowFileAccess={false}
      webviewDebuggingEnabled={Env.IS_STAGING}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
