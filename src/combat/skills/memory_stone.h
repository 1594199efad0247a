// The player's memory stone. It charges as his side spends SP. Once full, it can be used to strengthen the side's
// damage for one action.
#pragma once
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;
struct Battle;

class BattleMemoryStone {
 public:
  explicit BattleMemoryStone(const Battle* battle = nullptr) : _battle(battle) {}

  String DisplayName = "", DescriptionText = "";  // the screen shows no stone without a name
  bool IsBonusOn = false;
  int UsesLeft = 0;
  int ChargePoints = 0;
  float DamageFactor = 1;  // multiplies the damage of the player's side
  bool IsArmed = false;    // for the next action

  void Setup();  // call it after the quest's rules and the tower's blessings, which add uses
  bool HasUsesLeft() const { return UsesLeft > 0; }
  bool IsFull() const;
  bool CanBeUsed() const { return HasUsesLeft() && IsFull(); }
  void Charge(const BattleActiveSkillBase& activeSkill, const BaseBattleUnit& unit);  // by the SP that the skill costs
  void UseIfArmed();                                                                  // before each damage calculation
  void EndBonus();                                                                    // after each action

 private:
  const Battle* _battle;
};

}  // namespace velden
