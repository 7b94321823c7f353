import type { UserInfo } from '@/api/account'

/** For the parcel service, a member is a store manager with a Vip grade. */
export const isMember = ({ RecommendLevel, MemberLevel }: Pick<UserInfo, 'RecommendLevel' | 'MemberLevel'>) =>
  RecommendLevel > 0 && MemberLevel > 0
