// What a passive skill does. Built once with the skill; missing rows are reported and left out. The texts are in
// texts/passive_skill_texts.cpp.
#pragma once
#include <vector>

#include "combat/core/fixed_list.h"
#include "combat/skills/condition_set.h"
#include "master/battle/passive_effects.h"
#include "master/enums/skills.h"

namespace velden {

class BattlePassiveSkill;

// One effect that fires at a timing, or after a hit.
struct BattlePassiveSkillEffect {
  String Id;
  EnumBattleEffectPassiveSkillEffect Kind{};
  std::uint32_t Subject = 0;
  std::uint32_t Value = 0;
  EnumBattleSkillTarget Target = EnumBattleSkillTarget::SELF;
  int TurnsItLasts = 0;  // 0: no limit
  bool OutlastsClearing = false;
  const BattlePassiveSkill* PassiveSkill = nullptr;  // the skill that it belongs to
  UnitList TargetUnitList;                           // whom it reached when it was last executed

  String EffectText() const;
  String DescriptionLine(EnumBattleSkillTarget shownTarget) const;  // with target, turns and uses: a whole line
  String FreeText() const;
};

struct BattlePassiveSkillEffectSet {
  std::vector<BattlePassiveSkillEffect> Effects;
};

// One effect on its owner during the calculation of damage or healing.
struct BattlePassiveSkillEffectBeforeDamage {
  String Id;
  EnumBattleEffectBeforeDamagePassiveSkillEffect Kind{};
  std::uint32_t Subject = 0;
  std::uint32_t Value = 0;
  String TurnsOrTargetId = "";    // the turns of a rank, or the id of the person or species that it works against
  String TargetName = "";         // the name of that person or species
  bool HasFiredInAction = false;  // for those that fire only once per action

  int Turns() const;  // 0 if it is no number
  String EffectText() const;
  String DescriptionLine() const;
  String FreeText() const;
};

struct BattlePassiveSkillEffectBeforeDamageSet {
  std::vector<BattlePassiveSkillEffectBeforeDamage> Effects;
};

struct BattlePassiveSkillEffects {
  BattlePassiveSkillEffects() = default;
  BattlePassiveSkillEffects(const MasterBattlePassiveEffectRecord& record, const BattlePassiveSkill& skill);
  BattlePassiveSkillEffects(const BattlePassiveSkillEffects&) = delete;  // its conditions point into it

  String Id = "";
  EnumBattleTiming Timing{};
  BattleConditionBeforeDamageSet BeforeDamageConditionSet;
  BattlePassiveSkillEffectBeforeDamageSet BeforeDamage;
  BattleConditionSet AtTimingConditionSet;  // judged each time the timing comes
  BattlePassiveSkillEffectSet AtTiming;

  String TimingText(EnumBattleEffectPassiveSkillEffect type) const;
};

}  // namespace velden
