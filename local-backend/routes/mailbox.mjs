import { escaped, page, sendPage } from '../lib/html.mjs';

/** The e-mails that a real backend would have sent, to be read in the browser at /mailbox. */
export default function mailboxRoutes({ app, context }) {
  /** What was attached, by the mail's id: the document as it was when it was sent. */
  const attached = new Map();
  context.onReset(() => attached.clear());

  context.deliver = ({ sent, account, ...mail }) => {
    const id = context.newId();
    context.mailbox.push({ id, sentAt: new Date().toISOString(), ...mail });
    attached.set(id, { sent, account });
  };

  app.get('/mailbox', (_req, res) => {
    const rows = context.mailbox
      .toReversed()
      .map(
        ({ id, to, subject, text, sentAt = '' }) =>
          `<tr><td>${escaped(to)}<td>${
            id ? `<a href="/mailbox/${escaped(id)}">${escaped(subject)}</a>` : escaped(subject)
          }<br><small>${escaped(text.slice(0, 100))}</small><td>${escaped(sentAt.slice(11, 19))}`,
      );
    const list = `<table><tr><th>To<th>E-mail<th>Time (UTC)${rows.join('')}</table>`;
    sendPage(res, page('Mail box', rows.length > 0 ? list : '<p>Nothing was sent yet.</p>'));
  });

  const find = id => {
    const mail = context.mailbox.find(one => one.id === id);
    return mail && { ...mail, ...attached.get(id) };
  };

  app.get('/mailbox/:id', async (req, res) => {
    const mail = find(req.params.id);
    if (!mail) return sendPage(res, page('No such e-mail', ''), 404);
    await context.markOpened(mail.account, mail.msgRemoteId);
    return sendPage(
      res,
      page(
        mail.subject,
        `<p>To ${escaped(mail.to)}</p><p class="text">${escaped(mail.text)}</p>
        <p><a href="${escaped(mail.link)}">View online</a></p>
        <p><a href="/mailbox/${escaped(mail.id)}/document.pdf">${escaped(mail.sent.invoice.invoiceNo || 'document')}.pdf</a></p>
        <p><a href="/mailbox">All e-mails</a></p>`,
      ),
    );
  });

  app.get('/mailbox/:id/document.pdf', async (req, res) => {
    const mail = find(req.params.id);
    if (!mail) return sendPage(res, page('No such e-mail', ''), 404);
    return context.documents.sendPdf(res, mail.sent);
  });
}
