// What an active skill does besides its damage. Built once with the skill; result records point into it. Missing rows
// are reported and left out. The texts are in texts/active_effect_texts.cpp.
#pragma once
#include <vector>

#include "combat/skills/condition_set.h"
#include "master/battle/active_effects.h"

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;
enum class EnumBattleEffectBeforeDamageActiveSkillEffect : std::int32_t;

// One effect that follows the damage.
struct ActiveEffect {
  enum class When { AFTER_AILMENTS, SCENE_END, WITH_AILMENTS };  // when it is shown and applied

  String Id;
  EnumBattleEffectActiveSkillEffect Kind{};
  std::uint32_t Subject = 0;  // an ailment, a parameter, an attribute …, depending on its kind
  std::uint32_t Value = 0;
  EnumBattleEffectType Staging{};
  Ref<BattleConditionSet> EndConditionSet;  // null: none
  bool OutlastsClearing = false;
  EnumBattleActiveSkillEffectTarget Target{};  // used only if the skill's own Target is SET_TARGET

  static ActiveEffect CopyWithoutTarget(const ActiveEffect& source);
  int TurnsItLasts() const;  // -1: no limit
  When WhenShown() const;
  bool IsTextOnly() const;
  bool ReachesTheDead() const;

  // Its line in the skill's description.
  String DescriptionLine(EnumBattleActiveSkillEffectTarget shownTarget) const;
  String EffectText(EnumBattleActiveSkillEffectTarget shownTarget) const;
  String FreeText() const;

  // For the battle's message window; empty: nothing is announced. Effects that are shown WITH_AILMENTS have their own
  // text only with `tellsAilmentsToo`.
  String AnnouncementText(const String& unitName, const BaseBattleUnit& actingUnit, bool tellsAilmentsToo) const;
  String IneffectiveText(const String& unitName) const;
  static String GeneralIneffectiveText(const String& unitName);
  String GuardedText() const;
  static String NoNewRockText();
};

struct ActiveEffectList {
  ActiveEffectList() = default;
  explicit ActiveEffectList(const String& id);
  ActiveEffectList(const ActiveEffectList&) = delete;  // its conditions point back to it

  String Id;
  std::vector<ActiveEffect> Effects;
  std::vector<BattleConditionSet> ConditionSetList;  // one for each effect
};

// One effect on the damage calculation itself.
struct ActiveEffectBeforeDamage {
  String Id;
  EnumBattleEffectBeforeDamageActiveSkillEffect Kind{};
  std::uint32_t Subject = 0;
  std::uint32_t Value = 0;

  String DescriptionLine() const;
  String EffectText() const;
};

struct ActiveEffectBeforeDamageList {
  ActiveEffectBeforeDamageList() = default;
  explicit ActiveEffectBeforeDamageList(const String& id);

  String Id;
  std::vector<ActiveEffectBeforeDamage> Effects;
};

// All that a skill does besides its damage.
struct SkillSideEffects {
  SkillSideEffects() = default;
  explicit SkillSideEffects(const MasterBattleActiveEffectRecord& record);

  String Id;
  String EffectName;
  ActiveEffectList AfterDamage;
  EnumBattleActiveSkillEffectTarget Target{};
  BattleConditionSet AfterDamageConditionSet;
  ActiveEffectBeforeDamageList BeforeDamage;
  BattleConditionBeforeDamageSet BeforeDamageConditionSet;

  EnumBattleActiveSkillEffectTarget TargetOf(const ActiveEffect& effect) const {
    return Target == EnumBattleActiveSkillEffectTarget::SET_TARGET ? effect.Target : Target;
  }
};

}  // namespace velden
