// How an enemy chooses what to do: the first entry by priority whose conditions hold draws one of its skills by weight.
#pragma once
#include <array>
#include <vector>

#include "combat/units/action_condition.h"

namespace velden {

class BattleActiveSkillBase;
enum class EnumBattleEnemyActionSelectType : std::int32_t;

struct BattleActionWeightTable {
  static constexpr int SkillCount = 5;

  struct WeightedSkill {
    int index = 0;  // in the owner's list of that type; -1: the row names none
    EnumBattleEnemyActionSelectType type{};
    int weight = 0;
  };

  String Id;
  std::array<WeightedSkill, SkillCount> SkillWeights;

  BattleActiveSkillBase* DrawSkill(const BaseBattleUnit& unit) const;  // draws nothing if no skill can be used
};

class BattleActionTable {
 public:
  struct Entry {
    std::uint32_t Number = 0;
    bool HasUseLimit = false;
    int UsesLeft = 0;  // kept across a resume
    BattleActionConditionSet ConditionSet;
    int Priority = 0;
    BattleActionWeightTable WeightTable;
    std::uint32_t NextEntryNumber = 0;
    bool ChecksConditionsOnJump = false;  // also if the previous entry named this one as the next
  };

  String Id;
  std::vector<Entry> Entries;  // by priority; equal ones in the order of their rows
  BaseBattleUnit* Owner = nullptr;
  std::uint32_t NextEntryNumber = 0;  // the Number of the entry that the next choice takes, or 0; kept across a resume

  void Init(const String& id);         // gives the owner the skills that the table names, then a plain attack
  void FindPassiveSkills();            // those that conditions ask about; call it once the owner has them
  BattleActiveSkillBase* DrawSkill();  // the plain attack if there is nothing else

 private:
  const Entry* TakeJump();
  const Entry* TakeByPriority();
};

}  // namespace velden
