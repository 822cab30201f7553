import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { HtmlProps } from './Html.types';

/** How wide phones lay out a page that names no width, and a page that shrinks itself. */
const defaultLayoutWidth = 980;
const scaledLayoutWidth = 900;

/**
 * Safari tells the app of no clicks in a frame without scripts, so the links themselves have to leave it. The page's
 * texts are escaped: what looks like a link is one. Where the frame may open no windows, they do nothing.
 */
const withLinksInNewWindows = (html: string) =>
  html.replaceAll('<a ', '<a target="_blank" rel="noopener" ');

/**
 * Shows a page given as text in a frame that runs no scripts. Frames ignore the page's viewport
 * tag, so the wide layout and its shrinking are done here as a phone would.
 */
export function Html({
  html,
  isScaledByPage,
  hasLinks,
  onLoadStart,
  onLoadEnd,
  accessibilityLabel,
  testID,
  style,
  ref,
}: HtmlProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [size, setSize] = useState({ width: 0, height: 0 });
  useImperativeHandle(ref, () => ({
    scrollToTop: () => frame.current?.contentWindow?.scrollTo(0, 0),
  }));

  // Loading begins with a new text, however often the frame is drawn.
  const latestOnLoadStart = useRef(onLoadStart);
  latestOnLoadStart.current = onLoadStart;
  useEffect(() => {
    if (html) latestOnLoadStart.current?.();
  }, [html]);

  const layoutWidth = isScaledByPage ? scaledLayoutWidth : Math.max(defaultLayoutWidth, size.width);
  const scale = isScaledByPage ? 1 : size.width / layoutWidth;

  return (
    <View
      testID={testID}
      onLayout={({ nativeEvent: { layout } }) =>
        setSize({ width: layout.width, height: layout.height })
      }
      style={[styles.page, style]}
    >
      {size.width > 0 ? (
        <iframe
          // A frame that changes its page adds to the browser's history, and Back would only turn the page back.
          key={html}
          ref={frame}
          title={accessibilityLabel ?? ''}
          srcDoc={withLinksInNewWindows(html)}
          // Same origin only lets the app scroll the page; scripts stay off.
          sandbox={hasLinks ? 'allow-same-origin allow-popups allow-popups-to-escape-sandbox' : ''}
          onLoad={onLoadEnd}
          style={{
            border: 0,
            flexShrink: 0,
            width: layoutWidth,
            height: size.height / scale,
            transform: `scale(${scale})`,
            transformOrigin: 'top left',
          }}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, overflow: 'hidden' } });
