const entities = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/** A text as it has to stand in a page, inside attributes too. */
export const escaped = text => String(text ?? '').replace(/[&<>"']/g, char => entities[char]);

export const page = (title, body) => `<!doctype html><html lang="en"><meta charset="utf-8">
<title>${escaped(title)}</title><meta name="viewport" content="width=device-width">
<style>body{font:16px/1.5 sans-serif;margin:24px auto;max-width:720px;padding:0 16px;color:#222}
table{border-collapse:collapse;width:100%}td,th{text-align:left;padding:8px;border-bottom:1px solid #ddd}
a{color:#0a58ca}.text{white-space:pre-wrap;overflow-wrap:anywhere}</style>
<body><h1>${escaped(title)}</h1>${body}</body></html>`;

/** Pages made of what users wrote run nothing, whatever they hold. */
export const sendPage = (res, html, status = 200) =>
  res
    .status(status)
    .set('content-security-policy', "script-src 'none'; object-src 'none'; base-uri 'none'")
    .type('html')
    .send(html);
