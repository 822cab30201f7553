/*
 * Renders one scrolling screen that mounts the components of the kit with fixed sample data, so
 * that their looks and their interactive services can be tried by hand. The top component owns the
 * theme choice and the open state of the modal; the sections under it keep whatever other state
 * they need. Data goes down as props, and the one request that comes back up is to open the modal.
 * Alerts, action sheets and the blocking wait are started from the services section, while the
 * theme provider wraps the whole tree, including the hosts mounted at its end.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Animated, StyleSheet, View } from 'react-native';
import { z } from 'zod';
import { glyphs } from '../../assets/icons/glyphs';
import { AppTheme, AppThemeV2 } from '../../assets/theme/themes';
import { useActionSheet } from '../actionSheet';
import { alertMessage, showAlert } from '../alerts';
import {
  Badge,
  Banner,
  DismissableBanner,
  LoaderOverlay,
  ReminderBadge,
  SyncIndicator,
} from '../banners';
import {
  BorderButton,
  ColorButton,
  FilledButton,
  HeaderBackButton,
  HeaderButton,
  InverseButton,
  ModalButtonCTA,
  PrimaryButton,
  RoundedButton,
  SecondaryButton,
} from '../buttons';
import {
  Container,
  FabFooterSpacer,
  NavigationRow,
  Row,
  ScreenBackground,
  ScreenScrollView,
  Section,
  SectionTitleText,
  Spacer,
  StrongRowText,
} from '../containers';
import { DatePicker } from '../datePicker';
import { ExpandableFab, Dots } from '../floating';
import {
  Dropdown,
  EmailField,
  EmailInputField,
  MultilineFieldLarge,
  MultipleEmailsField,
  NumericField,
  PasswordInputField,
  SwitchField,
  TextField,
  useForm,
} from '../form';
import { Html } from '../Html';
import {
  type GlyphName,
  Icon,
  redesignNavigationIconsMap,
  SuccessIcon,
  VersionRestoredIcon,
  WarningIcon,
} from '../icons';
import { KitHosts } from '../KitHosts';
import { EmptyListContent, ListHeader, LongList, SearchButton } from '../lists';
import {
  BaseModal,
  BaseModalBodyText,
  BaseModalContentView,
  BaseModalCTAs,
  BaseModalTitle,
} from '../modals';
import { networkingStore } from '../../stores/networkingStore';
import { searchStore } from '../../stores/searchStore';
import * as texts from '../text/texts';
import { BadgeText } from '../text/BadgeText';
import { ThemeProvider } from '../theme';
import { emailError, isEmailValid, requiredError } from '../validators';

/**
 * Four primitives get short names here. The namespace itself is still needed whole, because
 * `Texts` walks through its exports.
 */
const { BoldText, SecondaryText, Text, TextSmall } = texts;

/** Every piece of the kit on one page, in either theme. For development builds. */
export const Gallery = observer(function Gallery() {
  // False shows `AppTheme`, true shows `AppThemeV2`; the refresh button in the header flips it.
  const [isRefreshed, setRefreshed] = useState(false);
  // Kept here and not in `Services`, because the modal is rendered beside the container, outside
  // the scrolling content that holds the button for it.
  const [isModalOpen, setModalOpen] = useState(false);
  // The header's background reads this value directly. This component sits above its own provider,
  // so a theme hook called here would not see the theme that is chosen below.
  const theme = isRefreshed ? AppThemeV2 : AppTheme;
  // `searchStore` is read during render, which lets `observer` redraw the header when the search
  // opens and the back button has to give way. `SampleModal` is mounted only while it is open, so
  // each opening starts with a new instance.
  return (
    <ThemeProvider theme={theme}>
      <ScreenBackground>
        <View style={[styles.header, { backgroundColor: theme.colorPrimary }]}>
          {searchStore.search.client.show ? null : <HeaderBackButton title="Gallery" />}
          <SearchButton searchModel="client" />
          <HeaderButton
            iconName="refresh"
            accessibilityLabel="Switch theme"
            onPress={() => setRefreshed(!isRefreshed)}
          />
        </View>
        <Container>
          <ScreenScrollView>
            <Buttons />
            <Rows />
            <Fields />
            <Services onOpenModal={() => setModalOpen(true)} />
            <Banners />
            <Icons />
            <Texts />
            <Pages />
            <FabFooterSpacer />
          </ScreenScrollView>
          <ExpandableFab
            iconName="send"
            accessibilityLabel="Send"
            childButtons={[
              { label: 'SMS', iconName: 'sms', testID: 'sms' },
              { label: 'Email', iconName: 'email', testID: 'email' },
            ]}
          />
        </Container>
        {isModalOpen ? <SampleModal onClose={() => setModalOpen(false)} /> : null}
      </ScreenBackground>
      <SyncIndicator app={{ loaderText: 'Uploading 40%' }} />
      <KitHosts />
    </ThemeProvider>
  );
});

/**
 * None of the buttons gets a press handler, so this section shows looks only. The primary and
 * secondary ones take a bare string, while the others take a text element, which means that the
 * label's colour is chosen here to suit the button's surface.
 */
function Buttons() {
  return (
    <Section style={styles.padded}>
      <SectionTitleText>Buttons</SectionTitleText>
      <View style={styles.wrap}>
        <PrimaryButton>Primary</PrimaryButton>
        <PrimaryButton disabled>Disabled</PrimaryButton>
        <SecondaryButton>Secondary</SecondaryButton>
        <ColorButton>
          <texts.InverseText>Colour</texts.InverseText>
        </ColorButton>
        <RoundedButton>
          <Text>Rounded</Text>
        </RoundedButton>
        <InverseButton>
          <texts.LinkText>Inverse</texts.LinkText>
        </InverseButton>
        <ModalButtonCTA disabled>
          <texts.InverseText>Dialog</texts.InverseText>
        </ModalButtonCTA>
        <BorderButton>
          <Text>Border</Text>
        </BorderButton>
        <FilledButton>
          <texts.InverseText>Filled</texts.InverseText>
        </FilledButton>
      </View>
    </Section>
  );
}

/**
 * The names serve as keys and so have to differ from each other. The second one is long on purpose
 * of the sample: with `numberOfLines={1}` it must be cut off and leave room for the amount and the
 * badge on the right.
 */
function Rows() {
  return (
    <>
      <Section>
        <Row strong separator left={<StrongRowText>Settings card</StrongRowText>} />
        <NavigationRow separator left={<Text>Business details</Text>} />
        <NavigationRow separator type="external" left={<Text>Help</Text>} />
        <NavigationRow type="download" left={<Text>Backup</Text>} />
      </Section>
      <Section>
        <ListHeader left="March 2026" right="$1,240.00" />
        {['Ada Lovelace', 'A very long client name that does not fit into its row at all'].map(
          name => (
            <Row
              key={name}
              list
              clickable
              separator
              left={
                <>
                  <Text numberOfLines={1}>{name}</Text>
                  <SecondaryText>INV0042</SecondaryText>
                </>
              }
              right={
                <>
                  <TextSmall>$620.00</TextSmall>
                  <Spacer size={0.5} />
                  <BadgeText outline color={AppTheme.text.error}>
                    Due 3 Mar
                  </BadgeText>
                </>
              }
            />
          ),
        )}
      </Section>
    </>
  );
}

/**
 * Thirty options, numbered 0 to 29 and built once when the module loads. Index 3 gives the label
 * "Country 3", the value "3" and the extra label "(+3)"; values are strings because the dropdown's
 * selection is compared with a string state.
 */
const phoneCodes = Array.from({ length: 30 }, (_, index) => ({
  label: `Country ${index}`,
  value: `${index}`,
  labelProp: `(+${index})`,
}));

/**
 * Both groups of fields work on one form. Fields with the same `name` share one value, so the
 * plain and the boxed email field show the same text, and so do the name and the password field.
 */
function Fields() {
  const intl = useIntl();
  // The dropdown is kept outside the form. "3" is the value of the fourth entry of `phoneCodes`; a
  // starting value that is not in that list would match no option.
  const [country, setCountry] = useState('3');
  // Only `name` and `email` have rules, and the starting values break both: an empty name is
  // shorter than one character, and "nobody" is no email address. That gives the error states
  // something to show. `to` holds finished addresses separated by commas, and `typed` holds the
  // one still being written.
  const form = useForm({
    initialValues: {
      name: '',
      email: 'nobody',
      rate: '12.50',
      notes: '',
      isTaxable: true,
      to: 'ada@example.com,grace@example.com',
      typed: '',
    },
    schema: z.object({
      name: z.string().min(1, requiredError(intl, 'Name')),
      email: z.email(emailError(intl, 'Email')),
    }),
    // A valid form goes nowhere: the save button is there to run the form's validation, not to
    // store anything.
    onSubmit: () => undefined,
  });
  // Moves the typed address into the list. True means that nothing is left over, either because
  // the input was blank or because the address was added; false means that the text was refused
  // and still stands in the input.
  const addEmail = () => {
    const { to, typed } = form.values;
    if (typed === '') return true;
    // The form is left untouched here, so the user can correct the text instead of writing it
    // again.
    if (!isEmailValid(typed)) {
      alertMessage({ title: 'Invalid Email', message: 'Please enter a valid email address', intl });
      return false;
    }
    // `filter(Boolean)` drops an empty list, so a first address "c" gives "c" and not ",c"; with
    // "a,b" already there the result is "a,b,c". The list and the cleared input are set in one
    // call, so that the address is not shown in both places.
    form.setValues({ to: [to, typed].filter(Boolean).join(','), typed: '' });
    return true;
  };
  // `MultipleEmailsField` is the one field not bound by `form` and `name`: it needs two values,
  // the list and the unfinished text, so both are handed over and written back separately.
  return (
    <>
      <Section>
        <TextField form={form} name="name" label="Name" placeholder="Required" />
        <EmailField form={form} name="email" label="Email" />
        <NumericField form={form} name="rate" label="Rate" />
        <SwitchField form={form} name="isTaxable" label="Taxable" clickable />
        <MultilineFieldLarge
          form={form}
          name="notes"
          placeholder="Notes"
          accessibilityLabel="Notes"
        />
        <MultipleEmailsField
          label="To"
          value={form.values.to}
          inputValue={form.values.typed}
          onAddEmail={addEmail}
          onValueChanged={to => form.setFieldValue('to', to)}
          onInputValueChanged={typed => form.setFieldValue('typed', typed)}
        />
      </Section>
      <Section style={styles.padded}>
        <EmailInputField
          form={form}
          name="email"
          label="Email address"
          message="We never share it"
        />
        <PasswordInputField form={form} name="name" label="Password" />
        <Dropdown
          accessibilityLabel="Country"
          selectedValue={country}
          data={phoneCodes}
          withLabelProp
          onChange={setCountry}
        />
        <PrimaryButton testID="save" onPress={() => void form.submitForm()}>
          Save
        </PrimaryButton>
      </Section>
    </>
  );
}

/**
 * Each service reports back through local state, and the line of text with the test ID "answer"
 * shows the result. The modal is the exception: its state belongs to the parent, so only the
 * request to open it leaves from here.
 */
function Services({ onOpenModal }: { onOpenModal: () => void }) {
  const { showActionSheet } = useActionSheet();
  // Undefined until a first date is confirmed, which also keeps it out of the answer line.
  const [date, setDate] = useState<Date>();
  const [isPicking, setPicking] = useState(false);
  // Holds the latest choice only; alerts and the action sheet overwrite each other's result.
  const [answer, setAnswer] = useState('');
  // Raises two alerts in a row without waiting for the first to be answered, to show how the alert
  // service copes with more than one at a time.
  const alertTwice = () => {
    showAlert({
      title: 'Discard changes?',
      message: 'Some fields contain invalid data. Would you like to keep editing?',
      buttons: [
        { text: 'Discard', style: 'destructive', onPress: () => setAnswer('Discard') },
        { text: 'Edit', onPress: () => setAnswer('Edit') },
      ],
    });
    // Has no buttons and no handler, so closing it leaves `answer` as the first alert set it.
    showAlert({ title: 'The second alert', isDismissable: true });
  };
  // The answer line joins whatever exists: `filter(Boolean)` removes an empty answer or a missing
  // date, so no stray space appears. The wait button passes a function that creates the promise,
  // not the promise itself, so the 1.5 second timer starts only when `blockWhile` calls it.
  return (
    <Section style={styles.padded}>
      <SectionTitleText>Services</SectionTitleText>
      <View style={styles.wrap}>
        <SecondaryButton onPress={alertTwice}>Alerts</SecondaryButton>
        <SecondaryButton
          onPress={async () => {
            // Both button indexes count from zero into `options`: 2 is "Delete" and 3 is "Cancel".
            // They have to be moved along when an option is added or removed before them.
            const index = await showActionSheet({
              title: 'Invoice INV0042',
              options: ['Duplicate', 'Mark paid', 'Delete', 'Cancel'],
              cancelButtonIndex: 3,
              destructiveButtonIndex: 2,
            });
            // Shows the raw index, so a result of 1, which is "Mark paid", reads "Choice 1".
            setAnswer(`Choice ${index}`);
          }}
        >
          Action sheet
        </SecondaryButton>
        <SecondaryButton onPress={() => setPicking(true)}>Date</SecondaryButton>
        <SecondaryButton onPress={onOpenModal}>Modal</SecondaryButton>
        <SecondaryButton
          onPress={() =>
            void networkingStore.blockWhile(() => new Promise(done => setTimeout(done, 1500)))
          }
        >
          Wait
        </SecondaryButton>
      </View>
      <Text testID="answer">{[answer, date?.toDateString()].filter(Boolean).join(' ')}</Text>
      <DatePicker
        isVisible={isPicking}
        date={date}
        onCancel={() => setPicking(false)}
        onConfirm={chosen => {
          // The picker's visibility is controlled from here, so confirming has to hide it just as
          // cancelling does. Cancelling leaves the earlier date in place.
          setPicking(false);
          // The date goes back into the picker as its `date`, so the next opening receives the
          // last choice.
          setDate(chosen);
        }}
      />
    </Section>
  );
}

/**
 * Both dismiss handlers and both buttons lead to the same `onClose`. The submit button sets
 * nothing up; it merely closes the sample.
 */
const SampleModal = ({ onClose }: { onClose: () => void }) => (
  <BaseModal modalType="Gallery" shouldShowCloseIcon onDismiss={onClose} onDismissOutside={onClose}>
    <BaseModalTitle title="Accept online payments" />
    <BaseModalContentView>
      <BaseModalBodyText>Your clients pay from the invoice, and you see it here.</BaseModalBodyText>
    </BaseModalContentView>
    <BaseModalCTAs
      buttons={[
        { type: 'cancel', title: 'Not now', onPress: onClose },
        { type: 'submit', title: 'Set up payments', onPress: onClose },
      ]}
    />
  </BaseModal>
);

/**
 * Covers the three named variants and one banner without a variant, which falls back to the
 * component's own default. The empty handler on the offline banner is there to show the pressable
 * form.
 */
function Banners() {
  return (
    <View>
      <Banner
        variant="success"
        title="Version saved"
        body="You can restore it at any time."
        leftIcon={<Icon name="check1" />}
      />
      <Banner variant="warning" body="You are offline." onPress={() => undefined} />
      <DismissableBanner variant="danger" title="Session timed out" body="Please log in again." />
      <Banner body="A plain banner" rounded />
      <View style={styles.wrap}>
        <Badge value={3} />
        <ReminderBadge />
        <WarningIcon />
        <SuccessIcon large />
      </View>
    </View>
  );
}

/**
 * The list is read from `glyphs`, so a new glyph turns up here without an edit; the cast is needed
 * because `Object.keys` returns plain strings. The tab icons are drawn twice, first unfocused and
 * then focused, and the 32 by 32 size replaces their default of 22.
 */
function Icons() {
  return (
    <Section style={styles.padded}>
      <SectionTitleText>Icons</SectionTitleText>
      <View style={styles.wrap}>
        {(Object.keys(glyphs) as GlyphName[]).map(name => (
          <Icon key={name} name={name} size={26} />
        ))}
      </View>
      {[false, true].map(focused => (
        <View key={`${focused}`} style={styles.wrap}>
          {Object.entries(redesignNavigationIconsMap).map(([key, TabIcon]) => (
            <TabIcon key={key} focused={focused} width={32} height={32} />
          ))}
        </View>
      ))}
      <VersionRestoredIcon width={28} height={32} />
    </Section>
  );
}

/**
 * Renders each export of the texts module with its own name as content, so that module may export
 * only components that accept text; a helper function or a constant among them would be rendered
 * too. Names with "Inverse" get a coloured ground, on which their text can be read.
 */
function Texts() {
  return (
    <Section style={styles.padded}>
      <SectionTitleText>Texts</SectionTitleText>
      {Object.entries(texts).map(([name, Primitive]) => (
        <View
          key={name}
          style={name.includes('Inverse') && { backgroundColor: AppTheme.colorPrimary }}
        >
          <Primitive>{name}</Primitive>
        </View>
      ))}
    </Section>
  );
}

/**
 * Created once at module level, so that the list gets the same array on each render instead of
 * 10,000 new entries.
 */
const manyNumbers = Array.from({ length: 10_000 }, (_, index) => index);

const samplePage =
  '<body style="font: 32px sans-serif; margin: 40px"><h1>A page</h1><p>Laid out wide and shrunk to fit, <a href="https://example.com">with a link</a>.</p></body>';

/**
 * The page, the empty state, the long list and the loader stand in boxes of fixed height, because
 * inside a scrolling parent they have no screen height to fill. With 10,000 rows of 45 the list's
 * content is 450,000 high, seen through a window of 220.
 */
function Pages() {
  // The ref keeps one animated value for the life of the component. Nothing here changes it from
  // 1, so the dots stand still.
  const offset = useRef(new Animated.Value(1)).current;
  return (
    <>
      <Section style={styles.page}>
        <Html html={samplePage} accessibilityLabel="Sample page" />
      </Section>
      <View style={[styles.stage, { backgroundColor: AppTheme.brandOrange }]}>
        <Dots size={4} offset={offset} />
      </View>
      <View style={styles.page}>
        <EmptyListContent iconName="clients" emptyListString="No clients yet" />
      </View>
      <View style={styles.page}>
        <LongList
          testID="long-list"
          rows={manyNumbers}
          rowHeight={45}
          keyOf={String}
          renderRow={number => <Row clickable separator left={<Text>{`Row ${number}`}</Text>} />}
        />
      </View>
      <View style={styles.page}>
        <LoaderOverlay />
      </View>
      <BoldText> </BoldText>
    </>
  );
}

/**
 * `page` is the height that bounds the samples in `Pages`; without it, content that sizes itself
 * to its parent would have nothing to measure against.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  padded: { padding: 12, gap: 12 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, alignItems: 'center', padding: 4 },
  page: { height: 220 },
  stage: { height: 40, justifyContent: 'center' },
});
