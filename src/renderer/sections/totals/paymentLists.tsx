import type { ReactNode } from 'react';
import { Big } from '../../../domain/decimal';
import { parseDate } from '../../../domain/dateTexts';
import type { PaymentRecord } from '../../../domain/universalInvoice';
import { getUpcomingPaymentAmount } from '../../../domain/calculation';
import { useInvoice, useStyleSheet } from '../../drawing';
import { CurrencyAmount } from '../../fields/CurrencyAmount';
import { DateText } from '../../fields/DateText';
import { usePayments } from '../../fields/payments';
import { type LabelRef, labels, useLabels } from '../../labels';
import { BoxComponent } from '../../primitives/boxes';
import { TextComponent } from '../../primitives/text';
import { ShowOnLarge, ShowOnMedium, ShowOnSmall } from '../../primitives/widths';
import type { Rules } from '../../styles/styleSheet';

const GREY = '#757575';

const methodLabels: ReadonlyMap<unknown, LabelRef> = new Map([
  ['card', labels.invoice.card],
  ['cash', labels.invoice.cash],
  ['check', labels.invoice.check],
  ['bank', labels.invoice.bankPayment],
  ['creditCard', labels.invoice.creditCard],
  ['paypal', labels.invoice.paypal],
  ['stripe', labels.invoice.stripe],
  ['cheque', labels.invoice.chequePayment],
  ['mobilePaymentApp', labels.invoice.mobilePaymentApp],
  ['peerToPeer', labels.invoice.peerToPeer],
  ['pointOfSale', labels.invoice.pointOfSale],
  ['debit', labels.invoice.debit],
]);

const listRules: Rules = [
  ['', 'width:100%;border-collapse:collapse;border-spacing:0;'],
  ['', 'padding-bottom:0!important;', '& tr:last-child td'],
];

const ListTable = ({ children }: { children: ReactNode }) => (
  <table className={useStyleSheet().classFor(listRules)}>
    <tbody>{children}</tbody>
  </table>
);

type CellProps = { own?: string; colSpan?: number; children?: ReactNode };

const Cell = ({ own = '', ...props }: CellProps) => (
  <td
    className={useStyleSheet().classFor([['', `padding:0;vertical-align:baseline;${own}`]])}
    {...props}
  />
);

const grey = `color:${GREY};`;
// Beside a long name or transaction number, neither an amount nor a day may break.
const figure = 'white-space:nowrap;padding-left:0.625rem;';

function CompletedPayment({ payment }: { payment: PaymentRecord }) {
  const { getLabel } = useLabels();
  const { amount, surcharge, method, provider, transactionId, date, payerObj } = payment;
  const methodText = getLabel(methodLabels.get(method) ?? labels.invoice.otherPayment) || 'Other';
  return (
    <ListTable>
      <tr>
        <Cell own="text-align:left;">
          <TextComponent data-selector="payment-label" fontSize="0.75rem">
            {payment.label || getLabel(labels.invoice.payment)}
          </TextComponent>
        </Cell>
        <Cell own={figure}>
          <CurrencyAmount negative amount={new Big(amount ?? 0).minus(surcharge ?? 0)} />
        </Cell>
      </tr>
      <tr>
        <Cell own={`text-align:left;${grey}`}>
          <TextComponent data-selector="method-and-transaction-id" fontSize="0.875rem">
            {`${methodText} ${provider ? `- ${transactionId ?? ''}` : ''}`}
          </TextComponent>
        </Cell>
        <Cell own={figure + grey}>
          <TextComponent fontSize="0.875rem">
            <DateText date={date && parseDate(date)} />
          </TextComponent>
        </Cell>
      </tr>
      {surcharge ? (
        <tr>
          <Cell own={`text-align:left;${grey}`}>
            <TextComponent fontSize="0.75rem">
              {getLabel(labels.invoice.onlinePaymentFee)}
            </TextComponent>
          </Cell>
          <Cell own={figure + grey}>
            <TextComponent fontSize="0.75rem">
              <CurrencyAmount amount={surcharge} />
            </TextComponent>
          </Cell>
        </tr>
      ) : null}
      <tr>
        <Cell own={`text-align:right;${grey}`} colSpan={2}>
          <TextComponent fontSize="0.75rem">{payerObj?.email}</TextComponent>
        </Cell>
      </tr>
    </ListTable>
  );
}

export function CompletedPaymentsList() {
  const { completedPayments } = usePayments();
  return completedPayments.map((payment, index) => (
    <BoxComponent
      className="payment-details"
      pl="0.625rem"
      pb="0.625rem"
      key={payment.objectId || index}
    >
      <CompletedPayment payment={payment} />
    </BoxComponent>
  ));
}

const InEachWidth = ({ children }: { children: ReactNode }) => (
  <>
    <ShowOnLarge>{children}</ShowOnLarge>
    <ShowOnMedium>{children}</ShowOnMedium>
    <ShowOnSmall>{children}</ShowOnSmall>
  </>
);

export const CompletedPaymentsBlock = ({ leftPadding }: { leftPadding?: boolean }) => (
  <BoxComponent pl={leftPadding ? '0.625rem' : '0'}>
    <InEachWidth>
      <CompletedPaymentsList />
    </InEachWidth>
  </BoxComponent>
);

function UpcomingPayment({ payment }: { payment: PaymentRecord }) {
  const invoice = useInvoice();
  const { getLabel } = useLabels();
  return (
    <tr>
      <Cell own="text-align:left;padding-bottom:0.625rem;">
        <div>
          <TextComponent data-selector="payment-label" fontSize="0.75rem">
            {payment.label || getLabel(labels.invoice.payment)}
          </TextComponent>
        </div>
        {payment.dueDate ? (
          <div>
            <TextComponent color={GREY} fontSize="0.75rem">
              {`${getLabel(labels.invoice.due)} `}
              <DateText date={parseDate(payment.dueDate)} />
            </TextComponent>
          </div>
        ) : null}
      </Cell>
      <Cell own={`${figure}text-align:right;vertical-align:top;`}>
        <CurrencyAmount amount={getUpcomingPaymentAmount(invoice, payment)} />
      </Cell>
    </tr>
  );
}

export function UpcomingPaymentsList() {
  const { upcomingPayments } = usePayments();
  if (!upcomingPayments.length) return null;
  return (
    <BoxComponent className="upcoming-payments" pl="0.625rem">
      <ListTable>
        {upcomingPayments.map((payment, index) => (
          <UpcomingPayment payment={payment} key={payment.objectId || index} />
        ))}
      </ListTable>
    </BoxComponent>
  );
}

export const UpcomingPaymentsBlock = () => (
  <InEachWidth>
    <UpcomingPaymentsList />
  </InEachWidth>
);
