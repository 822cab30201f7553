/** What the backend learns of an e-mail after it was sent; the next sync brings it to the devices. */
export default function messageStatus(Parse, context) {
  const { asServer } = context;

  context.markOpened = async (account, remoteId) => {
    const message = await new Parse.Query('Msg')
      .equalTo('remoteId', remoteId)
      .equalTo('account', account)
      .first(asServer);
    const eventType = message?.get('status')?.eventType;
    // Often before the device has told that the message was sent, or though it never heard that.
    if (!['sending', 'failed_to_send', 'sent', 'delivered'].includes(eventType)) return;
    const now = Date.now();
    await message.save({ updated: now, status: { eventType: 'opened', eventTime: now } }, asServer);
  };
}
