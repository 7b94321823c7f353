// The platform's agreements and notices, by their Id.
import { byId } from '../core/db'
import { number } from '../core/fields'
import { open, type Topic } from '../core/topic'
import { helpArticle } from '../parcels/help'

/**
 * Answers a request for an agreement or notice by its Id. A stored article wins, then a help
 * article, and last a page generated from the titles in this table. The contracts list in the
 * feeds pages through the same table.
 */
export const agreements: Record<number, string> = {
  132: '用户服务协议',
  133: '隐私政策',
  134: '推广使用协议',
  135: '店长经营规范',
  2138: '代售协议',
  2139: '秒杀支付协议',
  2140: '店长经营规范',
  2141: '带货支付协议',
  2142: '余额充值协议',
  2153: '消费金充值协议',
  2155: '消费金预约协议',
  2156: '销售带货合同',
  2157: '劳务合同',
  2158: '商家合作协议',
  2159: '经营规范协议',
  2161: '柚栈用户协议',
  2162: '隐私协议',
  2167: '柚栈农场协议',
  2168: '出售协议',
  2169: '订购协议',
}

const agreement = (title: string) => ({
  Article_Title: title,
  Article_Content: `<h3>${title}</h3>
<p>欢迎使用柚栈。使用相关服务前，请您阅读并理解本协议。</p>
<p><b>一、服务内容</b><br>柚栈为您提供商品购买、本地生活、积分与补贴等服务，具体以页面展示为准。</p>
<p><b>二、账号与安全</b><br>请妥善保管登录密码和支付密码，不要把验证码告诉他人。</p>
<p><b>三、个人信息</b><br>我们只收集提供服务所需的信息，您可以随时查看、更正或注销。</p>
<p><b>四、联系我们</b><br>如有疑问，请在“我的”页面联系官方客服。</p>`,
})

/**
 * An Id that none of the three sources knows still gets a page, under the general title 服务协议; Id
 * 133 would get 隐私政策 if no article has that Id.
 */
export const content: Topic = {
  endpoints: {
    'Public/ArticleInfo/GetXieyiArticleInfo': open((db, _user, { Id }) => ({
      ArticleInfo:
        byId(db.articles, number(Id)) ??
        helpArticle(number(Id)) ??
        agreement(agreements[number(Id)] ?? '服务协议'),
    })),
  },
}
