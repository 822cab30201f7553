/*
 * Loads the referral history of an eligible user and draws it as rows: this week's count against
 * the limit, the total earned and the single referrals. The hook owns the request and the loading
 * flag, and the components only draw what it returns. An answer that shows the limit reached also
 * sets off the limit modal. For an ineligible user nothing is requested, and the rows show an
 * empty record.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Spinner } from '../../../components/banners';
import { Icon } from '../../../components/icons';
import { Row, Section, StrongRowText } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { formatCurrency, formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { settingsMessages } from '../../../i18n/messages';
import { maybeShowReferralLimitModal } from './referralProgramme';
import {
  getReferralHistoryWithCache,
  type Referral,
  type ReferralHistoryRecord,
} from './referralService';

/**
 * Stands in until an answer comes, and stays after a failed load or for an ineligible user, so the
 * rows need no null checks. It reads as 0/5 and therefore never counts as the limit reached.
 */
const nothingYet: ReferralHistoryRecord = {
  totalAmount: 0,
  referralsThisWeek: 0,
  maxWeeklyReferrals: 5,
  results: [],
};

/**
 * Reaching the limit is enough: 5 of 5 gives true, 4 of 5 false. The modal and the colour of the
 * count both go by this.
 */
const isLimitReached = ({ referralsThisWeek, maxWeeklyReferrals }: ReferralHistoryRecord) =>
  referralsThisWeek >= maxWeeklyReferrals;

function useReferralHistory(eligible: boolean) {
  const [history, setHistory] = useState(nothingYet);
  // Starts as true only where a request will follow. Without one, nothing would ever clear it and
  // the spinner would stay.
  const [isLoading, setLoading] = useState(eligible);
  useEffect(() => {
    if (!eligible) return;
    // Each run of the effect has its own flag, which its cleanup lowers. An answer that comes
    // after the screen has closed is then dropped, and can't raise the limit modal over whatever
    // the user has gone on to.
    let isOpen = true;
    const load = async () => {
      try {
        const answer = await getReferralHistoryWithCache();
        if (!isOpen) return;
        setHistory(answer);
        // Judged by the answer itself, as `history` still holds the old record until the next
        // render. It may be asked for at each load, because `maybeShowReferralLimitModal` keeps to
        // once a week.
        if (isLimitReached(answer)) void maybeShowReferralLimitModal();
      } finally {
        // Runs after a failure too, so the spinner gives way to the empty record.
        setLoading(false);
      }
    };
    void load();
    return () => {
      isOpen = false;
    };
  }, [eligible]);
  return { history, isLoading };
}

/** What the user's referrals have earned, and who came through them. */
export const ReferralHistory = observer(({ eligible }: { eligible: boolean }) => {
  const { formatMessage } = useIntl();
  const theme = useTheme();
  const { history, isLoading } = useReferralHistory(eligible);
  return (
    <Section>
      <Row
        strong
        left={<StrongRowText>{formatMessage(settingsMessages.referralHistory)}</StrongRowText>}
      />
      {isLoading ? (
        <Spinner size="small" style={styles.indicator} />
      ) : (
        <>
          <Row
            separator
            left={<Text>{formatMessage(settingsMessages.referralsThisWeek)}</Text>}
            right={
              <Text color={isLimitReached(history) ? theme.text.error : undefined}>
                {`${history.referralsThisWeek}/${history.maxWeeklyReferrals}`}
              </Text>
            }
          />
          <Row
            separator
            left={<Text>{formatMessage(settingsMessages.referralEarnings)}</Text>}
            right={<Text selectable>{formatCurrency(history.totalAmount)}</Text>}
          />
          <ReferralList referrals={history.results} />
        </>
      )}
    </Section>
  );
});

const ReferralList = observer(({ referrals }: { referrals: Referral[] }) => {
  const { formatMessage } = useIntl();
  if (referrals.length === 0) {
    return (
      <Row
        left={<SecondaryText>{formatMessage(settingsMessages.referralHistoryHint)}</SecondaryText>}
      />
    );
  }
  // The index can serve as key, since the rows hold no state of their own and the list is replaced
  // as a whole. It also finds the last row, which goes without a separator: index 2 of three.
  return referrals.map((referral, index) => (
    <ReferralRow key={index} referral={referral} isLast={index === referrals.length - 1} />
  ));
});

/**
 * A missing date is left out. The reward is tested by its type and not by truthiness, so a reward
 * of 0 still shows as a plus sign and a formatted zero.
 */
const ReferralRow = observer(({ referral, isLast }: { referral: Referral; isLast: boolean }) => {
  const intl = useIntl();
  const { friendName, createdOn, rewardAmount } = referral;
  return (
    <Row
      separator={!isLast}
      left={
        <View style={styles.friend}>
          <Icon name="send" type="secondary" />
          <View style={styles.name}>
            <Text numberOfLines={1}>{friendName}</Text>
            {createdOn ? (
              <SecondaryText>
                {formatDate(intl, localeStore.dateFormat, new Date(createdOn))}
              </SecondaryText>
            ) : null}
          </View>
        </View>
      }
      right={typeof rewardAmount === 'number' && <Text>{`+${formatCurrency(rewardAmount)}`}</Text>}
      centerRight
    />
  );
});

const styles = StyleSheet.create({
  indicator: { padding: 16 },
  friend: { flexDirection: 'row', alignItems: 'center', gap: 12, maxWidth: '100%' },
  name: { flexShrink: 1 },
});
