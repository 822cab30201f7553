import type { IntlShape } from 'react-intl';
import { showAlert } from '../../components/alerts';
import { AppTheme } from '../../components/theme';
import { isPaymentsEnabledFlagEnabled } from '../../diagnostics/flags';
import { DocTypes, InvoiceTermTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { appMessages, invoiceMessages } from '../../i18n/messages';
import { getAllClients } from '../../models/clients';
import type { RInvoice, RInvoiceItem, RInvoicePhoto, RInvoiceSetting } from '../../models/database';
import { calculate } from '../../models/documents/totals';
import { getSetting } from '../../models/settings';
import type { RouteName, RouteParams } from '../../navigation/routes';
import type { ChangeHandlers } from './changes';
import type { BusinessInfo, InvoiceInfo } from './changes/headChanges';
import type { DocumentEditor } from './document/DocumentEditor';
import type { FormChange } from './subscreens/unfinishedForm';
import { withOrigin } from './subscreens/useUnfinishedForm';

interface Opening {
  editor: DocumentEditor;
  changes: ChangeHandlers;
  navigate: <Name extends RouteName>(name: Name, params: RouteParams[Name]) => void;
  goBack: () => void;
  getIntl: () => IntlShape;
  /** The account's payment instructions were edited. */
  onInstructionsChanged: () => void;
}

type OpenForm = <Name extends RouteName>(
  name: Name,
  change: FormChange,
  params: RouteParams[Name] & object,
) => void;

type FormOpening = Opening & { openForm: OpenForm };

const invoiceInfoOf = ({
  invoiceNo,
  invoiceDate,
  dueDate,
  poNumber,
  setting,
}: RInvoice): InvoiceInfo => ({
  invoiceNumber: invoiceNo ?? null,
  invoiceDate: invoiceDate || new Date().toISOString(),
  invoiceTerms: setting?.termsDay || InvoiceTermTypes.DUE_ON_RECEIPT,
  invoiceDueDate: dueDate ?? null,
  poNumber: poNumber ?? null,
});

const businessInfoOf = ({ company, setting }: RInvoice) => ({
  photoChanged: false,
  companyName: company?.company ?? '',
  contactName: company?.name ?? '',
  contactEmail: company?.email ?? '',
  contactPhone: company?.phone ?? '',
  contactMobile: company?.mobile ?? '',
  contactWebsiteUrl: company?.website ?? '',
  companyBusinessNumber: company?.businessNumber ?? '',
  companyAddress1: company?.address1 ?? '',
  companyAddress2: company?.address2 ?? '',
  companyAddress3: company?.address3 ?? '',
  themeColor:
    setting?.color || getSetting<string>(SettingKeys.ThemeColor) || AppTheme.defaultInvoiceColor,
});

/** Whose document it is, for whom, and when it falls due. */
const openHead = ({ editor, changes, navigate, goBack: onBack, openForm }: FormOpening) => ({
  onPressInvoiceInfo() {
    openForm('InvoiceInfoScreen', 'onChangeInvoiceInfo', {
      invoiceInfo: invoiceInfoOf(editor.invoice),
      docType: editor.docType,
      onSubmit: values => changes.onChangeInvoiceInfo(values as InvoiceInfo),
      onBack,
    });
  },

  onPressBusinessInfo() {
    openForm('InvoiceBusinessInfoScreen', 'onChangeCompany', {
      businessInfo: businessInfoOf(editor.invoice),
      onSubmit: values => changes.onChangeCompany(values as BusinessInfo),
      onBack,
    });
  },

  onPressClient() {
    const { client } = editor.invoice;
    if (client) {
      openForm('InvoiceClientScreen', 'onChangeClient', {
        client,
        onSubmit: changes.onChangeClient,
        onDelete: changes.onDeleteClient,
        docType: editor.docType,
        onBack,
      });
    } else if (getAllClients().length > 0) {
      navigate('ClientSelectionScreen', { onSelectClient: changes.onSelectClient });
    } else {
      openForm('NewClientScreen', 'onSaveFirstClient', {
        onSubmit: changes.onSaveFirstClient,
        onBack,
      });
    }
  },
});

/** What is billed, and how it is paid. */
function openMoney({
  editor,
  changes,
  navigate,
  goBack: onBack,
  getIntl,
  openForm,
  onInstructionsChanged,
}: FormOpening) {
  const onPressPaymentScheduling = () => {
    if (editor.invoice.items.length === 0) {
      showAlert({
        title: '',
        message: getIntl().formatMessage(invoiceMessages.itemRequiredError),
        buttons: [{ text: getIntl().formatMessage(appMessages.ok) }],
      });
      return;
    }
    openScheduling();
  };
  const openScheduling = () =>
    navigate('PaymentSchedulingScreen', {
      invoice: editor.invoice,
      onBalance: balanceDue => editor.update({ balanceDue }),
    });

  return {
    onPressPaymentScheduling,

    onPressInvoiceItem: (item: RInvoiceItem) =>
      openForm('InvoiceItemScreen', 'onChangeItem', {
        item,
        newItem: true,
        onSubmit: changes.onChangeItem,
        onDelete: changes.onDeleteItem,
        setting: editor.invoice.setting ?? {},
        docType: editor.docType,
        onBack,
      }),

    onPressDiscount() {
      const { discountAmount, discountType, discountRate } = editor.invoice.setting ?? {};
      openForm('InvoiceDiscountScreen', 'onChangeDiscount', {
        discount: { discountAmount, discountType, discountRate },
        onSubmit: changes.onChangeDiscount,
        onBack,
      });
    },

    onPressTax() {
      const { taxInclusive, taxLabel, taxRate, taxType } = editor.invoice.setting ?? {};
      openForm('InvoiceTaxesScreen', 'onChangeTax', {
        taxes: { taxInclusive: taxInclusive ?? false, taxLabel, taxRate, taxType },
        onSubmit: changes.onChangeTax,
        onBack,
      });
    },

    onPressDeposit: () =>
      openForm('InvoiceDepositScreen', 'onChangeDeposit', {
        deposit: { ...editor.invoice.setting },
        balanceTotal: calculate(editor.invoice).total.toNumber(),
        onSubmit: changes.onChangeDeposit,
        onBack,
      }),

    onPressPayment() {
      if (editor.isPartialPaymentsFFenabled()) openScheduling();
      else {
        navigate('InvoicePaymentsScreen', {
          invoice: editor.invoice,
          onSubmit: changes.onChangePayments,
        });
      }
    },

    onPressPaymentInstructions: () =>
      navigate('PaymentInstructionsScreen', { onSubmit: onInstructionsChanged, onBack }),
  };
}

/** What goes along with it. */
const openAttachments = ({ editor, changes, navigate, goBack: onBack, openForm }: FormOpening) => ({
  onPressPhoto: (photo: RInvoicePhoto) =>
    openForm('InvoicePhotoScreen', 'onChangePhoto', {
      photo,
      onSubmit: changes.onChangePhoto,
      onDelete: changes.onDeletePhoto,
      docType: editor.docType,
      onBack,
    }),

  onPressNotes: (settings: Partial<RInvoiceSetting>) =>
    openForm('InvoiceNotesScreen', 'onChangeNotes', {
      settings,
      onSubmit: values => changes.onChangeNotes(values as RInvoiceSetting),
      docType: editor.docType,
      onBack,
    }),

  onPressSignature: () =>
    navigate('InvoiceSignatureScreen', {
      docType: editor.docType,
      invoiceRemoteId: editor.invoice.remoteId,
      signature: editor.invoice.signature ?? '',
      onSave: changes.onSaveSignature,
      onDelete: changes.onDeleteSignature,
    }),
});

/** What a tap on each part of the document opens. Everything is read from the document at the tap. */
export function openSubScreens(opening: Opening) {
  const { editor, navigate } = opening;
  const openForm: OpenForm = (name, change, params) => {
    const { docType, invoice } = editor;
    navigate(name, withOrigin(params, { documentId: invoice.remoteId, docType, change }));
  };
  const context = { ...opening, openForm };
  return { ...openHead(context), ...openMoney(context), ...openAttachments(context) };
}

/** Payment records are planned on a screen of their own, for invoices that can be paid online. */
export const hasPaymentScheduling = (editor: DocumentEditor): boolean =>
  editor.isPartialPaymentsFFenabled() &&
  isPaymentsEnabledFlagEnabled() &&
  editor.docType === DocTypes.DOCTYPE_INVOICE;
