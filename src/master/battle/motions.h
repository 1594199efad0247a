// Which timeline a skill plays, and in which attribute's colors.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterRiderCategory;

VELDEN_ENUM(EnumSkillAttributeChange, NONE, NORMAL, FIRE, WATER, THUNDER, ICE, DRAGON, BUFF, DEBUFF, HEAL, NO_ATTR, MAX)

struct MasterBattleTavrinMotionRecord {
  String Id;
  String MotionId;                    // "なし": the model's default
  std::uint32_t AttributeChangeId{};  // EnumSkillAttributeChange
  std::uint32_t AttributeLevel{};     // counted from 1
};
struct MasterBattleTavrinMotion : Table<MasterBattleTavrinMotion, &MasterBattleTavrinMotionRecord::Id> {};

struct MasterBattleRiderMotionRecord {
  String Id;
  VELDEN_LINK(MasterRiderCategoryId, MasterRiderCategory)
  String MotionId;                    // ends in the kind of weapon and a number; "com" in front: any rider's
  std::uint32_t AttributeChangeId{};  // EnumSkillAttributeChange; a "com" motion takes the skill's attribute
  std::uint32_t AttributeLevel{};     // counted from 1
};
struct MasterBattleRiderMotion : Table<MasterBattleRiderMotion, &MasterBattleRiderMotionRecord::Id> {};

}  // namespace velden
