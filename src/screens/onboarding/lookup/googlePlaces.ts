import { Env } from '../../../config/env';
import { logError } from '../../../diagnostics/logError';
import { localeStore } from '../../../i18n/localeStore';

export interface AddressPrediction {
  /** The whole address. */
  description: string;
  structured_formatting?: { main_text?: string; secondary_text?: string };
}

interface PlacesReply {
  predictions?: AddressPrediction[];
}

const MIN_LENGTH = 4;
export const MAX_SUGGESTIONS = 3;

/** Nothing when the service can't be reached. */
export async function getGooglePlacesAutocompleteResults(
  text: string,
): Promise<PlacesReply | undefined> {
  const query = Object.entries({
    input: text,
    types: 'geocode',
    key: Env.GOOGLE_CLOUD_API_KEY,
    language: localeStore.locale || 'en-US',
  }).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  try {
    const reply = await fetch(
      `${Env.GOOGLE_PLACES_URL}/maps/api/place/autocomplete/json?${query.join('&')}`,
    );
    return (await reply.json()) as PlacesReply;
  } catch (error) {
    // Some transports name the whole address, and with it the key and what was typed.
    const reason = String((error as Error)?.message ?? error).replace(/https?:\/\/\S*/gi, '…');
    void logError(new Error(`Failed to fetch google places - ${reason}`), 'network');
    return undefined;
  }
}

export async function findAddresses(text: string): Promise<AddressPrediction[] | undefined> {
  if (text.length < MIN_LENGTH || !Env.GOOGLE_PLACES_URL) return [];
  const reply = await getGooglePlacesAutocompleteResults(text);
  if (!reply) return undefined;
  const predictions = reply.predictions ?? [];
  const isFoundAlready = predictions.length === 1 && predictions[0]?.description === text;
  return isFoundAlready ? [] : predictions.slice(0, MAX_SUGGESTIONS);
}
