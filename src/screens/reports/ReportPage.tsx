import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView } from 'react-native-webview';
import type { ReportPageProps } from './ReportPage.types';

export function ReportPage({
  uri,
  title,
  onLoadStart,
  onLoadEnd,
  onHttpError,
  onError,
  ref,
}: ReportPageProps) {
  const view = useRef<WebView<object>>(null);
  useImperativeHandle(ref, () => ({ reload: () => view.current?.reload() }));
  return (
    <WebView<object>
      ref={view}
      source={{ uri }}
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
