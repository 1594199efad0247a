// What an active skill does besides its damage. Built once with the skill; result records point into it. A row that is
// missing is reported and left out. The texts are in texts/active_effect_texts.cpp.
#pragma once
#include <vector>

#include "combat/skills/condition_set.h"
#include "master/battle/active_effects.h"

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;
enum class EnumBattleEffectBeforeDamageActiveSkillEffect : std::int32_t;

// One effect that follows the damage.
struct BattleActiveSkillEffect {
  enum class When { AFTER_AILMENTS, SCENE_END, WITH_AILMENTS };  // when it is shown and applied

  String Id;
  EnumBattleEffectActiveSkillEffect Kind{};
  std::uint32_t Subject = 0;  // an ailment, a parameter, an attribute …: by its kind
  std::uint32_t Value = 0;
  EnumBattleEffectType Staging{};
  Ref<BattleConditionSet> EndConditionSet;  // null: none
  bool OutlastsClearing = false;
  EnumBattleActiveSkillEffectTarget Target{};  // used only if the skill's own Target is SET_TARGET

  static BattleActiveSkillEffect CopyWithoutTarget(const BattleActiveSkillEffect& source);
  int TurnsItLasts() const;  // -1: no limit
  When WhenShown() const;
  bool IsTextOnly() const;
  bool ReachesTheDead() const;

  // Its line in the skill's description.
  String DescriptionLine(EnumBattleActiveSkillEffectTarget shownTarget) const;
  String EffectText(EnumBattleActiveSkillEffectTarget shownTarget) const;
  String FreeText() const;

  // For the battle's message window; empty: nothing is announced. Effects that are shown WITH_AILMENTS have a text of
  // their own only with `tellsAilmentsToo`.
  String AnnouncementText(const String& unitName, const BaseBattleUnit& actingUnit, bool tellsAilmentsToo) const;
  String IneffectiveText(const String& unitName) const;
  static String NoEffectText(const String& unitName);
  String GuardedText() const;
  static String NoNewRockText();
};

struct BattleActiveSkillEffectSet {
  BattleActiveSkillEffectSet() = default;
  explicit BattleActiveSkillEffectSet(const String& id);
  BattleActiveSkillEffectSet(const BattleActiveSkillEffectSet&) = delete;  // its conditions point back to it

  String Id;
  std::vector<BattleActiveSkillEffect> Effects;
  std::vector<BattleConditionSet> ConditionSetList;  // one for each effect
};

// One effect on the calculation of the damage itself.
struct BattleActiveSkillEffectBeforeDamage {
  String Id;
  EnumBattleEffectBeforeDamageActiveSkillEffect Kind{};
  std::uint32_t Subject = 0;
  std::uint32_t Value = 0;

  String DescriptionLine() const;
  String EffectText() const;
};

struct BattleActiveSkillEffectBeforeDamageSet {
  BattleActiveSkillEffectBeforeDamageSet() = default;
  explicit BattleActiveSkillEffectBeforeDamageSet(const String& id);

  String Id;
  std::vector<BattleActiveSkillEffectBeforeDamage> Effects;
};

// All that a skill does besides its damage.
struct BattleActiveSkillEffects {
  BattleActiveSkillEffects() = default;
  explicit BattleActiveSkillEffects(const MasterBattleActiveEffectRecord& record);

  String Id;
  String EffectName;
  BattleActiveSkillEffectSet AfterDamage;
  EnumBattleActiveSkillEffectTarget Target{};
  BattleConditionSet AfterDamageConditionSet;
  BattleActiveSkillEffectBeforeDamageSet BeforeDamage;
  BattleConditionBeforeDamageSet BeforeDamageConditionSet;

  EnumBattleActiveSkillEffectTarget TargetOf(const BattleActiveSkillEffect& effect) const {
    return Target == EnumBattleActiveSkillEffectTarget::SET_TARGET ? effect.Target : Target;
  }
};

}  // namespace velden
