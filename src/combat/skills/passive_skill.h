// A standing ability of a unit: switched on by one set of conditions and off by another. Screens build one from a row
// to describe it (texts/passive_skill_texts.cpp).
#pragma once
#include <memory>

#include "combat/core/kinds.h"
#include "combat/skills/passive_effect.h"
#include "engine/objects/ptr.h"

namespace velden {

class BattleUnits;
class TextElement;
struct BattleInterruptionPassiveSkill;
struct MasterBattlePassiveSkillRiderRecord;

class BattlePassiveSkill {
 public:
  using ICON_TYPE = PASSIVE_ICON_TYPE;
  using Record = MasterBattlePassiveSkillRiderRecord;  // the five tables share this record
  using TextFields = List<Ptr<TextElement>>;

  BattlePassiveSkill() = default;
  BattlePassiveSkill(const Record& record, ICON_TYPE type);
  BattlePassiveSkill(const BattlePassiveSkill&) = delete;  // its effects point back to it

  bool IsActive = false;
  bool HasUseLimit = false;
  std::uint32_t UsesLeft = 0;
  std::unique_ptr<BattlePassiveSkillEffects> Effects;  // null if its row is missing
  BattleConditionSet OffConditionSet, OnConditionSet;
  String Id, DisplayName;
  bool NeedsRecommendedPower = false;  // the unit has it only because its party reaches the recommended power
  ICON_TYPE SkillIconType{};
  std::uint32_t PartySkillLevel = 0;

  bool IsUsedUp() const { return HasUseLimit && UsesLeft == 0; }
  bool IsOffForGood(int turn) const;
  bool HasEffect(EnumBattleEffectPassiveSkillEffect kind, bool onlyIfOn) const;
  bool HasEffect(EnumBattleEffectPassiveSkillEffect kind, std::uint32_t subject, bool onlyIfOn) const;
  bool HasBeforeDamageEffect(EnumBattleEffectBeforeDamagePassiveSkillEffect kind) const;
  std::uint32_t SumOfEffect(EnumBattleEffectPassiveSkillEffect kind) const;
  bool HasEffectOfId(const String& effectId) const;
  void ForgetFirings();  // when its owner begins an attack

  Ref<BattleInterruptionPassiveSkill> ToRecord() const;
  // Call it when all units have been built.
  void Restore(const BattleInterruptionPassiveSkill& passiveSkill, const BattleUnits& units);

  // A line for each effect.
  String DescribeEffects() const;
  String DescribeBeforeDamageEffects() const;
  void WriteDescription(String& conditionText, String& effectsText) const;
  static void WriteDescription(const Record& record, String& conditionText, String& effectsText);
  // Uses one field for each effect. `isShortened`: a free text is longer than a short display can hold.
  void WriteDescription(Ptr<TextElement> conditionText, const TextFields& textList, bool& isShortened) const;
};

}  // namespace velden
