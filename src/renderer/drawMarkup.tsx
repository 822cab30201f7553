import type { ReactElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server.browser';
import { StyleSheetProvider } from './drawing';
import { StyleSheet } from './styles/styleSheet';

/** Draws an element of this package to HTML, with the styles it asked for ahead of it. */
export function drawMarkup(element: ReactElement): string {
  const sheet = new StyleSheet();
  const markup = renderToStaticMarkup(
    <StyleSheetProvider value={sheet}>{element}</StyleSheetProvider>,
  );
  const styles = String(sheet);
  return styles ? `<style>${styles}</style>${markup}` : markup;
}
