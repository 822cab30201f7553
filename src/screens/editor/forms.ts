/*
 * Describes, route by route, the forms that edit a part of the open document: the screen, its
 * options, the handler that takes its values and the values it starts with. To open a form,
 * `params` reads the document at that moment and `change` picks the handler for what is submitted;
 * undefined from `params` means that there is nothing left to edit. A second, smaller table covers
 * screens that aren't forms of the editor but must also come back after they were cut short.
 */
import type { ComponentType } from 'react';
import type { IntlShape } from 'react-intl';
import { AppTheme } from '../../components/theme';
import { InvoiceTermTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import type { RInvoice } from '../../models/database';
import { defaultInvoiceItem } from '../../models/documents/record';
import { calculate } from '../../models/documents/totals';
import { getSetting } from '../../models/settings';
import type { RouteName, RouteParams } from '../../navigation/routes';
import type { RegisteredScreen } from '../../navigation/screenRegistry';
import { type DocumentForm, type Unfinished, withOrigin } from '../../navigation/unfinishedForm';
import { NewClientScreen, newClientNavigationOptions } from '../clients/NewClientScreen';
import {
  InvoiceDepositScreen,
  invoiceDepositNavigationOptions,
} from '../documents/payments/InvoiceDepositScreen';
import { openPaymentList, reopenPaymentRecord } from '../documents/payments/openPayments';
import { BusinessInfoScreen, businessInfoNavigationOptions } from '../settings/BusinessInfoScreen';
import { InvoiceTaxesScreen, invoiceTaxesNavigationOptions } from '../settings/InvoiceTaxesScreen';
import type { ChangeHandlers } from './changes';
import type { DocumentEditor } from './document/DocumentEditor';
import { InvoiceNotes } from './sections/InvoiceNotes';
import {
  InvoiceClientScreen,
  invoiceClientNavigationOptions,
} from './subscreens/InvoiceClientScreen';
import {
  InvoiceDiscountScreen,
  invoiceDiscountNavigationOptions,
} from './subscreens/InvoiceDiscountScreen';
import { InvoiceInfoScreen, invoiceInfoNavigationOptions } from './subscreens/InvoiceInfoScreen';
import { InvoiceItemScreen, invoiceItemNavigationOptions } from './subscreens/InvoiceItemScreen';
import {
  InvoiceNotesScreen,
  invoiceNotesScreenNavigationOptions,
} from './subscreens/InvoiceNotesScreen';
import { InvoicePhotoScreen, invoicePhotoNavigationOptions } from './subscreens/InvoicePhotoScreen';

/** The open document, and what its screens are opened with. */
export interface OpenDocument {
  /**
   * Holds the live document. The forms read `editor.invoice` each time they are opened, so they
   * start from its present state and not from the one at creation.
   */
  editor: DocumentEditor;
  changes: ChangeHandlers;
  /**
   * Ties the parameters to the route name, so a call with the parameters of another screen doesn't
   * compile.
   */
  navigate: <Name extends RouteName>(name: Name, params: RouteParams[Name]) => void;
  goBack: () => void;
  getIntl: () => IntlShape;
}

/**
 * Some routes may be opened without parameters; `NonNullable` takes that case away, so that
 * `onSubmit` can be looked up in the type.
 */
type Params<Name extends RouteName> = NonNullable<RouteParams[Name]>;

/** A form that changes a part of the document. */
export interface EditorForm<Name extends RouteName> extends RegisteredScreen<Name> {
  /** What the document does with the values. */
  change: (
    document: OpenDocument,
  ) => Params<Name> extends { onSubmit?: infer Change } ? Change : never;
  /**
   * What the form starts with, read from the document as it is now. `partId` names the line or photo that it is about.
   * Nothing, when that is gone.
   */
  params: (
    document: OpenDocument,
    partId?: string,
  ) => Omit<Params<Name>, 'onSubmit' | 'onBack'> | undefined;
  /** Shows the values below the photos and opens the form. A form without one is opened by a section of its own. */
  row?: ComponentType<{ invoice: RInvoice; onPress: () => void }>;
}

/**
 * Each key fixes the type of its own entry: a form registered under another route's name is an
 * error.
 */
type EditorForms = { [Name in RouteName]?: EditorForm<Name> };

/**
 * Without a `partId` nothing matches, since each part has a string for its id.
 */
const withId = (partId: string | undefined) => (part: { remoteId: string }) =>
  part.remoteId === partId;

/**
 * The forms of the editor by their routes. To add one:
 * 1. Write its screen in `subscreens`, with its parameters; `InvoiceNotesScreen.tsx` is a short one to copy.
 * 2. Add it here. With a `row`, the document shows it.
 * 3. Put its texts into `i18n/messages`, and their translations into the catalogs with `scripts/addTexts.mjs`.
 *
 * Navigators then know the screen, and what is typed there comes back after a reload.
 */
export const forms = {
  InvoiceInfoScreen: {
    screen: InvoiceInfoScreen,
    options: invoiceInfoNavigationOptions,
    // Only picks the handler and doesn't call it. It has the type of the screen's `onSubmit` and
    // gets the values once the user submits them. The other forms follow the same pattern.
    change: ({ changes }) => changes.onChangeInvoiceInfo,
    params({ editor: { invoice, docType } }) {
      const { invoiceNo, invoiceDate, dueDate, poNumber, setting } = invoice;
      // `||` replaces any falsy date or term, so a term of 0 also becomes due on receipt, whereas
      // `??` on the other fields replaces only null and undefined. A form must not rely on the
      // date shown here being stored: for an invoice without one it is just the current moment.
      const invoiceInfo = {
        invoiceNumber: invoiceNo ?? null,
        invoiceDate: invoiceDate || new Date().toISOString(),
        invoiceTerms: setting?.termsDay || InvoiceTermTypes.DUE_ON_RECEIPT,
        invoiceDueDate: dueDate ?? null,
        poNumber: poNumber ?? null,
      };
      return { invoiceInfo, docType };
    },
  },

  InvoiceBusinessInfoScreen: {
    screen: BusinessInfoScreen,
    options: businessInfoNavigationOptions,
    change: ({ changes }) => changes.onChangeCompany,
    params({ editor }) {
      const { company, setting } = editor.invoice;
      // The form gets a string for each company field, even when the invoice has no company. The
      // colour is the first one set: that of this document, then the one in the settings, then the
      // default of the theme.
      const businessInfo = {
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
      return { businessInfo };
    },
  },

  NewClientScreen: {
    screen: NewClientScreen,
    options: newClientNavigationOptions,
    // Reads nothing from the document: this form starts empty whether or not the invoice has a
    // client.
    change: ({ changes }) => changes.onSaveFirstClient,
    params: () => ({}),
  },

  InvoiceClientScreen: {
    screen: InvoiceClientScreen,
    options: invoiceClientNavigationOptions,
    change: ({ changes }) => changes.onChangeClient,
    params({ editor: { invoice, docType }, changes }) {
      const { client } = invoice;
      // Without a client there is nothing to edit, and undefined keeps the form from being opened
      // on an empty one.
      return client ? { client, docType, onDelete: changes.onDeleteClient } : undefined;
    },
  },

  InvoiceItemScreen: {
    screen: InvoiceItemScreen,
    options: invoiceItemNavigationOptions,
    change: ({ changes }) => changes.onChangeItem,
    // Unlike the client and photo forms, this one has a result for an unknown id too. With
    // `partId` 'new' and no such line, it gives a default item whose `remoteId` is 'new', so a
    // line that was never stored keeps its key when it is reopened. The id must be spread after
    // the defaults, or theirs would replace it. Without a `partId` the default item keeps its own.
    params: ({ editor: { invoice, docType }, changes }, partId) => ({
      item: invoice.items.find(withId(partId)) ?? {
        ...defaultInvoiceItem(),
        ...(partId && { remoteId: partId }),
      },
      newItem: true,
      setting: invoice.setting ?? {},
      docType,
      onDelete: changes.onDeleteItem,
    }),
  },

  InvoiceDiscountScreen: {
    screen: InvoiceDiscountScreen,
    options: invoiceDiscountNavigationOptions,
    change: ({ changes }) => changes.onChangeDiscount,
    params({ editor }) {
      // An invoice without settings gives three undefined fields here instead of an error.
      const { discountAmount, discountType, discountRate } = editor.invoice.setting ?? {};
      return { discount: { discountAmount, discountType, discountRate } };
    },
  },

  InvoiceTaxesScreen: {
    screen: InvoiceTaxesScreen,
    options: invoiceTaxesNavigationOptions,
    change: ({ changes }) => changes.onChangeTax,
    params({ editor }) {
      const { taxInclusive, taxLabel, taxRate, taxType } = editor.invoice.setting ?? {};
      // Only `taxInclusive` gets a default, so the form has a definite yes or no; the label, rate
      // and type may be undefined.
      return { taxes: { taxInclusive: taxInclusive ?? false, taxLabel, taxRate, taxType } };
    },
  },

  InvoiceDepositScreen: {
    screen: InvoiceDepositScreen,
    options: invoiceDepositNavigationOptions,
    change: ({ changes }) => changes.onChangeDeposit,
    // The settings are copied, so a change to the top level of `deposit` doesn't reach the
    // invoice; spreading a setting that is null gives an empty object. The total is calculated
    // afresh from the invoice and turned into a plain number for the form.
    params: ({ editor: { invoice } }) => ({
      deposit: { ...invoice.setting },
      balanceTotal: calculate(invoice).total.toNumber(),
    }),
  },

  InvoicePhotoScreen: {
    screen: InvoicePhotoScreen,
    options: invoicePhotoNavigationOptions,
    change: ({ changes }) => changes.onChangePhoto,
    params({ editor: { invoice, docType }, changes }, partId) {
      // An unknown or absent id leaves `photo` undefined, and the `&&` below passes that on, so a
      // deleted photo opens no form.
      const photo = invoice.photos.find(withId(partId));
      return photo && { photo, docType, onDelete: changes.onDeletePhoto };
    },
  },

  InvoiceNotesScreen: {
    screen: InvoiceNotesScreen,
    options: invoiceNotesScreenNavigationOptions,
    change: ({ changes }) => changes.onChangeNotes,
    // Passes a copy of the settings, as the deposit form does. The `row` makes this form show in
    // the document itself.
    params: ({ editor: { invoice, docType } }) => ({ settings: { ...invoice.setting }, docType }),
    row: InvoiceNotes,
  },
} satisfies EditorForms;

/**
 * Just the routes registered above: `satisfies` checks the table without widening it to every
 * route name.
 */
export type FormName = keyof typeof forms;

/** Forms that other screens of the document open. When they were cut short, the document opens them again. */
export const formsOfOtherScreens: {
  /**
   * These get the whole unfinished form, not a part id, and do the navigating themselves. That
   * lets one entry open more than one screen, such as a list with a record on top.
   */
  [Name in RouteName]?: (document: OpenDocument, form: Unfinished<DocumentForm>) => void;
} = {
  InvoiceEmailScreen({ navigate }, form) {
    // The unfinished form calls the document `documentId`, while the email screen expects
    // `invoiceRemoteId`. `withOrigin` adds what was typed to the parameters.
    const { documentId: invoiceRemoteId, docType, emailType = '' } = form;
    navigate('InvoiceEmailScreen', withOrigin({ invoiceRemoteId, docType, emailType }, form));
  },
  InvoicePaymentScreen: (document, { typed }) => openPaymentList(document, typed),
  ManagePaymentScreen: reopenPaymentRecord,
  ManageHistoricalPaymentScreen: reopenPaymentRecord,
};
