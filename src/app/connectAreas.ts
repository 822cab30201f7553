import { reaction } from 'mobx';
import { event } from '../backend/event';
import { connectSync, syncStore } from '../backend/sync/syncStore';
import { showAlert } from '../components/alerts';
import { handleNewMsg, handleSignedEstimate } from '../delivery/notifications';
import { safelyUpdateIntercomUser } from '../diagnostics/chatSession';
import { saveDump } from '../backend/dumps';
import { logError, saveDumpSeam } from '../diagnostics/logError';
import { postEventSeam, trackEvent } from '../diagnostics/trackEvent';
import { provideLocaleServices } from '../i18n/localeServices';
import { localeStore } from '../i18n/localeStore';
import { getSetting, setSettings } from '../models/settings';
import { connectNavigation } from '../navigation/connectNavigation';
import { connectPayments } from '../payments/accounts/connectPayments';
import { showAlertSeam } from '../seams/alerts';
import { loaderTextSeam, networkBlockingSeam } from '../seams/overlay';
import { adoptSessionTokenSeam, sessionStateSeam } from '../seams/session';
import { cancelNotificationsSeam, showAppRatingSeam } from '../seams/sessionEnd';
import { newMsgSeam, signedEstimateSeam } from '../backend/sync/syncedRecords';
import { notifications } from '../platform/notifications';
import { app, cutOffEmailsSeam } from '../stores/appStore';
import { returnToTyping } from './returnToTyping';
import { tellOfCutOffEmails } from './tellOfCutOffEmails';
import { authStore } from '../stores/authStore';
import { dialogsStore } from '../stores/dialogsStore';
import { networkingStore } from '../stores/networkingStore';

/** Binds what lower areas ask of higher ones. */
export function connectAreas(): void {
  connectNavigation();
  connectSync();
  connectPayments();
  returnToTyping();
  showAlertSeam.bind(showAlert);
  postEventSeam.bind(event);
  saveDumpSeam.bind(saveDump);
  loaderTextSeam.bind(text => app.setLoaderText(text));
  networkBlockingSeam.bind(isBlocking => networkingStore.setNetworkBlocking(isBlocking));
  sessionStateSeam.bind(() => authStore);
  adoptSessionTokenSeam.bind(token => authStore.setSessionToken(token));
  showAppRatingSeam.bind(isShown => dialogsStore.setShouldShowAppRating(isShown));
  newMsgSeam.bind(handleNewMsg);
  signedEstimateSeam.bind(handleSignedEstimate);
  cutOffEmailsSeam.bind(tellOfCutOffEmails);
  cancelNotificationsSeam.bind(notifications.cancelAll);
  provideLocaleServices({
    getSetting,
    setSettings,
    trackEvent,
    updateChatUser: safelyUpdateIntercomUser,
    logError,
  });
  reaction(() => syncStore.lastSyncTimestamp, localeStore.followCurrency);
}
