// A standing ability of a unit: switched on by one set of conditions and off by another. Screens build one from a row
// to describe it (texts/passive_skill_texts.cpp).
#pragma once
#include <memory>

#include "combat/core/kinds.h"
#include "combat/skills/passive_effect.h"
#include "engine/objects/ptr.h"

namespace velden {

class BattleUnitController;
class TextElement;
struct BattleInterruptionPassiveSkill;
struct MasterBattlePassiveSkillRiderRecord;

class BattlePassiveSkill {
 public:
  using ICON_TYPE = PASSIVE_ICON_TYPE;
  using Record = MasterBattlePassiveSkillRiderRecord;  // of any of the five tables
  using TextFields = List<Ptr<TextElement>>;

  BattlePassiveSkill() = default;
  BattlePassiveSkill(const Record& record, ICON_TYPE type);
  BattlePassiveSkill(const BattlePassiveSkill&) = delete;  // its packages point back to it

  bool IsActive = false;
  bool HasUseLimit = false;
  std::uint32_t Count = 0;                                  // uses left
  std::unique_ptr<BattlePassiveSkillEffect> PassiveEffect;  // null where its row is missing
  BattleConditionSet OffConditionSet, OnConditionSet;
  String Id, DisplayName;
  bool IsOfCombatPower = false;
  ICON_TYPE SkillIconType{};
  std::uint32_t PartySkillLv = 0;

  bool IsUsedUp() const { return HasUseLimit && Count == 0; }
  bool IsOffForGood(int turn) const;
  bool HasEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect, bool onlyIfOn) const;
  bool HasEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect, std::uint32_t type, bool onlyIfOn) const;
  bool HasBeforeDamageEffect(EnumBattleEffectBeforeDamagePassiveSkillEffect passiveSkillEffect) const;
  std::uint32_t SumOfEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect) const;
  bool HasPackage(const String& packageId) const;
  void ForgetFirings();  // as its owner begins an attack

  Ref<BattleInterruptionPassiveSkill> ToRecord() const;
  void Restore(const BattleInterruptionPassiveSkill& passiveSkill,
               const BattleUnitController& units);  // once all units stand

  // A line for each package.
  String DescribeEffects() const;
  String DescribeBeforeDamageEffects() const;
  void WriteDescription(String& conditionText, String& optionText) const;
  static void WriteDescription(const Record& record, String& conditionText, String& optionText);
  // A field for each package. `isShortened`: there is a free text, and more of it than a short display holds.
  void WriteDescription(Ptr<TextElement> conditionTxt, const TextFields& textList, bool& isShortened) const;
};

}  // namespace velden
