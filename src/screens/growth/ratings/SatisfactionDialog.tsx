/*
 * Draws a dialog with five faces in a row and, once one is chosen, a form for a few words. The
 * choice and the words live in this component's state and go out only through `onClose`.
 * Dismissing the card, tapping outside it and submitting the form all take that one path, so the
 * caller gets the same pair of values and isn't told which way was used.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../../../components/buttons';
import { RatingSection, TitleText } from '../../../components/containers';
import { Icon } from '../../../components/icons';
import { DialogCard } from '../../../components/modals';
import { FeedbackForm } from './FeedbackForm';

/** From worst to best, as the faces stand in their row. */
const levels = [
  { level: 'very dissatisfied', face: 'sentiment_very_dissatisfied' },
  { level: 'dissatisfied', face: 'sentiment_dissatisfied' },
  { level: 'neutral', face: 'sentiment_neutral' },
  { level: 'satisfied', face: 'sentiment_satisfied' },
  { level: 'very satisfied', face: 'sentiment_very_satisfied' },
] as const;

/**
 * Derived from the table, whose order also sets the number: 'neutral' stands at index 2 and counts
 * as 3.
 */
export type Satisfaction = (typeof levels)[number]['level'];

/** From 1, the worst, to 5. */
export const satisfactionToNumber = (satisfaction: Satisfaction): number =>
  levels.findIndex(({ level }) => level === satisfaction) + 1;

interface Props {
  title: string;
  titleLabel: string;
  submitLabel: string;
  isBackKeyIdle?: boolean;
  /** However the dialog is left; without a rating when none was chosen. */
  onClose: (rating: Satisfaction | undefined, comment: string) => void;
}

/** Five faces to choose from, and a few words once one is chosen. */
export function SatisfactionDialog({
  title,
  titleLabel,
  submitLabel,
  isBackKeyIdle,
  onClose,
}: Props) {
  const [rating, setRating] = useState<Satisfaction>();
  // Kept apart from the rating, so pressing another face leaves the words as they were.
  const [comment, setComment] = useState('');
  // Built anew with each render, so it hands over the rating and the words as they stand then.
  const dismiss = () => onClose(rating, comment);
  return (
    <DialogCard onDismiss={dismiss} onDismissOutside={dismiss} isBackKeyIdle={isBackKeyIdle}>
      <TitleText role="heading" accessibilityLabel={titleLabel}>
        {title}
      </TitleText>
      <RatingSection>
        {levels.map(({ level, face }) => {
          const isChosen = level === rating;
          return (
            <Touchable
              key={level}
              role="button"
              accessibilityLabel={level}
              aria-pressed={isChosen}
              onPress={() => setRating(level)}
            >
              <View style={[styles.disc, isChosen && styles.chosen]}>
                <Icon name={face} size={40} color={isChosen ? '#ffffff' : dark} />
              </View>
            </Touchable>
          );
        })}
      </RatingSection>
      {rating ? (
        <FeedbackForm
          feedback={comment}
          setFeedback={setComment}
          onSubmit={dismiss}
          submitLabel={submitLabel}
        />
      ) : null}
    </DialogCard>
  );
}

/**
 * The component reads this only when it renders, but the styles below read it while the module
 * loads, so it must stay above them.
 */
const dark = '#374151';

const styles = StyleSheet.create({
  disc: { borderRadius: 24, padding: 4, backgroundColor: '#e5e7eb' },
  chosen: { backgroundColor: dark },
});
