import { ActionSheetHost } from './actionSheet/ActionSheetHost';
import { AlertHost } from './dialogs/AlertHost';

/** Shows what the kit's services are asked for. Mounted once, inside the theme provider. */
export function KitHosts() {
  return (
    <>
      <ActionSheetHost />
      <AlertHost />
    </>
  );
}
