/** What the backend learns of an e-mail after it was sent; the next sync brings it to the devices. */
export default function messageStatus(Parse, context) {
  const { asServer } = context;

  async function moveOn(account, remoteId, states, eventType) {
    const message = await new Parse.Query('Msg')
      .equalTo('remoteId', remoteId)
      .equalTo('account', account)
      .first(asServer);
    if (!states.includes(message?.get('status')?.eventType)) return;
    const now = Date.now();
    await message.save({ updated: now, status: { eventType, eventTime: now } }, asServer);
  }

  /** For devices that don't get the answer. */
  context.markSent = (account, remoteId) =>
    moveOn(account, remoteId, ['sending', 'failed_to_send'], 'sent');

  // Often before the device has told that the message was sent, or though it never heard that.
  context.markOpened = (account, remoteId) =>
    moveOn(account, remoteId, ['sending', 'failed_to_send', 'sent', 'delivered'], 'opened');
}
