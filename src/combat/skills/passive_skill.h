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
  bool IsCountCheck = false;                                // its uses are limited
  std::uint32_t Count = 0;                                  // uses left
  std::unique_ptr<BattlePassiveSkillEffect> PassiveEffect;  // null where its row is missing
  BattleConditionSet OffConditionSet, OnConditionSet;
  String Id, DisplayName;
  bool IsDispCombatPower = false;
  ICON_TYPE SkillIconType{};
  std::uint32_t PartySkillLv = 0;

  bool IsUsedUp() const { return IsCountCheck && Count == 0; }
  bool CheckEndOfActivation(int turn) const;  // it is off for the rest of the battle
  bool CheckExistSkillEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect, bool isActiveCheck) const;
  bool CheckExistSkillEffect(EnumBattleEffectPassiveSkillEffect passiveSkillEffect, std::uint32_t type,
                             bool isActiveCheck) const;
  bool CheckExistBeforeDamageSkillEffect(EnumBattleEffectBeforeDamagePassiveSkillEffect passiveSkillEffect) const;
  std::uint32_t GetExistSkillEffectTotalValue(EnumBattleEffectPassiveSkillEffect passiveSkillEffect) const;
  bool HasPackage(const String& packageId) const;
  void InitPassiveBeforeDamageExeCount();  // as its owner begins an attack

  Ref<BattleInterruptionPassiveSkill> GetInterruptionData() const;
  void LoadInterruptionData(const BattleInterruptionPassiveSkill& passiveSkill,
                            const BattleUnitController& units);  // once all units stand

  // A line for each package.
  String GetPassiveSkillOptionInfo() const;
  String GetBeforeDamagePassiveSkillOptionInfo() const;
  void WritePassiveSkillInfo(String& conditionText, String& optionText) const;
  static void WritePassiveSkillInfo(const Record& record, String& conditionText, String& optionText);
  // A field for each package. `freeTextAbbr`: there is a free text, and more of it than a short display holds.
  void WritePassiveSkillInfo(Ptr<TextElement> conditionTxt, const TextFields& textList, bool& freeTextAbbr) const;
};

}  // namespace velden
