import { animateNextLayoutChange } from '../../../components/animateNextLayoutChange';
import { ask } from '../../../components/ask';
import { logError } from '../../../diagnostics/logError';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { dateToString } from '../../../domain/dateTexts';
import { appMessages, invoiceMessages } from '../../../i18n/messages';
import type { RInvoicePhoto, RInvoiceSetting } from '../../../models/database';
import { markDeleted } from '../../../models/photos';
import { getPlatform } from '../../../platform/platformHelpers';
import { uuid } from '../../../platform/uuid';
import { isSame } from '../../../models/merging/values';
import type { ChangeContext } from './context';
import { save } from './context';

const trackPhoto = (action: 'update' | 'delete', { name, description }: RInvoicePhoto) =>
  void trackEvent({
    name: 'invoice-photo',
    meta: {
      platform: getPlatform(),
      action,
      ...(name && { description: name }),
      ...(description && { additionalDetails: description }),
    },
  });

/** Photos, signature and notes. */
export function attachmentChanges(context: ChangeContext) {
  const { editor, getIntl } = context;

  const changeSwitch = (fields: Partial<RInvoiceSetting>) => {
    if (editor.updateSetting(fields)) save(context);
  };

  return {
    onAddPhoto(photo: RInvoicePhoto): void {
      const { photos } = editor.invoice;
      if (photos.some(({ remoteId }) => remoteId === photo.remoteId)) {
        void logError(new Error('Tried adding the same new photo twice'), 'photo');
        return;
      }
      editor.update({ photos: [...photos, photo] });
      save(context);
    },

    /** Also while the picture itself is only on another device. */
    onChangePhoto({ remoteId, photoRemoteId, name, description }: RInvoicePhoto) {
      const link = { remoteId, photoRemoteId, name, description };
      editor.update({
        photos: editor.invoice.photos.map(photo =>
          photo.remoteId === remoteId && !isSame(photo, link) ? link : photo,
        ),
      });
      save(context);
      trackPhoto('update', link);
    },

    async onDeletePhoto(photo: RInvoicePhoto, fromSubScreen: boolean): Promise<void> {
      const intl = getIntl();
      const position = editor.invoice.photos.findIndex(
        ({ remoteId }) => remoteId === photo.remoteId,
      );
      const description =
        photo.name || `${intl.formatMessage(invoiceMessages.photoTitle)} #${position + 1}`;
      const isConfirmed = await ask(intl, {
        message: intl.formatMessage(invoiceMessages.deletePhotoMessage, { description }),
        yes: appMessages.delete,
        isDestructive: true,
      });
      if (!isConfirmed) return;
      if (!fromSubScreen) animateNextLayoutChange();
      editor.update({
        photos: editor.invoice.photos.filter(({ remoteId }) => remoteId !== photo.remoteId),
      });
      save(context);
      trackPhoto('delete', photo);
      if (fromSubScreen) context.goBack();
      markDeleted(photo.photoRemoteId);
    },

    async onSaveSignature(signatureId: string): Promise<void> {
      editor.update({ signature: signatureId || null, signDate: dateToString(new Date()) });
      save(context);
    },

    async onDeleteSignature(): Promise<void> {
      editor.update({ signature: null, signDate: null });
      save(context);
    },

    onPressClientSignature: (estimateSignatureRequired: boolean) =>
      changeSwitch({ estimateSignatureRequired }),

    onPressAcornFinancing: (acornFinancing: boolean) => changeSwitch({ acornFinancing }),

    /** Only the note: whatever else was set while it was being written stays. */
    onChangeNotes({ comment }: Pick<RInvoiceSetting, 'comment'>): void {
      const setting = editor.invoice.setting ?? { remoteId: uuid() };
      editor.update({ setting: { ...setting, comment: comment ?? null } });
      save(context);
    },
  };
}
