import type { ReactNode } from 'react';
import { Styled, themed } from '../styles/Styled';

// A section that differs by width is drawn once for each band; the page's styles show the one that fits.
type Band = { children: ReactNode };

const useLarge = themed(({ media }) => [
  ['', 'display:block;'],
  [media.small, 'display:none;'],
  [media.medium, 'display:none;'],
]);
/** Printed pages show this one too. */
export const ShowOnLarge = ({ children }: Band) => (
  <Styled as="div" own={useLarge()}>
    {children}
  </Styled>
);

const useMedium = themed(({ media }) => [
  ['', 'display:none;'],
  [media.medium, 'display:block;'],
]);
export const ShowOnMedium = ({ children }: Band) => (
  <Styled as="div" own={useMedium()}>
    {children}
  </Styled>
);

const useSmall = themed(({ media }) => [
  ['', 'display:none;'],
  [media.small, 'display:block;'],
]);
export const ShowOnSmall = ({ children }: Band) => (
  <Styled as="div" own={useSmall()}>
    {children}
  </Styled>
);
