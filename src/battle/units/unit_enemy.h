// An enemy: a lone monster or a tag.
#pragma once
#include "battle/units/battle_unit.h"

namespace velden {

// TODO: build it from its enemy record.
class UnitEnemy : public BaseBattleUnit {
 public:
  UnitEnemy() { PartyType = PARTY_TYPE::ENEMY; }

  String EnemyId;
  bool IsBoss = false;
  bool IsVanishEnemy = false;     // a rock: its shadow goes when it dies
  bool IsNotActionOrder = false;  // a rock: it never acts
};

}  // namespace velden
