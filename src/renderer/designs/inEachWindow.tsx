import type { ComponentType } from 'react';
import { DrawingProvider, useIsInWindow, useStyleSheet } from '../drawing';
import type { Rules } from '../styles/styleSheet';

const forms: readonly { windowWidth?: number; rules: Rules }[] = [
  {
    windowWidth: 509,
    rules: [
      ['', 'display:none;'],
      ['@media screen and (max-width: 509px)', 'display:contents;'],
    ],
  },
  {
    windowWidth: 649,
    rules: [
      ['', 'display:none;'],
      ['@media screen and (min-width: 510px) and (max-width: 649px)', 'display:contents;'],
    ],
  },
  {
    rules: [
      ['', 'display:contents;'],
      ['@media screen and (max-width: 649px)', 'display:none;'],
    ],
  },
];

/**
 * Draws a design once for each kind of window, and the page's styles show the one that fits: a page without
 * scripts can't rearrange itself. The app's own pages are always laid out wide and need one form only.
 */
export const inEachWindow = (Design: ComponentType) =>
  function DesignInEachWindow() {
    const sheet = useStyleSheet();
    const isInWindow = useIsInWindow();
    if (!isInWindow) return <Design />;
    return forms.map(({ windowWidth, rules }) => (
      <div className={sheet.classFor(rules)} key={windowWidth ?? 'wide'}>
        <DrawingProvider windowWidth={windowWidth}>
          <Design />
        </DrawingProvider>
      </div>
    ));
  };
