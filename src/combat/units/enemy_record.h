// What the rows of lone monsters, enemy tags and raid bosses have in common. Enemies are made from it.
#pragma once
#include <array>
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct MasterBattleEnemyTagRecord;
struct MasterBattleEnemyTavrinRecord;
struct MasterRaidGuardianDragonRecord;

struct BattleEnemyUnitRecord {
  String Id, Name;
  String MasterTavrinCategoryId;
  String MasterRiderCategoryId = "", MasterRiderId = "", MasterRiderResourceId = "";  // empty without a rider
  int VoiceOffset = 0;  // which of its figure's voices a nameless rider has
  std::uint32_t Hp = 0, Attack = 0, Defense = 0, Speed = 0, Intelligence = 0;
  std::array<String, 5> AttributeResistanceIds;  // fire, water, thunder, ice, dragon
  std::array<String, 10> AnomalyResistanceIds;   // in the order of AnomalyType
  std::uint32_t StunValue = 0;
  std::vector<String> MasterRiderPassiveSkillIdList, MasterTavrinPassiveSkillIdList;
  String MasterActionTableId;
  bool IsBoss = false;

  // False if the row names a rider or resistances that the tables lack; the table reports it.
  bool Load(const MasterBattleEnemyTavrinRecord& enemy, bool isBoss);
  bool Load(const MasterBattleEnemyTagRecord& enemy, bool isBoss);
  bool Load(const MasterRaidGuardianDragonRecord& enemy, bool isBoss);
};

}  // namespace velden
