/** Plays the service that reads receipts: it finds the same shop on each, and a total of the picture's own. */
export default function receiptRoutes({ api, context }) {
  const { requireSession } = context;
  let documentId = 0;

  api.post('/receipt-ocr', requireSession, async (req, res) => {
    const find = (className, remoteId) =>
      new context.Parse.Query(className)
        .equalTo('remoteId', String(remoteId))
        .notEqualTo('deleted', true)
        .first(req.asUser);
    const { remoteId, photoRemoteId } = req.body ?? {};
    const [expense, photo] = await Promise.all([
      find('Expense', remoteId),
      find('Photo', photoRemoteId),
    ]);
    if (!expense || !photo?.get('url')) return res.status(404).json({ error: 'No such receipt' });

    const cents = 100 + (Number.parseInt(String(photo.get('md5')).slice(0, 3), 16) || 0);
    const now = new Date();
    documentId += 1;
    await expense.save(
      {
        merchantName: 'Corner Store',
        category: 'Supplies',
        totalAmount: cents / 100,
        purchaseDate: now.toISOString().slice(0, 10),
        updated: now.getTime(),
        ocr: { documentId, status: 'processed', statusUpdatedAt: now },
      },
      req.asUser,
    );
    return res.json({ succeeded: true });
  });
}
