/*
 * Draws a month calendar in a dialog and reports the day chosen in it. Two states drive it: the
 * chosen day and the month on view, which the chevrons turn without touching the choice. Presses
 * and arrow keys both go through one function that checks the limits and moves both states, after
 * which an effect puts the focus on the chosen day. Nothing reaches the caller until the confirm
 * button is pressed.
 */
import { addDays } from 'date-fns/addDays';
import { addMonths } from 'date-fns/addMonths';
import { endOfMonth } from 'date-fns/endOfMonth';
import { isSameDay } from 'date-fns/isSameDay';
import { isSameMonth } from 'date-fns/isSameMonth';
import { startOfDay } from 'date-fns/startOfDay';
import { startOfMonth } from 'date-fns/startOfMonth';
import { type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { DialogLayer } from '../dialogs/DialogLayer';
import { Icon } from '../icons/Icon';
import { BoldText, SecondaryText, Text } from '../text/texts';
import { useTheme } from '../theme/theme';
import type { DatePickerProps } from './DatePicker.types';
import { DatePickerButtons } from './DatePickerButtons';
import { firstWeekday, weeksOfMonth } from './month';

/** Lets the user choose a day from a calendar, by mouse, touch or arrow keys. */
export function DatePicker(props: DatePickerProps) {
  // The calendar is mounted only while visible, so each opening starts from `date` again and not
  // from an abandoned choice.
  return props.isVisible ? <Calendar {...props} /> : null;
}

// React Native's types don't know the role.
const gridCell = { role: 'gridcell' } as object;

/**
 * Days to move for each arrow key. A row is one week, so up and down are 7 days apart.
 */
const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 };

function Calendar({ date, minimumDate, maximumDate, onConfirm, onCancel }: DatePickerProps) {
  const theme = useTheme();
  const intl = useIntl();
  // Brought to midnight because the grid's days are midnights too, and because this very value is
  // what gets confirmed.
  const [chosen, setChosen] = useState(() => startOfDay(date ?? new Date()));
  // Some day within the month on view, not necessarily its first. Turning from 31 January gives 28
  // or 29 February, which does no harm because only the month counts.
  const [month, setMonth] = useState(chosen);
  const weeks = weeksOfMonth(month, firstWeekday(intl.locale));
  const grid = useRef<HTMLDivElement>(null);

  // Both limits are inclusive. With a minimum of 5 May 14:30, the cell for 5 May stands at 00:00
  // and would fail without `startOfDay`. The maximum needs no such step, since the midnight of its
  // own day is never later than it.
  const isAllowed = (day: Date) =>
    (!minimumDate || day >= startOfDay(minimumDate)) && (!maximumDate || day <= maximumDate);
  const choose = (day: Date) => {
    // Arrow keys don't pass through a disabled cell, so this check is what holds them within the
    // limits.
    if (!isAllowed(day)) return;
    setChosen(day);
    // Brings the page along: a press on 1 September in the last rows of August turns to September.
    setMonth(day);
  };
  // Follows the chosen day, so that the arrow keys go on from there.
  useEffect(() => {
    // While the user turns pages, the chosen day lies in another month and the focus stays on the
    // chevron. On opening both states are equal, so the chosen day gets the focus at once.
    if (isSameMonth(chosen, month)) {
      grid.current?.querySelector<HTMLElement>('[aria-selected="true"]')?.focus();
    }
  }, [chosen, month]);

  const onKeyDown = (event: KeyboardEvent) => {
    const step = steps[event.key];
    // No step is 0, so this leaves out just the keys missing from the table. They travel on, which
    // lets Escape reach the dialog.
    if (!step) return;
    event.preventDefault();
    // The dialog layer has its own handling of the up and down arrows, which would move the focus
    // a second time. Preventing the default keeps the page from scrolling.
    event.stopPropagation();
    choose(addDays(chosen, step));
  };
  // `edge` is a day in the month to turn to. That month's nearer end decides whether the chevron
  // works: with a maximum of 20 August, July can turn forward because 1 August is allowed, but
  // August can't because 1 September isn't.
  const turn = (by: 1 | -1, edge: Date) => (
    <Touchable
      accessibilityLabel={intl.formatDate(edge, { month: 'long', year: 'numeric' })}
      disabled={!isAllowed(by === 1 ? startOfMonth(edge) : endOfMonth(edge))}
      onPress={() => setMonth(edge)}
      style={styles.turn}
    >
      <Icon name="right-chevron" size={20} type="link" style={by < 0 && styles.backwards} />
    </Touchable>
  );

  // The column headings are taken from the first week's days, so they follow the region's first
  // weekday without a list of their own.
  return (
    <DialogLayer onDismiss={onCancel} label={intl.formatDate(chosen, { dateStyle: 'long' })}>
      <View style={[styles.card, { backgroundColor: theme.background.white }]}>
        <View style={styles.head}>
          {turn(-1, addMonths(month, -1))}
          <BoldText aria-live="polite">
            {intl.formatDate(month, { month: 'long', year: 'numeric' })}
          </BoldText>
          {turn(1, addMonths(month, 1))}
        </View>
        <div ref={grid} role="grid" tabIndex={-1} onKeyDown={onKeyDown}>
          <View role="row" style={styles.week}>
            {weeks[0]?.map(day => (
              <SecondaryText key={day.getDay()} role="columnheader" style={styles.weekday}>
                {intl.formatDate(day, { weekday: 'narrow' })}
              </SecondaryText>
            ))}
          </View>
          {weeks.map(week => (
            <View key={week[0]?.getTime()} role="row" style={styles.week}>
              {week.map(day => {
                const isChosen = isSameDay(day, chosen);
                // The chosen day is the grid's one tab stop, and `aria-selected` is how the focus
                // effect finds it. In the text styles later entries win: chosen over disabled,
                // disabled over today, today over a neighbouring month.
                return (
                  <Touchable
                    key={day.getTime()}
                    {...gridCell}
                    aria-selected={isChosen}
                    accessibilityLabel={intl.formatDate(day, { dateStyle: 'full' })}
                    tabIndex={isChosen ? 0 : -1}
                    disabled={!isAllowed(day)}
                    onPress={() => choose(day)}
                    style={[styles.day, isChosen && { backgroundColor: theme.colorPrimary }]}
                  >
                    <Text
                      style={[
                        !isSameMonth(day, month) && { color: theme.text.secondary },
                        isSameDay(day, new Date()) && { color: theme.text.link, fontWeight: '700' },
                        !isAllowed(day) && { color: theme.border },
                        isChosen && { color: theme.text.inverse },
                      ]}
                    >
                      {day.getDate()}
                    </Text>
                  </Touchable>
                );
              })}
            </View>
          ))}
        </div>
        <DatePickerButtons onCancel={onCancel} onConfirm={() => onConfirm(chosen)} />
      </View>
    </DialogLayer>
  );
}

/**
 * Headings and days have the same width of 44, so that with equal spacing they stand in line.
 */
const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 340, borderRadius: 14, padding: 12, gap: 4 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  turn: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  backwards: { transform: [{ rotate: '180deg' }] },
  week: { flexDirection: 'row', justifyContent: 'space-between' },
  weekday: { width: 44, textAlign: 'center', paddingVertical: 6 },
  day: {
    width: 44,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
