// An enemy: a lone monster or a tag.
#pragma once
#include "combat/units/battle_unit.h"

namespace velden {

struct BattleEnemyUnitRecord;

class UnitEnemy : public BaseBattleUnit {
 public:
  enum class RockKind { POWDER_ROCK, ORE_ROCK, NONE };  // some bosses have rocks beside them, which explode

  explicit UnitEnemy(Battle* battle = nullptr) : BaseBattleUnit(battle) { PartyType = PartySide::ENEMY; }

  String EnemyId;
  bool IsBoss = false;
  bool VanishesInDeath = false;  // a rock: its shadow goes when it dies
  bool NeverActs = false;

  void Load(const BattleEnemyUnitRecord& enemy, float hpRate, float paramRate);  // rates in ten-thousandths
  void LoadRaidBoss(const BattleEnemyUnitRecord& enemy, std::uint32_t currentHp);
  void AddLetterIfTwin();  // several enemies of one kind get A, B or C behind their names

  static std::string_view SpeciesOfRock(RockKind type);  // the species' id; empty if it is no rock
  void SetRockKind(const String& speciesId);
  bool IsRock() const { return _rock != RockKind::NONE; }
  bool IsRock(RockKind type) const { return IsRock() && _rock == type; }
  String RockName() const { return String(SpeciesOfRock(_rock)); }

 private:
  void SetUnitParameter(const BattleEnemyUnitRecord& enemy, float hpRate, float paramRate);
  void LoadPassiveSkills(const BattleEnemyUnitRecord& enemy);
  bool IsOfOneKindWith(const UnitEnemy& other) const;

  RockKind _rock = RockKind::NONE;
};

// The attributes of the skills in this action table.
List<EnumAttribute> AttackAttributesOf(const String& actionTableId);

// Null for a unit of the player's side.
inline UnitEnemy* AsEnemy(BaseBattleUnit& unit) { return unit.IsEnemy() ? static_cast<UnitEnemy*>(&unit) : nullptr; }
inline const UnitEnemy* AsEnemy(const BaseBattleUnit& unit) {
  return unit.IsEnemy() ? static_cast<const UnitEnemy*>(&unit) : nullptr;
}

}  // namespace velden
