import { registerScreens } from '../../navigation/screenRegistry';
import {
  PaymentMethodSelectorScreen,
  paymentMethodSelectorNavigationOptions,
} from '../payments/methods/PaymentMethodSelectorScreen';
import { BusinessInfoScreen, businessInfoNavigationOptions } from './BusinessInfoScreen';
import { DefaultEmailScreen, defaultEmailNavigationOptions } from './DefaultEmailScreen';
import { DefaultNotesScreen, defaultNotesNavigationOptions } from './DefaultNotesScreen';
import { InvoiceNumberScreen, invoiceNumberNavigationOptions } from './InvoiceNumberScreen';
import { InvoiceTaxesScreen, invoiceTaxesNavigationOptions } from './InvoiceTaxesScreen';
import { LocaleScreen, localeNavigationOptions } from './LocaleScreen';
import { RenameFieldsScreen, renameFieldsNavigationOptions } from './RenameFieldsScreen';
import { SettingsScreen, settingsNavigationOptions } from './SettingsScreen';

const businessInfo = { screen: BusinessInfoScreen, options: businessInfoNavigationOptions };

export const registerSettingsScreens = (): void =>
  registerScreens({
    SettingsScreen: { screen: SettingsScreen, options: settingsNavigationOptions },
    BusinessInfoScreen: businessInfo,
    InvoiceBusinessInfoScreen: businessInfo,
    PaymentMethodSelectorScreen: {
      screen: PaymentMethodSelectorScreen,
      options: paymentMethodSelectorNavigationOptions,
    },
    InvoiceTaxesScreen: { screen: InvoiceTaxesScreen, options: invoiceTaxesNavigationOptions },
    InvoiceNumberScreen: { screen: InvoiceNumberScreen, options: invoiceNumberNavigationOptions },
    RenameFieldsScreen: { screen: RenameFieldsScreen, options: renameFieldsNavigationOptions },
    LocaleScreen: { screen: LocaleScreen, options: localeNavigationOptions },
    DefaultEmailScreen: { screen: DefaultEmailScreen, options: defaultEmailNavigationOptions },
    DefaultNotesScreen: { screen: DefaultNotesScreen, options: defaultNotesNavigationOptions },
  });
