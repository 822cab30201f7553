import type { IntlShape } from 'react-intl';
import { showAlert } from '../../components/alerts';
import { AppTheme } from '../../components/theme';
import { isPaymentsEnabledFlagEnabled } from '../../diagnostics/flags';
import { DocTypes, InvoiceTermTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { appMessages, invoiceMessages } from '../../i18n/messages';
import { getAllClients } from '../../models/clients';
import type { RInvoiceItem, RInvoicePhoto, RInvoiceSetting } from '../../models/database';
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

/** What a tap on each part of the document opens. Everything is read from the document at the tap. */
export function openSubScreens({
  editor,
  changes,
  navigate,
  goBack,
  getIntl,
  onInstructionsChanged,
}: Opening) {
  const { docType } = editor;
  const onBack = goBack;

  const openForm = <Name extends RouteName>(
    name: Name,
    change: FormChange,
    params: RouteParams[Name] & object,
  ) => {
    navigate(name, withOrigin(params, { documentId: editor.invoice.remoteId, docType, change }));
  };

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

    onPressInvoiceInfo() {
      const { invoiceNo, invoiceDate, dueDate, poNumber, setting } = editor.invoice;
      openForm('InvoiceInfoScreen', 'onChangeInvoiceInfo', {
        invoiceInfo: {
          invoiceNumber: invoiceNo ?? null,
          invoiceDate: invoiceDate || new Date().toISOString(),
          invoiceTerms: setting?.termsDay || InvoiceTermTypes.DUE_ON_RECEIPT,
          invoiceDueDate: dueDate ?? null,
          poNumber: poNumber ?? null,
        } satisfies InvoiceInfo,
        docType,
        onSubmit: values => changes.onChangeInvoiceInfo(values as InvoiceInfo),
        onBack,
      });
    },

    onPressBusinessInfo() {
      const { company, setting } = editor.invoice;
      const businessInfo: BusinessInfo & { photoChanged: boolean } = {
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
          setting?.color ||
          getSetting<string>(SettingKeys.ThemeColor) ||
          AppTheme.defaultInvoiceColor,
      };
      openForm('InvoiceBusinessInfoScreen', 'onChangeCompany', {
        businessInfo,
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
          docType,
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

    onPressInvoiceItem: (item: RInvoiceItem) =>
      openForm('InvoiceItemScreen', 'onChangeItem', {
        item,
        newItem: true,
        onSubmit: changes.onChangeItem,
        onDelete: changes.onDeleteItem,
        setting: editor.invoice.setting ?? {},
        docType,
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

    onPressPhoto: (photo: RInvoicePhoto) =>
      openForm('InvoicePhotoScreen', 'onChangePhoto', {
        photo,
        onSubmit: changes.onChangePhoto,
        onDelete: changes.onDeletePhoto,
        docType,
        onBack,
      }),

    onPressNotes: (settings: Partial<RInvoiceSetting>) =>
      openForm('InvoiceNotesScreen', 'onChangeNotes', {
        settings,
        onSubmit: values => changes.onChangeNotes(values as RInvoiceSetting),
        docType,
        onBack,
      }),

    onPressSignature: () =>
      navigate('InvoiceSignatureScreen', {
        docType,
        invoiceRemoteId: editor.invoice.remoteId,
        signature: editor.invoice.signature ?? '',
        onSave: changes.onSaveSignature,
        onDelete: changes.onDeleteSignature,
      }),

    onPressPaymentInstructions: () =>
      navigate('PaymentInstructionsScreen', { onSubmit: onInstructionsChanged, onBack }),
  };
}

/** Payment records are planned on a screen of their own, for invoices that can be paid online. */
export const hasPaymentScheduling = (editor: DocumentEditor): boolean =>
  editor.isPartialPaymentsFFenabled() &&
  isPaymentsEnabledFlagEnabled() &&
  editor.docType === DocTypes.DOCTYPE_INVOICE;
