// Car-moving codes and pet codes, and the notices that reach their owners.
import type { Flag } from './goods'
import type { NoFields, Outcome } from './reply'

/** The goods that are printed codes. */
export const StickerGoods = { car: 47, wifi: 48, pet: 55 } as const

export const carTypes = ['小型汽车', '大型客车', '工程车', '卡车']

export interface Car {
  /** The plate. */
  carNum: string
  /** The owner's name. */
  carName: string
  /** One of `carTypes`. */
  carType: string
}

export interface CarCode extends Car {
  Id: number
  /** The owner. */
  LoginAuthId: number
  carPhone: string
  CreateTime: string
}

/** What the code pages earn, in yuan. */
export interface CodeSubsidy {
  /** Waiting to be claimed. */
  ShareReward: number
  /** Claimed so far. */
  Commission_Total: number
  /** The user has clocked in today. */
  IsJihuo: boolean
}

export interface CodeAccount extends CodeSubsidy {
  /** Call minutes and text messages: left, and used. */
  TelSurplusCount: number
  SmsSurplusCount: number
  TelAllCount: number
  SmsAllCount: number
  yestyesterdayBill: number
}

export interface NoticePackage {
  /** Bought as the `LevelId` of `UserInfo/UpgradeCommission`. */
  Id: number
  /** The price in yuan. */
  OriginalPrice: number
  /** Text messages. */
  DownCount: number
  /** Call minutes, in spite of its name. */
  PresentPrice: number
}

/** `petType` is the index. */
export const petTypes = ['狗狗', '猫猫', '异宠']
export const PetType = { none: -1, dog: 0 } as const
export const PetSex = { male: 0, female: 1 } as const
export const Sterilised = { yes: 0, no: 1 } as const

export interface PetPhoto {
  iurl: string
}

export interface PetRegion {
  Province: string
  City: string
  Area: string
}

export interface Pet extends PetRegion {
  /** 0 creates a record. */
  Id: number
  UserId: number
  petName: string
  /** The breed. */
  petVar: string
  petType: number
  /** The type's name. */
  petTName: string
  petBirthDate: string
  petHomeDate: string
  petSex: number
  petIsSterilization: number
  /** The dog licence. */
  dogCredNo: string
  /** JSON: a list of `PetPhoto`. */
  imgs: string
  isImmune: Flag
  immuneNo: string
  immuneImg: string
  /** The owner's name. */
  petMaster: string
  phone: string
  address: string
}

export interface LostPet extends PetRegion {
  UserId: number
  petId: number
  petName: string
  lossDate: string
  loseAddress: string
  /** JSON: a list of `PetPhoto`. */
  imgs: string
  describes: string
  isReward: boolean
  /** Yuan as typed; 0 when nothing was typed. */
  rewardPrice: string | 0
}

/** Ids taken from a link are sent as text. */
type LinkId = string | number

export interface CodesEndpoints {
  /** `Id` 0 creates a code. */
  'MoveCar/AddCar': { takes: Car & { Id: number; UserId: number; carPhone: string }; answers: Outcome }
  'MoveCar/GetCarCodeList': {
    takes: { UserId: number; DailiId: 0; PageIndex: '1'; Content: '' }
    answers: Outcome & { listCar: CarCode[] }
  }
  /** Binds a printed code to the car `Id`, or without one to a new, empty record. */
  'MoveCar/BindScannum': { takes: { Scannum?: string; UserId: number; Id?: number }; answers: Outcome }
  /** The car of a code; `Cid` is its owner, or for the owner whom he answers, and `Uid` the visitor. */
  'MoveCar/GetCarInfo': { takes: { Id?: LinkId; Cid?: LinkId; Uid?: number }; answers: Outcome & Car }
  /** The car of a printed code. */
  'MoveCar/GetScaNumInfo': { takes: { Id: 0; Cid: 0; Uid?: number; scannum: string }; answers: Outcome & Car }
  /** A text message from the visitor `uid` to the owner `cid`; 0 for a printed code, which names none. */
  'MoveCar/SendSmsInfo': { takes: { cid: LinkId; uid: number; Mobile: string }; answers: Outcome }
  /** A message through the official account, from `SUserId` to `UserId`. */
  'MoveCar/SendMessageCar': {
    takes: { Id: LinkId; Cid: LinkId; UserId: LinkId; SUserId: number; CarNum: string; Content: string }
    answers: Outcome
  }
  /** `Id` is the user. */
  'MoveCar/GetManager': { takes: { Id: number }; answers: Outcome & CodeAccount }
  'MoveCar/GetChongzhi': { takes: NoFields; answers: Outcome & { chongzhi: NoticePackage[] } }

  /** Saves a pet. With `UserId` alone it lists the user's pets, each named in `petTName`. */
  'PetCode/AddPet': {
    takes: Pet | { UserId: number }
    answers: Outcome & { ListPetName?: Pick<Pet, 'Id' | 'petTName'>[] }
  }
  'PetCode/AddlossPet': { takes: LostPet; answers: Outcome }
}
