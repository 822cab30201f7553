/** Lists and forms keep to the width that one reads easily, in the middle of a tablet's screen. */
export const readableColumn = { width: '100%', maxWidth: 720, alignSelf: 'center' } as const;
