// A skill that a unit can choose on its turn: its data, and its state in this battle. Rows that it refers to may be
// missing: that is reported, and the skill does without them. Its texts are in texts/active_skill_texts.cpp.
#pragma once
#include <memory>
#include <span>

#include "combat/core/fixed_list.h"
#include "combat/core/kinds.h"
#include "master/battle/active_skills.h"
#include "master/battle/motions.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

class BaseBattleUnit;
class TextElement;
struct SkillSideEffects;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;
enum class EnumBattleEffectBeforeDamageActiveSkillEffect : std::int32_t;
enum class EnumBattleConditionType : std::int32_t;
template <class T>
class Ptr;

class BattleActiveSkillBase {
 public:
  enum class TARGET_SIDE { OWN, OPPONENTS, BOTH };  // as seen from its unit
  using EffectKind = EnumBattleEffectActiveSkillEffect;
  static constexpr int MaxAnomalies = 16;
  using Anomalies = FixedList<EnumBattleAnomaly, MaxAnomalies>;
  static constexpr int NoUseLimit = -1, NoCooldown = -1;
  static const std::span<const EffectKind> RevivingEffects;  // these reach defeated units
  static ACTIVE_SKILL_CATEGORY SkillCategoryOf(ACTIVE_SKILL_TYPE type);
  static BATTLE_SKILL_BROAD_TYPE BroadTypeOf(EnumBattleSkillType battleSkillType);

  BattleActiveSkillBase();
  virtual ~BattleActiveSkillBase();

  String Id, DisplayName;
  EnumAttribute Attribute{};
  EnumBattleSkillType SkillTypeMain{}, SkillTypeSub{};
  EnumBattleSkillRange SkillRange{};
  EnumBattleSkillTarget Target{};
  std::uint32_t BaseSpCost = 0, HitCount = 0, Power = 0;
  std::uint32_t HitRate = 0, CriticalRate = 0;  // percent
  String HitAndCriticalText = "";               // the last line of its description
  std::unique_ptr<SkillSideEffects> Effects;    // null: none
  String Motion;
  EnumSkillAttributeChange AttributeChange = EnumSkillAttributeChange::NORMAL;  // how the motion is staged
  int AttributeLevel = 0;                                                       // how strongly, from 0
  float QuestRuleSpRate = 0, QuestRuleSpPoints = 0, TowerBlessSpRate = 0,
        TowerBlessSpPoints = 0;  // added to the SP cost
  ACTIVE_SKILL_TYPE ActiveSkillType = ACTIVE_SKILL_TYPE::NONE;
  EnumBattleSkillLabel LabelType = EnumBattleSkillLabel::SILVER_DEFAULT;
  int Index = -1;  // in its unit's ActiveSkills
  int SlotNo = 0;  // its place in the skill menu; -1: none

  int UsesLeft = NoUseLimit, MaxUses = 0;
  int CooldownLeft = NoCooldown, CooldownTurns = 0;
  int AddedPower = 0;
  bool IsSealed = false;

  std::int64_t TotalPower() const { return std::int64_t{Power} + AddedPower; }  // may be negative
  std::uint32_t SpCostFor(const BaseBattleUnit* unit) const;

  void InitUses(std::uint32_t limit);  // 0: no limit
  bool HasUseLimit() const { return UsesLeft != NoUseLimit; }
  bool HasUsesLeft() const { return UsesLeft != 0; }
  void CountUse() {
    if (UsesLeft > 0) --UsesLeft;
  }
  void RestoreUses(int uses);  // on a resume

  void InitCooldown(std::uint32_t turns);  // 0: none
  bool HasCooldown() const { return CooldownLeft != NoCooldown; }
  bool IsCooledDown() const { return CooldownLeft < 1; }
  void StartCooldown();  // when it is used; the rest of this turn doesn't count
  void CoolDown() {
    if (CooldownLeft > 0) --CooldownLeft;
  }
  void RestoreCooldown(int turn);  // on a resume

  TARGET_SIDE GetTargetSide() const;
  bool HasEffectsOnly() const {
    return SkillTypeMain != EnumBattleSkillType::DAMAGE && SkillTypeMain != EnumBattleSkillType::HEAL;
  }
  bool IsHeal() const;
  bool IsSpHeal() const;
  bool HasNoMotion() const { return SkillTypeMain == EnumBattleSkillType::NO_MOTION; }
  bool HasEffect(EffectKind kind) const { return HasAnyEffect({&kind, 1}); }
  bool HasAnyEffect(std::span<const EffectKind> kinds) const;
  bool HasBeforeDamageEffect(EnumBattleEffectBeforeDamageActiveSkillEffect kind) const;
  bool HasCondition(EnumBattleConditionType type) const;
  Anomalies GrantedAnomalies() const;
  Anomalies CuredAnomalies() const;

  String HitCountText() const;
  String KindText() const;
  void WriteDescription(String& kindText, String& conditionText, String& effectsText) const;
  void ShowDescription(Ptr<TextElement> conditionText, const List<Ptr<TextElement>>& textList) const;
  String IconSpriteName() const;

 private:
  Anomalies AnomaliesOf(EffectKind kind) const;
};

// What menus ask about a skill's row, without any unit.
template <class Skill, class Record>
struct BattleActiveSkillOfRow : BattleActiveSkillBase {
  using BattleActiveSkillBase::IconSpriteName;
  using BattleActiveSkillBase::WriteDescription;
  static void WriteDescription(const Record& record, String& kindText, String& conditionText, String& effectsText) {
    Skill(record).WriteDescription(kindText, conditionText, effectsText);
  }
  static String IconSpriteName(const Record& record) { return Skill(record).IconSpriteName(); }
};

struct BattleActiveSkillTag : BattleActiveSkillOfRow<BattleActiveSkillTag, MasterBattleActiveSkillTagRecord> {
  explicit BattleActiveSkillTag(const MasterBattleActiveSkillTagRecord& record,
                                EnumBattleSkillLabel labelType = EnumBattleSkillLabel::SILVER_DEFAULT, int slotNo = -1);
};

struct BattleActiveSkillRider : BattleActiveSkillOfRow<BattleActiveSkillRider, MasterBattleActiveSkillRiderRecord> {
  explicit BattleActiveSkillRider(const MasterBattleActiveSkillRiderRecord& record,
                                  EnumBattleSkillLabel labelType = EnumBattleSkillLabel::SILVER_DEFAULT,
                                  int slotNo = -1);
};

struct BattleActiveSkillTavrin : BattleActiveSkillOfRow<BattleActiveSkillTavrin, MasterBattleActiveSkillTavrinRecord> {
  explicit BattleActiveSkillTavrin(const MasterBattleActiveSkillTavrinRecord& record,
                                   EnumBattleSkillLabel labelType = EnumBattleSkillLabel::SILVER_DEFAULT,
                                   int tavrinSkillIndex = 0, int slotNo = -1);

  EnumBattleMetamorphose FormRule{};  // META_ONLY: it can be used only in the changed form; META_PROHIBIT: never in it
};

}  // namespace velden
