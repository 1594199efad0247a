// A standing ability of a unit.
#pragma once
#include <memory>
#include <vector>

#include "battle/core/kinds.h"
#include "master/battle/passive_effects.h"

namespace velden {

struct MasterBattlePassiveSkillRiderRecord;

struct BattlePassiveSkillEffectPackage {
  String Id;
  EnumBattleEffectPassiveSkillEffect PassiveSkillEffect{};
  std::uint32_t EffectSelectType = 0;
  std::uint32_t Value = 0;
};

struct BattlePassiveSkillEffectSet {
  std::vector<BattlePassiveSkillEffectPackage> PassiveEffectPackageList;
};

// TODO: its timing, its conditions and its before-damage packages.
struct BattlePassiveSkillEffect {
  BattlePassiveSkillEffectSet PassiveEffectSet;
};

class BattlePassiveSkill {
 public:
  using ICON_TYPE = PASSIVE_ICON_TYPE;

  BattlePassiveSkill() = default;
  BattlePassiveSkill(const MasterBattlePassiveSkillRiderRecord& record, ICON_TYPE type);  // of any of the five tables

  String Id, DisplayName;
  std::unique_ptr<BattlePassiveSkillEffect> PassiveEffect;  // null where its row is missing
  std::uint32_t Count = 0;                                  // uses left
  bool IsActive = false;
  bool IsCountCheck = false;  // its uses are limited
  bool IsDispCombatPower = false;
  ICON_TYPE SkillIconType{};
  std::uint32_t PartySkillLv = 0;

  bool CheckExistSkillEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect, bool isActiveCheck) const;
  bool CheckExistSkillEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect, std::uint32_t type,
                             bool isActiveCheck) const;
  bool CheckExistBeforeDamageSkillEffect(EnumBattleEffectBeforeDamagePassiveSkillEffect passiveSkillEffect) const;
  std::uint32_t GetExistSkillEffectTotalValue(EnumBattleEffectPassiveSkillEffect passiveSkillEffect) const;
  bool HasPackage(const String& packageId) const;
};

}  // namespace velden
