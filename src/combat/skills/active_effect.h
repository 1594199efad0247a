// What an active skill does besides its damage. Built once with the skill; result records point into it. A row that is
// missing is reported and left out. The texts are in texts/active_effect_texts.cpp.
#pragma once
#include <vector>

#include "combat/skills/condition_set.h"
#include "master/battle/active_effects.h"

namespace velden {

class BaseBattleUnit;
struct BattleActiveSkillEffectBeforeDamageSet;
struct BattleActiveSkillEffectSet;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;
enum class EnumBattleEffectBeforeDamageActiveSkillEffect : std::int32_t;

// One effect that follows the damage.
struct BattleActiveSkillEffectPackage {
  enum class EVENT_TYPE { DEFAULT, ACTION_END, BEFORE_ANOMALY };  // when it is shown and applied

  String Id;
  EnumBattleEffectActiveSkillEffect ActiveSkillEffect{};
  std::uint32_t EffectSelectType = 0;
  std::uint32_t Value = 0;
  EnumBattleEffectType EffectType{};
  Ref<BattleConditionSet> ReleaseConditionSet;  // null: none
  const BattleActiveSkillEffectSet* ActiveEffectSet = nullptr;
  bool CanNotRemove = false;
  EnumBattleActiveSkillEffectTarget SkillTarget{};  // counts where the effect's is SET_TARGET

  static BattleActiveSkillEffectPackage Copy(const BattleActiveSkillEffectPackage& source);  // without its target
  int TurnsItLasts() const;                                                                  // -1: no limit
  EVENT_TYPE GetEventType() const;
  bool IsTextOnlyEvent() const;
  bool ReachesTheDead() const;

  // Its line in the skill's description.
  String DescriptionLine(EnumBattleActiveSkillEffectTarget shownTarget) const;
  String EffectText(EnumBattleActiveSkillEffectTarget shownTarget) const;
  String FreeText() const;

  // For the battle's message window; empty: nothing is announced. `unit` is the one who acts. BEFORE_ANOMALY packages
  // are announced only with `isToldAnyway`.
  String AnnouncementText(const String& unitName, const BaseBattleUnit& unit, bool isToldAnyway) const;
  String IneffectiveText(const String& unitName) const;
  static String NoEffectText(const String& unitName);
  String GuardedText() const;
  static String NoNewRockText();
};

struct BattleActiveSkillEffectSet {
  BattleActiveSkillEffectSet() = default;
  explicit BattleActiveSkillEffectSet(const String& id);
  BattleActiveSkillEffectSet(const BattleActiveSkillEffectSet&) = delete;  // its parts point back to it

  String Id;
  std::vector<BattleActiveSkillEffectPackage> Packages;
  std::vector<BattleConditionSet> ConditionSetList;  // one for each package
};

// One effect on the calculation of the damage itself.
struct BattleActiveSkillEffectBeforeDamagePackage {
  String Id;
  EnumBattleEffectBeforeDamageActiveSkillEffect ActiveSkillEffect{};
  std::uint32_t EffectSelectType = 0;
  std::uint32_t Value = 0;
  const BattleActiveSkillEffectBeforeDamageSet* BeforeDamageActiveEffectSet = nullptr;

  String DescriptionLine() const;
  String EffectText() const;
};

struct BattleActiveSkillEffectBeforeDamageSet {
  BattleActiveSkillEffectBeforeDamageSet() = default;
  explicit BattleActiveSkillEffectBeforeDamageSet(const String& id);
  BattleActiveSkillEffectBeforeDamageSet(const BattleActiveSkillEffectBeforeDamageSet&) = delete;

  String Id;
  std::vector<BattleActiveSkillEffectBeforeDamagePackage> Packages;
};

struct BattleActiveSkillEffect {
  BattleActiveSkillEffect() = default;
  explicit BattleActiveSkillEffect(const MasterBattleActiveEffectRecord& record);

  String Id;
  String EffectName;
  BattleActiveSkillEffectSet ActiveEffectSet;
  EnumBattleActiveSkillEffectTarget SkillTarget{};
  BattleConditionSet ConditionSet;
  BattleActiveSkillEffectBeforeDamageSet BeforeDamageActiveEffectSet;
  BattleConditionBeforeDamageSet BeforeDamageConditionSet;

  EnumBattleActiveSkillEffectTarget TargetOf(const BattleActiveSkillEffectPackage& package) const {
    return SkillTarget == EnumBattleActiveSkillEffectTarget::SET_TARGET ? package.SkillTarget : SkillTarget;
  }
};

}  // namespace velden
