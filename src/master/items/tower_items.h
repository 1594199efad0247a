// The tower's blessings and materials.
#pragma once
#include "engine/values/enums.h"
#include "master/items/item_record.h"

namespace velden {

VELDEN_ENUM(EnumTowerBlessEffect, NONE, PROGRESS_UP, BLESS_ENCOUNTER_UP, FRIEND_ENCOUNTER_UP, ITEM_ENCOUNTER_UP,
            MEMORY_STONE, TAVRIN_SKILL_SP_USE, RIDER_SKILL_SP_USE, TAG_SKILL_SP_USE, ALL_SKILL_SP_USE, FIRE_DAMAGE,
            WATER_DAMAGE, THUNDER_DAMAGE, ICE_DAMAGE, DRAGON_DAMAGE, NO_ATTRIBUTE_DAMAGE, SHORT_DISTANCE_DAMAGE,
            LONG_DISTANCE_DAMAGE, ATTACK_TYPE_DAMAGE, DEFENCE_TYPE_DAMAGE, RECOVERY_TYPE_DAMAGE, SUPPORT_TYPE_DAMAGE,
            ATTACK_DAMAGE, RECOVERY_OF_RECOVERY, MAX)
VELDEN_ENUM(EnumTowerBlessEffectDirection, NONE, UPPER, UNDER, MAX)
VELDEN_ENUM(EnumTowerBlessTarget, NONE, ALLY, PROGRESS, MAX)
VELDEN_ENUM(EnumTowerBlessTargetContext, NONE, TOWER, RAID, MAX)

struct MasterItemTowerBlessRecord {
  String Id;
  String DisplayName;
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String EffectDescription;
  String ThumbnailId;
  std::uint32_t Effect{};         // EnumTowerBlessEffect
  std::uint32_t Direction{};      // EnumTowerBlessEffectDirection
  std::uint32_t Value{};          // a number of activations, SP, or a rate per 10,000
  std::uint32_t Target{};         // EnumTowerBlessTarget
  std::uint32_t TargetContext{};  // EnumTowerBlessTargetContext
  std::uint32_t EffectMinutes{};
  std::uint32_t IsOnce{};
  std::uint32_t RecordSerialNo{};
};
struct MasterItemTowerBless : Table<MasterItemTowerBless, &MasterItemTowerBlessRecord::Id> {};

using MasterItemTowerRegularTagUpRecord = ItemRecord;
struct MasterItemTowerRegularTagUp : Table<MasterItemTowerRegularTagUp, &MasterItemTowerRegularTagUpRecord::Id> {};

}  // namespace velden
