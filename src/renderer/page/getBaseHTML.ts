import { base64Fonts } from '../fonts/base64Fonts';

/**
 * A page from its first line to the end of its head, with the fonts in it. A scale in percent draws the page
 * 900 wide and shrinks it, for thumbnails.
 */
export function getBaseHTML(scale = 0): string {
  const viewport = scale
    ? '<meta name="viewport" content="width=900, initial-scale=1" />'
    : '<meta name="viewport" />';
  const body = scale
    ? `body {
          transform-origin: top left;
          transform: scale(${scale}%);
          min-height: ${Math.round(10000 / scale)}vh;
        }`
    : `body {
        width: 100.1%;
      }`;
  return `<!DOCTYPE html>
<html lang="en-US">
  <head>
    <meta charset="utf-8" />
    ${viewport}
    <style>
    ${body}
    ${base64Fonts}
    </style>
  </head>`;
}
