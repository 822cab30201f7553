const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="150" viewBox="0 0 200 150"><rect width="200" height="150" rx="12" fill="#e5e7eb"/><path d="M58 104V66l42-28 42 28v38h-28V80H86v24z" fill="#9ca3af"/></svg>`;

/** Stands for the logo of a business that has none, where no image service hands one out. */
export const defaultLogoPicture = `data:image/svg+xml,${encodeURIComponent(drawing)}`;
