/** After a change without an answer: no record shows which password counts. */
export const payPasswordUnsure = '没有收到结果，支付密码可能已经修改。付款时请先试新密码，不正确再用原密码'
