import type { ComponentType } from 'react';

/** Buttons below the page that other areas draw, with what each is given. */
interface PreviewButtons {
  /** Opens the choice of design and colour. */
  InvoiceTemplateButton: { onPress: () => void };
}

type Provided = { [Name in keyof PreviewButtons]?: ComponentType<PreviewButtons[Name]> };

const provided: Provided = {};

/** Called at start-up by the areas that have them; until then their places stay empty. */
export const providePreviewButtons = (buttons: Provided): void =>
  void Object.assign(provided, buttons);

export function LateButton<Name extends keyof PreviewButtons>({
  name,
  ...props
}: { name: Name } & PreviewButtons[Name]) {
  const Button = provided[name] as ComponentType<object> | undefined;
  return Button ? <Button {...props} /> : null;
}
