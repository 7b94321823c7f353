// What the banner with the expected subsidy explains.
const lines = [
  '为了更好的促进消费，实现消费增值，让我们一起来了解一下消费补贴奖励规则<br>',
  '1、消费后获得该商品的补贴奖励',
  '2、每月少于13个补贴，消费积分不能兑现',
  '3、每月超出13个补贴，消费积分即可兑现<br>',
  '注意：每月少于13个补贴，本月积分将重新统计<br>',
  '消费省钱通过每月刚需消费，来实现消费增值，让每一笔消费都能为自己带来更多的优惠福利！',
]

export const subsidyRules = {
  title: '消费补贴规则',
  html: `　　${lines.map((line) => `${line}<br>`).join('')}`,
  button: '我明白了',
}
