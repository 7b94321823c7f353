// Car-moving codes: the owner keeps them, a stranger reaches the owner through them.
import type { Car, CarCode } from '@/api/codes'
import type { User } from '../account/userRecords'
import { add, byId, timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { open, refuse, type Topic } from '../core/topic'
import { sendNotice } from '../host/notices'
import { book } from '../wallet/ledger'
import { carTables } from './carRecords'

/** How long a car that was looked up stands for its owner, in milliseconds. */
const lookUpLife = 30 * 60_000

/**
 * A sticker can be bound before its car is described. The empty plate marks such a record, and
 * searches by plate and the backstage list pass over it until AddCar fills it in.
 */
const blankCar = { carNum: '', carName: '', carType: '', carPhone: '' }

const addCar = (db: Db, LoginAuthId: number, fields: Car & Pick<CarCode, 'carPhone'>) =>
  add(db.cars, { ...fields, LoginAuthId, CreateTime: timeNow(db) })

/**
 * Hands back the stored record itself, which AddCar then changes in place. An admin passes for any
 * car.
 */
function ownCar(db: Db, user: User, Id: number) {
  const car = byId(db.cars, Id) ?? refuse('挪车码不存在')
  return car.LoginAuthId === user.Id || user.IsAdmin ? car : refuse('这不是您的挪车码')
}

/** What a stranger may know: never the phone number. A car that is still to be described has no plate. */
function lookUp(db: Db, visitor: User | undefined, carId: number): Car {
  const { carNum, carName, carType } = byId(db.cars, carId) ?? refuse('挪车码不存在')
  // Each look-up overwrites the one before, so one car at a time stands for a visitor. Without an
  // account nothing is remembered, and a text message must then name its receiver by `cid`.
  if (visitor) db.carLookUps[visitor.Id] = { carId, time: db.now() }
  return { carNum, carName, carType }
}

function lastLookedUp(db: Db, visitor: User | undefined) {
  const last = visitor && db.carLookUps[visitor.Id]
  // The limit itself is already too late: after exactly 1,800,000 ms the car no longer counts.
  return last && db.now() - last.time < lookUpLife ? byId(db.cars, last.carId) : undefined
}

/** An owner answers only who has written to him. */
function checkReply(db: Db, from: number, to: number) {
  // The search runs against the direction of the reply: for 101 to answer 123, a message from 123
  // to 101 must be stored. Either channel will do, and the message isn't used up, so it permits
  // further replies.
  const isReply = db.carMessages.some((message) => message.from === to && message.to === from)
  if (!isReply) refuse('对方没有通知过您挪车')
}

/** A notice opens the page on which the owner replies; his answer only shows the car again. */
function sendMessage(db: Db, car: CarCode, from: number, to: number, Content: string) {
  // Stored before the notice goes out, because the link carries the new message's Id. If 123
  // writes to owner 101 and the message gets Id 7, the link ends in `cid=123&callid=7`; the
  // owner's reply has no `callid`.
  const { Id } = add(db.carMessages, { from, to, channel: 'wechat', Content })
  const replies = to === car.LoginAuthId ? `&callid=${Id}` : ''
  sendNotice(db, '挪车通知', Content, `/pagesMovecode/index/index?id=${car.Id}&cid=${from}${replies}`)
}

/** The owner of the code pays for it, whichever way it goes. */
function sendText(db: Db, owner: User, from: number, to: number, Content: string) {
  // Checked before anything is written, so a refusal leaves balance and messages as they were.
  if (owner.balances.SmsSurplusCount < 1)
    refuse(from === owner.Id ? '您的短信已经用完' : '车主的短信已经用完')
  book(db, owner, 'SmsSurplusCount', -1, '挪车短信通知')
  add(db.carMessages, { from, to, channel: 'sms', Content })
}

export const cars: Topic = {
  tables: carTables,
  endpoints: {
    'MoveCar/AddCar': (db, user, request) => {
      const fields = {
        carNum: text(request.carNum),
        carName: text(request.carName),
        carType: text(request.carType),
        carPhone: text(request.carPhone),
      }
      // The length counts characters, the Chinese one included: 苏B8K526 has 7.
      if (![7, 8].includes(fields.carNum.length)) refuse('请输入正确的车牌号')
      if (Object.values(fields).includes('')) refuse('请填写完整的车辆信息')
      const edited = number(request.Id) ? ownCar(db, user, number(request.Id)) : undefined
      // Only the user's own cars are compared, so two users may register the same plate. A car
      // saved again under its own plate finds itself and passes.
      const twin = db.cars.find((car) => car.LoginAuthId === user.Id && car.carNum === fields.carNum)
      if (twin && twin !== edited) refuse('该车牌已经生成过挪车码')
      if (edited) Object.assign(edited, fields)
      else addCar(db, user.Id, fields)
    },

    'MoveCar/GetCarCodeList': (db, user) => ({
      listCar: db.cars.filter(({ LoginAuthId }) => LoginAuthId === user.Id).reverse(),
    }),

    'MoveCar/BindScannum': (db, user, { Scannum, Id }) => {
      const sticker =
        db.stickers.find((one) => one.kind !== 'wifi' && one.Scannum === text(Scannum)) ??
        refuse('这不是柚栈的实物码')
      if (sticker.used) refuse('该实物码已经被绑定')
      // The car is settled before the sticker is marked, so a refusal by ownCar leaves the sticker
      // free. Without an Id a blank car is added for the owner to describe later.
      const car = number(Id) ? ownCar(db, user, number(Id)) : addCar(db, user.Id, blankCar)
      sticker.used = true
      sticker.carId = car.Id
    },

    /** No link may name a stranger, who would pay for the notices. Only the owner's reply names somebody else. */
    'MoveCar/GetCarInfo': open((db, visitor, { Id, Cid }) => {
      const owner = byId(db.cars, number(Id))?.LoginAuthId
      // For car 1 of owner 101, a Cid of 101 passes for everybody and a Cid of 123 only when 101
      // himself asks. An unknown car has no owner, which equals a visitor without an account;
      // lookUp then refuses it.
      if (number(Cid) && ![number(Cid), visitor?.Id].includes(owner)) refuse('挪车码不存在')
      return lookUp(db, visitor, number(Id))
    }),

    'MoveCar/GetScaNumInfo': open((db, visitor, { scannum }) => {
      const sticker = db.stickers.find(({ Scannum }) => Scannum === text(scannum)) ?? refuse('挪车码不存在')
      return lookUp(db, visitor, sticker.carId ?? refuse('该实物码还没有绑定车辆'))
    }),

    'MoveCar/SendSmsInfo': open((db, visitor, { cid }) => {
      const last = lastLookedUp(db, visitor)
      const to = number(cid)
      // This is a reply only if the car looked up last is the sender's own and `cid` names
      // somebody else. Otherwise `cid` is taken for the owner, and 0 falls back on the last car.
      if (visitor && last?.LoginAuthId === visitor.Id && to && to !== visitor.Id) {
        checkReply(db, visitor.Id, to)
        return sendText(db, visitor, visitor.Id, to, '车主正在赶过来挪车，请稍等。')
      }
      const car = to ? db.cars.find(({ LoginAuthId }) => LoginAuthId === to) : last
      const owner = byId(db.users, car?.LoginAuthId ?? 0) ?? refuse('没有找到车主')
      sendText(db, owner, visitor?.Id ?? 0, owner.Id, '您的爱车阻挡了交通，请尽快前往挪车。')
    }),

    /** To the owner; or from the owner, as a reply to somebody who wrote. */
    'MoveCar/SendMessageCar': open((db, visitor, request) => {
      const from = visitor?.Id ?? 0
      const carId = number(request.Id) || db.carLookUps[from]?.carId || 0
      const named = db.cars.filter(({ carNum }) => carNum && carNum === text(request.CarNum))
      // The plate must match in any case; the Id only chooses among cars that share it, and the
      // first of them is taken if the Id fits none.
      const car = byId(named, carId) ?? named[0] ?? refuse('挪车码不存在')
      // Only the owner can pick a receiver. A `UserId` sent by anyone else is ignored and the
      // notice goes to the owner.
      const to = (car.LoginAuthId === from && number(request.UserId)) || car.LoginAuthId
      if (to !== car.LoginAuthId) checkReply(db, from, to)
      const receiver = byId(db.users, to)
      if (!receiver?.PubNumberSubscribe) refuse('对方还没有开启微信通知')
      sendMessage(db, car, from, receiver.Id, text(request.Content))
    }),
  },
  backstage: [
    {
      group: '其他用户',
      title: '扫码通知挪车',
      cases: (db) =>
        db.cars.filter(({ carNum }) => carNum).map(({ Id, carNum }) => ({ id: Id, about: carNum })),
      run(db, id) {
        const car = byId(db.cars, Number(id)) ?? refuse('挪车码不存在')
        // The sender must have notices switched on, or the owner's reply to him would be refused.
        const sender = db.users.find(
          ({ Id, PubNumberSubscribe }) => PubNumberSubscribe && Id !== car.LoginAuthId,
        )
        const Content = '您的爱车在蠡湖公园阻挡了交通，请麻烦来挪一下车，收到点击回复我！'
        sendMessage(db, car, sender?.Id ?? 0, car.LoginAuthId, Content)
      },
    },
  ],
  start(db) {
    addCar(db, 101, { carNum: '苏B8K526', carName: '林先生', carType: '小型汽车', carPhone: '13900000101' })
  },
}
