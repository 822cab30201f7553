import { useEffect, useRef, useState } from 'react';
import { type FormState, TextField, useField } from '../../../components/form';
import { SuggestionPanel } from '../../../components/lists';
import { Row } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { localeStore } from '../../../i18n/localeStore';
import { contacts } from '../../../platform/contacts';
import type { DeviceContact } from '../../../platform/contacts.types';
import { fullName, matchingContacts } from './contactValues';

/** The device's contacts whose names hold the text, while it is being typed. */
function useContactSuggestions(form: FormState, name: string) {
  const typed = String(useField(form, name).value ?? '');
  const [isOpen, setOpen] = useState(false);
  const [found, setFound] = useState<readonly DeviceContact[]>([]);
  const isDenied = useRef(!contacts.canSearch);

  useEffect(() => {
    if (isDenied.current) return;
    contacts.requestAccess().then(
      isGranted => {
        isDenied.current = !isGranted;
      },
      () => {
        isDenied.current = true;
      },
    );
  }, []);

  useEffect(() => {
    if (!isOpen || !typed || isDenied.current) return undefined;
    let isCurrent = true;
    contacts.search(typed).then(
      all => {
        if (isCurrent) setFound(matchingContacts(all, typed, localeStore.locale));
      },
      () => {
        isDenied.current = true;
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [isOpen, typed]);

  return { shown: isOpen && typed ? found : [], setOpen };
}

interface Props {
  form: FormState;
  clientNameField: string;
  placeholder: string;
  autoFocus?: boolean;
  onContactPress: (contact: DeviceContact) => void;
}

const BELOW_FIELD = 48;

/** A client's name, which the device's contacts may know. Its section has to hold the suggestions too. */
export function ClientNameWithAutofill({
  form,
  clientNameField,
  placeholder,
  autoFocus,
  onContactPress,
}: Props) {
  const { shown, setOpen } = useContactSuggestions(form, clientNameField);
  return (
    <>
      <TextField
        form={form}
        name={clientNameField}
        placeholder={placeholder}
        accessibilityLabel="Client name field"
        autoCapitalize="words"
        autoFocus={autoFocus}
        onChangeText={() => setOpen(true)}
        onBlur={() => setOpen(false)}
      />
      {shown.length > 0 ? (
        <SuggestionPanel
          top={BELOW_FIELD}
          isFull={shown.length >= 4}
          onClose={() => setOpen(false)}
        >
          {shown.map(contact => (
            <Row
              key={contact.id}
              clickable
              list
              separator
              accessibilityLabel={`Autofill contact ${contact.givenName ?? ''}`}
              onPress={() => {
                setOpen(false);
                onContactPress(contact);
              }}
              left={
                <>
                  <Text>{fullName(contact)}</Text>
                  {contact.emails[0] ? <SecondaryText>{contact.emails[0]}</SecondaryText> : null}
                </>
              }
            />
          ))}
        </SuggestionPanel>
      ) : null}
    </>
  );
}
