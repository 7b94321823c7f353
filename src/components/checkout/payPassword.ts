/** After a lost answer, while no record shows which password counts. */
export const payPasswordUnsure = (isFirst = false) =>
  isFirst
    ? '没有收到结果，支付密码可能已经设置。付款时请用刚才的密码'
    : '没有收到结果，支付密码可能已经修改。付款时请先试新密码，不正确再用原密码'
