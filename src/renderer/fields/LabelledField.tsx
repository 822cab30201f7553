import type { ReactNode } from 'react';
import { BoldLabel, LabelledFieldLabel, LabelledFieldValue } from '../primitives/headings';

/** A value under its label; a label alone keeps its place above an empty value. */
export function LabelledField({
  name,
  label,
  children,
}: {
  name: string;
  label?: string;
  children?: ReactNode;
}) {
  if (!children && !label) return null;
  return (
    <div data-selector={name}>
      {label ? (
        <LabelledFieldLabel data-selector={`${name}-label`}>
          <BoldLabel>{label}</BoldLabel>
        </LabelledFieldLabel>
      ) : null}
      <LabelledFieldValue data-selector={`${name}-value`}>{children}</LabelledFieldValue>
    </div>
  );
}
