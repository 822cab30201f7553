import { StyleSheet, View } from 'react-native';
import { ErrorText } from '../containers/containers';
import { Row, type RowProps } from '../rows/Row';
import { useTheme } from '../theme/theme';

interface FieldRowProps extends Omit<RowProps, 'style'> {
  /** What is wrong with the field, shown under it. */
  error?: string | false;
  errorTestID?: string;
}

export function FieldRow({ error, errorTestID = 'errorText', ...row }: FieldRowProps) {
  const { padding } = useTheme().sectionCards.row;
  return (
    <View style={[styles.field, Boolean(error) && styles.belowError]}>
      <Row {...row} style={Boolean(error) && roomForError} />
      {error ? (
        <ErrorText testID={errorTestID} style={{ paddingHorizontal: padding }}>
          {error}
        </ErrorText>
      ) : null}
    </View>
  );
}

// The error is tucked under the row, so it needs room there to clear the input and its underline.
// Not in the sheet: in the browser its classes lose against the row's own padding.
const roomForError = { paddingBottom: 19 };

const styles = StyleSheet.create({
  field: { flexGrow: 1, flexShrink: 1 },
  belowError: { paddingBottom: 5 },
});
