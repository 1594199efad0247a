// The player's memory stone. It charges as his side spends SP; once full it can be asked for, and then strengthens the
// side's damage for one action.
#pragma once
#include <array>

#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;
struct Battle;

struct BattleMemoryStoneEffectPackage {
  std::uint32_t EffectSelectType = 0;
  std::uint32_t Value = 5000;  // ten-thousandths
};

struct BattleMemoryStoneEffectSet {
  std::array<BattleMemoryStoneEffectPackage, 1> MemoryStoneEffectPackageList;
};

class BattleMemoryStoneEffect {
 public:
  explicit BattleMemoryStoneEffect(const Battle* battle = nullptr) : _battle(battle) {}

  String DispName = "", DescriptionText = "";  // the screen shows no stone without a name
  bool IsBonusOn = false;
  int Count = 0;               // uses left
  int Amount = 0;              // its charge
  float MemoryStoneBonus = 1;  // multiplies the damage of the player's side
  BattleMemoryStoneEffectSet MemoryStoneEffectSet;
  bool IsArmed = false;  // for the next action

  void Setup();  // after the quest's rules and the tower's blessings, which add uses
  bool HasUsesLeft() const { return Count > 0; }
  bool IsFull() const;
  bool CanBeUsed() const { return HasUsesLeft() && IsFull(); }
  void Charge(const BattleActiveSkillBase& activeSkill, const BaseBattleUnit& unit);  // it has paid for the skill

 private:
  const Battle* _battle;
};

struct BattleMemoryStoneEffectProcess {
  static void UseIfArmed(BattleMemoryStoneEffect& stone);  // before each damage calculation
  static void EndBonus(BattleMemoryStoneEffect& stone);    // after each action
};

}  // namespace velden
