// A skill that a unit chooses on its turn.
#pragma once
#include <memory>
#include <span>

#include "battle/core/fixed_list.h"
#include "battle/core/kinds.h"
#include "master/battle/active_effects.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

class BaseBattleUnit;
struct BattleActiveSkillEffect;
struct MasterBattleActiveSkillRiderRecord;
struct MasterBattleActiveSkillTagRecord;
struct MasterBattleActiveSkillTavrinRecord;

class BattleActiveSkillBase {
 public:
  static constexpr int DISABLE_USE_COUNT_NUM = -1, DISABLE_USE_COOL_TIME_NUM = -1;
  static ACTIVE_SKILL_CATEGORY ConvertActiveSkillTypeToActiveSkillCategory(ACTIVE_SKILL_TYPE type);
  static BATTLE_SKILL_BROAD_TYPE ConvertBattleSkillBroadType(EnumBattleSkillType battleSkillType);

  using Effect = EnumBattleEffectActiveSkillEffect;
  static constexpr Effect SkillEffectResurrections[] = {  // these let a skill aim at the dead
      Effect::RESURRECTION,
      Effect::RESURRECTION_AND_SP_RECOVER,
      Effect::RESURRECTION_AND_ATTACK_RANK_UP,
      Effect::RESURRECTION_AND_DEFENSE_RANK_UP,
      Effect::RESURRECTION_AND_INTELLIGENCE_RANK_UP,
      Effect::RESURRECTION_AND_SPEED_RANK_UP,
      Effect::RESURRECTION_AND_HIT_RANK_UP,
      Effect::EXPLOSIVE_ROCK};

  BattleActiveSkillBase();
  virtual ~BattleActiveSkillBase();

  String Id, DisplayName;
  EnumAttribute Attribute{};
  EnumBattleSkillType SkillTypeMain{}, SkillTypeSub{};
  EnumBattleSkillRange SkillRange{};
  EnumBattleSkillTarget Target{};
  std::uint32_t BaseSp = 0, AttackNum = 0, Power = 0;
  std::uint32_t HitRate = 0, Critical = 0;                // percent
  std::unique_ptr<BattleActiveSkillEffect> ActiveEffect;  // null: none
  String Motion;
  ACTIVE_SKILL_TYPE ActiveSkillType = ACTIVE_SKILL_TYPE::NONE;
  EnumBattleSkillLabel LabelType = EnumBattleSkillLabel::SILVER_DEFAULT;
  int Index = -1;  // in its unit's BattleActiveSkillList
  int SlotNo = 0;

  int Count = DISABLE_USE_COUNT_NUM, MaxCount = 0;
  int RemainingCoolTimeTurn = DISABLE_USE_COOL_TIME_NUM, MaxCoolTimeTurn = 0;
  int AddPower = 0;
  bool IsSkillBlock = false;  // sealed

  float QuestRuleSpRate = 0, QuestRuleSpValue = 0, TowerBlessSpRate = 0, TowerBlessSpValue = 0;

  bool IsHeal() const;
  bool IsSpHeal() const;
  bool CheckActiveEffect(Effect effect) const { return CheckActiveEffects({&effect, 1}); }
  bool CheckActiveEffects(std::span<const Effect> effects) const;
  FixedList<EnumBattleAnomaly, 32> GetAnomalyRecoverType() const;

  std::int64_t TotalPower() const { return std::int64_t{Power} + AddPower; }  // may be negative
  std::uint32_t GetBattleConsumeSp(const BaseBattleUnit* unit) const;

  void InitUseCount(std::uint32_t initCountNum);  // 0: no limit
  bool CheckUseCount() const { return Count != 0; }
  void InitCoolTime(std::uint32_t initTurnNum);  // 0: none
  bool CheckUseCoolTimeSkill() const { return RemainingCoolTimeTurn < 1; }
  void SubCoolTimeTurn() {
    if (RemainingCoolTimeTurn > 0) --RemainingCoolTimeTurn;
  }
};

struct BattleActiveSkillTag : BattleActiveSkillBase {
  BattleActiveSkillTag(const MasterBattleActiveSkillTagRecord& record, EnumBattleSkillLabel labelType, int slotNo);
};

struct BattleActiveSkillRider : BattleActiveSkillBase {
  BattleActiveSkillRider(const MasterBattleActiveSkillRiderRecord& record, EnumBattleSkillLabel labelType, int slotNo);
};

struct BattleActiveSkillTavrin : BattleActiveSkillBase {
  BattleActiveSkillTavrin(const MasterBattleActiveSkillTavrinRecord& record, EnumBattleSkillLabel labelType, int index,
                          int slotNo);
};

}  // namespace velden
