// The player's memory stone. It charges as his side spends SP; once full it can be asked for, and then strengthens the
// side's damage for one action.
#pragma once
#include <array>

#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;

struct BattleMemoryStoneEffectPackage {
  std::uint32_t EffectSelectType = 0;
  std::uint32_t Value = 5000;  // ten-thousandths
};

struct BattleMemoryStoneEffectSet {
  std::array<BattleMemoryStoneEffectPackage, 1> MemoryStoneEffectPackageList;
};

class BattleMemoryStoneEffect {
 public:
  String DispName = "", DescriptionText = "";  // the screen shows no stone without a name
  bool IsExecution = false;                    // its bonus is applied
  int Count = 0;                               // uses left
  int Amount = 0;                              // its charge
  float MemoryStoneBonus = 1;                  // multiplies the damage of the player's side
  BattleMemoryStoneEffectSet MemoryStoneEffectSet;
  bool IsExecutionRequest = false;  // for the next action

  void Setup();  // after the quest's rules and the tower's blessings, which add uses
  bool IsNotUsed() const { return Count > 0; }
  bool IsFullAmount() const;
  bool IsStoneEnable() const { return IsNotUsed() && IsFullAmount(); }
  void AddAmount(const BattleActiveSkillBase& activeSkill, const BaseBattleUnit& unit);  // it has paid for the skill
};

struct BattleMemoryStoneEffectProcess {
  static void MemoryStoneExecution(BattleMemoryStoneEffect& stone);  // before each damage calculation
  static void MemoryStoneRemove(BattleMemoryStoneEffect& stone);     // after each action
};

}  // namespace velden
