// What a rider gains by potential and by trust.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterRiderPotentialEffect;
struct MasterRiderTrustFix;

struct MasterRiderPotentialTableRecord {
  std::uint32_t Level{};
  std::uint32_t ScaleAmount{};  // from the level below to this one
  std::uint32_t Vitality{};     // this and the next four: the whole gain at this level
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
  VELDEN_LINK(Effect, MasterRiderPotentialEffect)  // never empty: without an effect the group is "なし"
};
struct MasterRiderPotentialTable : Table<MasterRiderPotentialTable, &MasterRiderPotentialTableRecord::Level> {};

VELDEN_ENUM(EnumRiderPotentialSkillType, NONE, FREE_SKILL_SLOT, INITIAL_SP_ADD, MAX_SP_ADD, MAX)

struct MasterRiderPotentialEffectRecord {
  String Id;
  std::uint32_t EffectType{};  // EnumRiderPotentialSkillType
  std::uint32_t Value{};
};
struct MasterRiderPotentialEffect : Table<MasterRiderPotentialEffect, &MasterRiderPotentialEffectRecord::Id,
                                          &MasterRiderPotentialEffectRecord::EffectType> {};

struct MasterRiderTrustRecord {
  String Id;
  std::uint32_t TrustLevel{};
  VELDEN_LINK(LevelUpFixTable, MasterRiderTrustFix)
  std::uint32_t LevelUpKurel{};
  std::uint32_t Vitality{};  // this and the next four add up from level 1 on
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
};
struct MasterRiderTrust : Table<MasterRiderTrust, &MasterRiderTrustRecord::Id, &MasterRiderTrustRecord::TrustLevel> {};

struct MasterRiderTrustFixRecord {
  String Id;
  std::uint32_t Num{};
  std::uint32_t ItemType{};  // EnumItemType; 0: no item, only the gifts
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t GiftItemAmount{};  // gifts for the person whose trust grows
};
struct MasterRiderTrustFix
    : Table<MasterRiderTrustFix, &MasterRiderTrustFixRecord::Id, &MasterRiderTrustFixRecord::Num> {};

struct MasterRiderTrustCommonGiftRecord {
  String Id;
  String DisplayName;
  String Description;
  std::uint32_t MaxAmount{};
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterRiderTrustCommonGift : Table<MasterRiderTrustCommonGift, &MasterRiderTrustCommonGiftRecord::Id> {};

}  // namespace velden
