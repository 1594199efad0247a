// How an enemy chooses what to do.
#pragma once
#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;

struct BattleActionTable {
  BaseBattleUnit* Owner = nullptr;

  void Init(const String& id);  // gives the owner the skills that the table names, then its plain attack
  BattleActiveSkillBase* GetSkill();
};

}  // namespace velden
