import { getUpdatePromptCooldown } from '../backend/endpoints';
import { AsyncStorageKeys } from '../config/keys';
import { appMessages } from '../i18n/messages/appMessages';
import { staticIntl } from '../i18n/staticIntl';
import { keyValueStore } from '../platform/keyValue';
import { openAppUpdate } from '../platform/openAppUpdate';
import { showAlert } from '../seams/alerts';

/** Milliseconds between two prompts, when the backend names no other time */
export const DEFAULT_COOLDOWN = 86_400_000;

const isOnCooldown = async () =>
  Date.now() < Number((await keyValueStore.getItem(AsyncStorageKeys.UPDATE_PROMPT_COOLDOWN)) ?? 0);

async function resetCooldown(): Promise<void> {
  const now = Date.now();
  const cooldown = await getUpdatePromptCooldown().catch(() => DEFAULT_COOLDOWN);
  await keyValueStore.setItem(AsyncStorageKeys.UPDATE_PROMPT_COOLDOWN, String(now + cooldown));
}

/** Offers it to users of an old version, not more often than the backend wants. */
export async function maybeShowUpdatePrompt({ outdated }: { outdated: boolean }): Promise<void> {
  if (!outdated || (await isOnCooldown())) return;
  showUpdatePrompt();
  await resetCooldown();
}

/** Offers the newest version of the app. */
export const showUpdatePrompt = (): void =>
  showAlert({
    title: staticIntl.formatMessage(appMessages.updatePromptTitle),
    message: staticIntl.formatMessage(appMessages.updatePromptMessage),
    buttons: [
      { text: staticIntl.formatMessage(appMessages.cancel), style: 'cancel' },
      {
        text: staticIntl.formatMessage(appMessages.install),
        isPreferred: true,
        onPress: openAppUpdate,
      },
    ],
  });
