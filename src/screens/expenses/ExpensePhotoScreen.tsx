import { BlackOverlay } from '../../components/containers';
import { HeaderBackButton } from '../../components/buttons';
import { PhotoImage } from '../../components/photos';
import { invoiceMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import type { ScreenProps } from '../../navigation/routes';

type Props = ScreenProps<'ExpensePhotoScreen'>;

export const expensePhotoNavigationOptions = ({ navigation }: Pick<Props, 'navigation'>) => ({
  title: staticIntl.formatMessage(invoiceMessages.photoTitle),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton accessibilityLabel="Expense photo back" onPress={() => navigation.goBack()} />
  ),
});

/** The receipt, large enough to be read. */
export const ExpensePhotoScreen = ({ route: { params } }: Props) => (
  <BlackOverlay>
    <PhotoImage
      photo={params.expensePhoto}
      fileName={params.expensePhoto.fileName}
      height={550}
      enableZoom
    />
  </BlackOverlay>
);
