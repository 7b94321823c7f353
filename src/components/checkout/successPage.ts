// What follows the payment of a page that has nothing left to do.
import { openPage } from '@/framework/navigation'
import { onceInFront } from '@/framework/onceInFront'
import { usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { showNone } from '@/framework/toast'

/** The success page takes this page's place. Who has left it or opened another one meanwhile reads a toast first. */
export function useSuccessPage() {
  const page = usePage()
  const replace = onceInFront((oid: string) => openPage('pagesCart/pay/paysuccess', { oid }, 'replace'))
  return (oid: string) => {
    if (top.value !== page) showNone('订单支付成功')
    replace(oid)
  }
}

/** As `useSuccessPage`, where somebody else has paid: the order takes this page's place. */
export const useOrderPage = () =>
  onceInFront((osn: string) => openPage('pagesOrder/index/item', { osn }, 'replace'))
