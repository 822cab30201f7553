import Share from 'react-native-share';

/** Opens the share sheet with a web address. */
export async function shareLink(url: string): Promise<void> {
  await Share.open({ url, type: 'text/plain', failOnCancel: false });
}
