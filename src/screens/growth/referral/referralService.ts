import { invoke } from '../../../backend/invoke';
import { Env } from '../../../config/env';
import { logError } from '../../../diagnostics/logError';

export interface Referral {
  friendName: string;
  createdOn?: string | number | null;
  rewardAmount?: number | null;
}

export interface ReferralHistoryRecord {
  totalAmount: number;
  referralsThisWeek: number;
  maxWeeklyReferrals: number;
  results: Referral[];
}

export const fetchReferralEligibility = () =>
  invoke<{ eligible: boolean }>('GET', 'friendbuy/eligibility');

export async function fetchReferralLink(): Promise<string> {
  const campaignId = Env.FRIENDBUY_CAMPAIGN_ID;
  if (!campaignId) {
    const error = new Error('FRIENDBUY_CAMPAIGN_ID is not set');
    void logError(error, 'unhandled-rejection');
    throw error;
  }
  return invoke<string>('POST', 'friendbuy/personal-referral-link', { campaignId });
}

export const fetchReferralHistory = () =>
  invoke<ReferralHistoryRecord>('GET', 'friendbuy/advocate-reward-history');

// What is known of this account, for as long as the app runs.
let heldHistory: ReferralHistoryRecord | undefined;
let heldLink = '';
/** Goes up when the account leaves, so that a late answer never reaches the next one. */
let accountCount = 0;

async function ask<Answer>(
  fetchAnswer: () => Promise<Answer>,
  isAnswer: (answer: Answer) => boolean,
): Promise<Answer> {
  const asked = accountCount;
  const answer = await fetchAnswer();
  if (asked !== accountCount) throw new Error('The account has changed meanwhile');
  // A network that wants a login answers everything with its own page.
  if (!isAnswer(answer)) throw new Error('The referral service gave no usable answer');
  return answer;
}

export const getHeldReferralLink = (): string => heldLink;

export async function getReferralLink(): Promise<string> {
  heldLink = await ask(fetchReferralLink, link => typeof link === 'string');
  return heldLink;
}

export async function getReferralHistoryWithCache(): Promise<ReferralHistoryRecord> {
  heldHistory ??= await ask(fetchReferralHistory, ({ results }) => Array.isArray(results));
  return heldHistory;
}

export function refetchReferralHistoryWithCache(): Promise<ReferralHistoryRecord> {
  heldHistory = undefined;
  return getReferralHistoryWithCache();
}

export function removeCachedReferralHistory(): void {
  accountCount++;
  heldHistory = undefined;
}

export function clearInMemoryReferralLink(): void {
  accountCount++;
  heldLink = '';
}
