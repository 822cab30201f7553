import type { IntlShape } from 'react-intl';
import { showAlert } from '../../components/alerts';
import { AppTheme } from '../../components/theme';
import { isPaymentsEnabledFlagEnabled } from '../../diagnostics/flags';
import { DocTypes, InvoiceTermTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { appMessages, invoiceMessages } from '../../i18n/messages';
import { getAllClients } from '../../models/clients';
import type {
  RInvoice,
  RInvoiceClient,
  RInvoiceItem,
  RInvoicePhoto,
  RInvoiceSetting,
} from '../../models/database';
import { defaultInvoiceItem } from '../../models/documents/record';
import { calculate } from '../../models/documents/totals';
import { getSetting } from '../../models/settings';
import { getPaymentsByInvoiceRemoteId } from '../../models/documents/payments';
import type { RouteName, RouteParams } from '../../navigation/routes';
import {
  type DocumentForm,
  forgetUnfinishedForm,
  type FormChange,
  type Unfinished,
  withOrigin,
} from '../../navigation/unfinishedForm';
import type { ChangeHandlers } from './changes';
import type { BusinessInfo, InvoiceInfo } from './changes/headChanges';
import type { DocumentEditor } from './document/DocumentEditor';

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
function openHead({ editor, changes, navigate, goBack: onBack, openForm }: FormOpening) {
  const openClient = (client: RInvoiceClient) =>
    openForm('InvoiceClientScreen', 'onChangeClient', {
      client,
      onSubmit: changes.onChangeClient,
      onDelete: changes.onDeleteClient,
      docType: editor.docType,
      onBack,
    });
  const openFirstClient = () =>
    openForm('NewClientScreen', 'onSaveFirstClient', {
      onSubmit: changes.onSaveFirstClient,
      onBack,
    });

  return {
    openClient,
    openFirstClient,

    /** Opens a half-written e-mail once more. */
    reopenEmail(form: Unfinished<DocumentForm>) {
      const { documentId: invoiceRemoteId, docType, emailType = '' } = form;
      navigate('InvoiceEmailScreen', withOrigin({ invoiceRemoteId, docType, emailType }, form));
    },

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
      if (client) openClient(client);
      else if (getAllClients().length > 0) {
        navigate('ClientSelectionScreen', { onSelectClient: changes.onSelectClient });
      } else openFirstClient();
    },
  };
}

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

  /** Opens the form of a planned or recorded payment once more. */
  const reopenPayment = (form: Unfinished<DocumentForm>) => {
    const { invoice } = editor;
    const { paymentId, isDeposit } = form;
    const payment = getPaymentsByInvoiceRemoteId(invoice.remoteId)
      .toArray()
      .find(({ objectId }) => objectId === paymentId);
    // Gone meanwhile: what was typed must not become another payment.
    if (paymentId && !payment) {
      forgetUnfinishedForm();
      return;
    }
    openScheduling();
    const isPlanned = form.change === 'planPayment';
    navigate(
      isPlanned ? 'ManagePaymentScreen' : 'ManageHistoricalPaymentScreen',
      withOrigin({ invoice, payment, isDeposit }, form),
    );
  };

  const openPayments = (typed?: object) =>
    navigate('InvoicePaymentsScreen', {
      invoice: editor.invoice,
      onSubmit: changes.onChangePayments,
      typed,
    });

  return {
    onPressPaymentScheduling,
    openPayments,
    reopenPayment,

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
      else openPayments();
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
  /** What a form held that is being opened once more. */
  let left: object | undefined;

  const openForm: OpenForm = (name, change, params) => {
    const { docType, invoice } = editor;
    const { onSubmit } = params as { onSubmit: (...values: unknown[]) => unknown };
    // The form shows the document as it is now, so its change is one to that.
    const submit = (...values: unknown[]) => editor.changeSince(invoice, () => onSubmit(...values));
    const origin = { documentId: invoice.remoteId, docType, change, typed: left };
    navigate(name, withOrigin({ ...params, onSubmit: submit }, origin));
  };
  const context = { ...opening, openForm };
  const open = { ...openHead(context), ...openMoney(context), ...openAttachments(context) };

  return {
    ...open,
    /** Opens a form once more, as it was when the app or the session ended. */
    reopen(form: Unfinished<DocumentForm>): void {
      left = form.typed;
      reopenIn(editor.invoice, open, form);
      left = undefined;
    },
  };
}

type Openers = ReturnType<typeof openHead> &
  ReturnType<typeof openMoney> &
  ReturnType<typeof openAttachments>;

function reopenIn(invoice: RInvoice, open: Openers, form: Unfinished<DocumentForm>): void {
  const { change, typed } = form;
  const { remoteId } = typed as { remoteId?: string };
  const isIts = (part: { remoteId: string }) => part.remoteId === remoteId;
  const photo = invoice.photos.find(isIts);
  const newLine = { ...defaultInvoiceItem(), ...(remoteId && { remoteId }) };
  const forms: Record<FormChange, () => void> = {
    onChangeInvoiceInfo: () => open.onPressInvoiceInfo(),
    onChangeCompany: () => open.onPressBusinessInfo(),
    onSaveFirstClient: () => open.openFirstClient(),
    onChangeClient: () =>
      invoice.client ? open.openClient(invoice.client) : forgetUnfinishedForm(),
    onChangeItem: () => open.onPressInvoiceItem(invoice.items.find(isIts) ?? newLine),
    onChangeDiscount: () => open.onPressDiscount(),
    onChangeTax: () => open.onPressTax(),
    onChangeDeposit: () => open.onPressDeposit(),
    onPutPayment: () => open.openPayments(typed),
    onChangeNotes: () => open.onPressNotes({ ...invoice.setting }),
    onChangePhoto: () => (photo ? open.onPressPhoto(photo) : forgetUnfinishedForm()),
    sendEmail: () => open.reopenEmail(form),
    planPayment: () => open.reopenPayment(form),
    recordPayment: () => open.reopenPayment(form),
  };
  forms[change]();
}

/** Payment records are planned on a screen of their own, for invoices that can be paid online. */
export const hasPaymentScheduling = (editor: DocumentEditor): boolean =>
  editor.isPartialPaymentsFFenabled() &&
  isPaymentsEnabledFlagEnabled() &&
  editor.docType === DocTypes.DOCTYPE_INVOICE;
