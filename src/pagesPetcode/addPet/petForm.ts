// The pet form: its start values, checks and request.
import { PetSex, PetType, petTypes, Sterilised, type Pet } from '@/api/codes'
import { useSendOnce } from '@/components/base/sendOnce'
import { buySticker, phoneCheck } from '@/components/codes/actions'
import { useForm } from '@/components/forms/form'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { day } from '@/rules/dates'
import { postUrl, rowsOf } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { photosText, readPhotos } from '../petForms'

/** Free codes that a user can have; the server counts them, too. */
export const mostPets = 2
export const noMorePets = `电子码只限${mostPets}张，可买实物码绑定新宠！`

/** The server may send a day with a time behind it. */
const dayOf = (time?: string) => (time?.includes(':') ? day(time) : (time ?? ''))

/**
 * Both the start of the form and its reset: whatever the pet lacks gets a blank or default, so
 * `{}` gives an empty form with `Id` 0. The one `immuneImg` becomes a list of no or one photo, as
 * the form holds lists.
 */
const valuesOf = (pet: Partial<Pet>) => ({
  Id: pet.Id ?? 0,
  petName: pet.petName ?? '',
  petVar: pet.petVar ?? '',
  petType: pet.petType ?? PetType.none,
  petBirthDate: dayOf(pet.petBirthDate),
  petHomeDate: dayOf(pet.petHomeDate),
  petSex: pet.petSex ?? PetSex.male,
  petIsSterilization: pet.petIsSterilization ?? Sterilised.no,
  dogCredNo: pet.dogCredNo ?? '',
  photos: readPhotos(pet.imgs),
  isImmune: pet.isImmune ?? 0,
  immuneNo: pet.immuneNo ?? '',
  proofs: pet.immuneImg ? [pet.immuneImg] : [],
  petMaster: pet.petMaster ?? '',
  phone: pet.phone ?? '',
  address: pet.address ?? '',
  region: { Province: pet.Province ?? '', City: pet.City ?? '', Area: pet.Area ?? '' },
})

type PetValues = ReturnType<typeof valuesOf>

/**
 * The way back from `valuesOf`: the region is spread into three flat fields, and the first proof
 * alone is sent. `Id` stands behind `...pet`, so the one passed in replaces the form's own.
 */
const requestOf = ({ photos, proofs, region, ...pet }: PetValues, Id: number): Pet => ({
  ...pet,
  ...region,
  Id,
  UserId: session.user.Id,
  petTName: petTypes[pet.petType] ?? '',
  imgs: photosText(photos),
  isImmune: Number(pet.isImmune),
  immuneImg: proofs[0] ?? '',
})

function usePetSaver(Id = 0) {
  const once = useSendOnce({
    verb: '保存',
    loading: '正在保存',
    edited: Id,
    refused: noMorePets,
    // Finds what is already stored under the entered name. A list that couldn't be read is passed
    // on as it is, since an empty one would mean that no pet matches.
    async records({ petName }: PetValues) {
      const reply = await postUrl('PetCode/AddPet', { UserId: session.user.Id })
      const pets = rowsOf(reply, ({ ListPetName }) => ListPetName)
      return pets && pets.filter((pet) => pet.petTName === petName.trim()).map((pet) => pet.Id)
    },
  })
  // Without a `made`, the request goes out with `Id` 0, the same that `valuesOf` gives a pet that
  // has none.
  return (pet: PetValues) =>
    once.send(pet, async (made = 0) => {
      const reply = await postUrl('PetCode/AddPet', requestOf(pet, made))
      // Every refusal is about the limit, whatever its `Info` says.
      return reply?.failure === 'refused' ? { ...reply, Info: '' } : reply
    })
}

async function offerTag() {
  const buys = await ask('点击购买实物宠物码，可以挂在宠物脖子上，可以帮宠物找到主人哦！', {
    title: '宠物码生成成功',
    ok: '购买',
    cancel: '领取',
  })
  // The second button leads to the code list, so `false` is asked for by name: with a plain
  // `else`, an answer that is neither yes nor no would open that page, too.
  if (buys) buySticker('pet')
  else if (buys === false) openPage('pagesPetcode/codelist/codelist')
}

/** `emptied` runs once a new pet has its code: the next one has the same owner. */
export function usePetForm(edited: Partial<Pet> = {}, emptied = () => {}) {
  const form = useForm(valuesOf(edited), {
    checks: (pet) => [
      [!pet.petName.trim(), '请填写宠物名称'],
      [!petTypes[pet.petType], '请选择宠物类型'],
      [!pet.petVar.trim(), '请输入宠物品种'],
      [!pet.petBirthDate, '请选择宠物出生时间'],
      [!pet.petHomeDate, '请选择宠物到家时间'],
      [!pet.petMaster.trim(), '请输入宠物主人姓名'],
      [!pet.phone.trim(), '请输入宠物主人电话'],
      phoneCheck(pet.phone),
      [!pet.address, '请选择宠物地址'],
    ],
    send: usePetSaver(edited.Id),
    done({ Id, petMaster, phone, address, region }) {
      // Another tap would make the same pet again.
      if (!Id) {
        // The fill must come first, as it blanks the owner's fields as well. Their values were
        // taken out of the argument before, so the next line can put them back.
        form.fill(valuesOf({}))
        Object.assign(form.values, { petMaster, phone, address, region })
        emptied()
      }
      return offerTag()
    },
  })
  return form
}
