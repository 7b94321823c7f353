// Pet records and the notices about lost pets.
import { PetSex, petTypes, Sterilised, type LostPet, type Pet } from '@/api/codes'
import type { User } from '../account/userRecords'
import { add, byId, type Db } from '../core/db'
import { flag, number, records, text, type Fields } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import { sentAmount } from '../wallet/amounts'

const petTables = () => ({
  pets: [] as Pet[],
  lostPets: [] as (LostPet & { Id: number })[],
})

declare module '../core/db' {
  interface Db extends ReturnType<typeof petTables> {}
}

/**
 * The limit applies to new records alone; somebody who has two pets can still edit both.
 */
const freeCodes = 2

const regionOf = ({ Province, City, Area }: Fields) => ({
  Province: text(Province),
  City: text(City),
  Area: text(Area),
})

/**
 * Only the address of each picture is kept, as JSON text; no pictures give an empty list.
 */
const photosOf = ({ imgs }: Fields) => JSON.stringify(records(imgs).map(({ iurl }) => ({ iurl: text(iurl) })))

/**
 * Reads the whole form, so an edit replaces all of these fields and not just the changed ones.
 * `Id` and `UserId` are left out on purpose: the edit merges this into the stored pet, which must
 * keep its number and owner even when an admin saves it.
 */
const readPet = (request: Fields): Omit<Pet, 'Id' | 'UserId'> => ({
  ...regionOf(request),
  petName: text(request.petName) || refuse('请填写宠物名称'),
  petVar: text(request.petVar),
  petType: number(request.petType),
  petTName: petTypes[number(request.petType)] ?? refuse('请选择宠物类型'),
  petBirthDate: text(request.petBirthDate),
  petHomeDate: text(request.petHomeDate),
  petSex: number(request.petSex),
  petIsSterilization: number(request.petIsSterilization),
  dogCredNo: text(request.dogCredNo),
  imgs: photosOf(request),
  isImmune: Number(flag(request.isImmune)),
  immuneNo: text(request.immuneNo),
  immuneImg: text(request.immuneImg),
  petMaster: text(request.petMaster),
  phone: text(request.phone),
  address: text(request.address),
})

function ownPet(db: Db, user: User, Id: number) {
  const pet = byId(db.pets, Id) ?? refuse('宠物不存在')
  return pet.UserId === user.Id || user.IsAdmin ? pet : refuse('这不是您的宠物')
}

export const pets: Topic = {
  tables: petTables,
  endpoints: {
    'PetCode/AddPet': (db, user, request) => {
      const own = db.pets.filter(({ UserId }) => UserId === user.Id)
      // Without an Id the request is a question, not a form: it returns the user's pets, with each
      // name under `petTName`. An Id that reads as 0 adds a pet, any other edits one.
      if (request.Id === undefined)
        return { ListPetName: own.map(({ Id, petName }) => ({ Id, petTName: petName })) }
      const pet = readPet(request)
      if (number(request.Id)) return void Object.assign(ownPet(db, user, number(request.Id)), pet)
      if (own.length >= freeCodes) refuse(`电子码只限${freeCodes}张`)
      add(db.pets, { ...pet, UserId: user.Id })
    },

    /** A pet has one notice: a further one replaces it. */
    'PetCode/AddlossPet': (db, user, request) => {
      // Name and owner come from the stored pet and not from the request, so a notice placed by an
      // admin still belongs to the pet's owner.
      const { Id: petId, petName, UserId } = ownPet(db, user, number(request.petId))
      if (!records(request.imgs).length) refuse('请至少上传一张宠物图片')
      const isReward = flag(request.isReward)
      db.lostPets = db.lostPets.filter((notice) => notice.petId !== petId)
      // `rewardPrice` is text when a reward is offered and the number 0 otherwise; the price sent
      // is then not even read.
      add(db.lostPets, {
        ...regionOf(request),
        UserId,
        petId,
        petName,
        lossDate: text(request.lossDate) || refuse('请选择丢失时间'),
        loseAddress: text(request.loseAddress) || refuse('请选择丢失地点'),
        imgs: photosOf(request),
        describes: text(request.describes),
        isReward,
        rewardPrice: isReward ? String(sentAmount(request.rewardPrice)) : 0,
      })
    },
  },
  start(db) {
    // This goes through the same checks as a request, so a missing name or an unknown type would
    // stop the start.
    const corgi = readPet({
      petName: '豆豆',
      petVar: '柯基',
      petBirthDate: '2023-04-12',
      petHomeDate: '2023-07-01',
      petSex: PetSex.male,
      petIsSterilization: Sterilised.no,
      petMaster: '林先生',
      phone: '13900000101',
      address: '江苏省无锡市滨湖区蠡湖大道88号',
    })
    add(db.pets, { ...corgi, UserId: 101 })
  },
}
