import Share from 'react-native-share';
import type { ShareFile } from './shareFile.types';

export const shareFile: ShareFile = async request => {
  const { message, dismissedAction } = await Share.open({ ...request, failOnCancel: false });
  return { message, dismissedAction };
};
