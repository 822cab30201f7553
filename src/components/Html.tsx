import { useImperativeHandle, useRef } from 'react';
import { Linking, StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import type { HtmlProps } from './Html.types';
import { usePageLife } from './usePageLife';

/** Shows a page given as text, with scripts off. */
export function Html({
  html,
  isNested,
  hasLinks,
  onLoadStart,
  onLoadEnd,
  onError,
  accessibilityLabel,
  testID,
  style,
  ref,
}: HtmlProps) {
  const view = useRef<WebView<object>>(null);
  const { key, ends } = usePageLife();
  useImperativeHandle(ref, () => ({
    scrollToTop: () => view.current?.injectJavaScript('window.scrollTo(0,0);true;'),
  }));
  return (
    <WebView<object>
      key={key}
      {...ends}
      ref={view}
      source={{ html }}
      originWhitelist={['*']}
      javaScriptEnabled={false}
      bounces={false}
      overScrollMode="never"
      nestedScrollEnabled={isNested}
      scalesPageToFit
      setSupportMultipleWindows={false}
      onShouldStartLoadWithRequest={({ url }) => {
        // The page itself loads as "about:blank"; a link may name a file or a script.
        if (hasLinks && /^http/i.test(url)) void Linking.openURL(url);
        return /^about:/i.test(url);
      }}
      onLoadStart={onLoadStart}
      onLoadEnd={onLoadEnd}
      onError={({ nativeEvent }) => onError?.(new Error(nativeEvent.description))}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={[styles.page, style]}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
