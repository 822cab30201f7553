import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { PrimaryButton, SecondaryButton } from '../../components/buttons';
import { Icon } from '../../components/icons';
import {
  BaseModal,
  BaseModalContentView,
  BaseModalText,
  BaseModalTitle,
  DateField,
  FilterRow,
} from '../../components/modals';
import { useTheme } from '../../components/theme';
import { exportExpensesToCsv } from '../../delivery/csvExports';
import { useFlags } from '../../diagnostics/flags';
import { dateToString } from '../../domain/dateTexts';
import { SettingKeys } from '../../domain/settingKeys';
import { expenseMessages } from '../../i18n/messages';
import { getSetting } from '../../models/settings';
import { expenseStore } from './expenseStore';
import { getTaxYear } from './taxYear';

/** Asks which expenses go into the spreadsheet. Mounted for good, so that it knows the last choice. */
export const ExpenseExportFiltersDialog = observer(function ExpenseExportFiltersDialog() {
  const [chosenRange, setRange] = useState<Range>();
  const [includeImages, setIncludeImages] = useState(false);
  if (!expenseStore.shouldShowExpenseExportFiltersDialog) return null;

  // Asked for at each showing: the dialog outlives New Year, a new tax month and a change of account.
  const range = chosenRange ?? getTaxYear();
  const close = () => expenseStore.setShouldShowExpenseExportFiltersDialog(false);
  const cancel = () => {
    close();
    setRange(undefined);
  };
  return (
    <BaseModal modalType="ExpenseExportFilters" onDismissOutside={cancel}>
      <ExportFilters
        range={range}
        setRange={setRange}
        includeImages={includeImages}
        setIncludeImages={setIncludeImages}
        onCancel={cancel}
        onExport={withImages => {
          close();
          // Covers the app while it works, and tells of its own failures.
          void exportExpensesToCsv({
            startDate: dateToString(range.startDate),
            endDate: dateToString(range.endDate),
            includeImages: withImages,
          });
        }}
      />
    </BaseModal>
  );
});

type Range = ReturnType<typeof getTaxYear>;

interface ExportFiltersProps {
  range: Range;
  setRange: (range: Range) => void;
  includeImages: boolean;
  setIncludeImages: (include: boolean) => void;
  onCancel: () => void;
  onExport: (withImages: boolean) => void;
}

function ExportFilters(props: ExportFiltersProps) {
  const { range, setRange, includeImages, setIncludeImages, onCancel, onExport } = props;
  const text = useIntl().formatMessage;
  const canHaveImages = useFlags(['expenses_image_export']).expenses_image_export.enabled;
  const withImages = canHaveImages && includeImages;
  const email = String(getSetting(SettingKeys.ContactEmail) ?? '');
  const hasEmail = email.includes('@');
  return (
    <>
      <BaseModalTitle
        title={text(expenseMessages.exportFilterTitle)}
        accessibilityLabel="Expense export title"
      />
      <BaseModalContentView style={styles.content}>
        <FilterRow title={text(expenseMessages.exportFilterFrom)}>
          <DateField
            label={text(expenseMessages.exportFilterFrom)}
            value={range.startDate}
            maximumDate={range.endDate}
            setValue={startDate => setRange({ ...range, startDate })}
          />
        </FilterRow>
        <FilterRow title={text(expenseMessages.exportFilterTo)}>
          <DateField
            label={text(expenseMessages.exportFilterTo)}
            value={range.endDate}
            minimumDate={range.startDate}
            setValue={endDate => setRange({ ...range, endDate })}
          />
        </FilterRow>
        {canHaveImages ? (
          <FilterRow title={text(expenseMessages.exportFilterIncludeImages)}>
            <Checkbox
              label={text(expenseMessages.exportFilterIncludeImages)}
              isChecked={includeImages}
              onChange={setIncludeImages}
            />
          </FilterRow>
        ) : null}
        {withImages ? (
          <View style={[styles.note, !hasEmail && styles.warning]}>
            <BaseModalText>
              {hasEmail
                ? text(expenseMessages.exportFilterIncludeImagesDescription, { email })
                : text(expenseMessages.exportFilterIncludeImagesDescriptionNoEmail)}
            </BaseModalText>
          </View>
        ) : null}
        <View style={styles.buttons}>
          <SecondaryButton flex onPress={onCancel}>
            {text(expenseMessages.exportFilterCancelButton)}
          </SecondaryButton>
          <PrimaryButton
            flex
            disabled={withImages && !hasEmail}
            onPress={() => onExport(withImages)}
          >
            {text(expenseMessages.exportFilterExportButton)}
          </PrimaryButton>
        </View>
      </BaseModalContentView>
    </>
  );
}

interface CheckboxProps {
  label: string;
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
}

function Checkbox({ label, isChecked, onChange }: CheckboxProps) {
  const { colorPrimary } = useTheme();
  return (
    <Pressable
      role="checkbox"
      aria-checked={isChecked}
      accessibilityLabel={label}
      testID="export-expenses-include-images-checkbox"
      hitSlop={12}
      onPress={() => onChange(!isChecked)}
      style={[styles.box, { borderColor: colorPrimary }]}
    >
      {isChecked ? <Icon name="check1" size={16} color={colorPrimary} /> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: 0, gap: 16 },
  box: {
    width: 24,
    height: 24,
    borderWidth: 1.5,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  note: { alignSelf: 'stretch', padding: 12, borderRadius: 6, backgroundColor: '#F3F4F6' },
  warning: { backgroundColor: '#FEE2E2' },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: 12 },
});
