import { useQuery } from '@tanstack/react-query';
import { invoke } from '../../../backend/invoke';
import { Env } from '../../../config/env';

export interface TarnikPage {
  /** Where the programme shows itself to this user. Without one, nothing is there yet. */
  url?: string;
  /** What is to run in that page. */
  script?: string;
}

export const getTarnikEligibility = () => invoke<TarnikPage>('GET', 'tarnik');

export const tarnikQueryKeys = { tarnikEligibility: ['tarnikEligibility'] };

/** The script may sign the user in, so no page may get it over a line that others can read. */
const isSafe = (url: string) => /^https:\/\/[^/\\]/i.test(url) || url.startsWith(`${Env.API_URL}/`);

async function fetchTarnikPage(): Promise<TarnikPage> {
  const page = await getTarnikEligibility();
  if (page.url && !isSafe(page.url)) throw new Error('The programme has no safe address');
  return page;
}

/** Nothing is kept once no screen shows it, and what fails is said at once. */
export const useGetTarnikEligibilityQuery = (options?: { enabled: boolean }) =>
  useQuery({
    queryKey: tarnikQueryKeys.tarnikEligibility,
    queryFn: fetchTarnikPage,
    gcTime: 0,
    retry: false,
    networkMode: 'always',
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
    ...options,
  });
