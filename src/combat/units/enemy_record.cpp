#include "combat/units/enemy_record.h"

#include "basics/utility.h"
#include "engine/objects/log.h"
#include "master/battle/enemies.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"

namespace velden {
namespace {

template <class Tree>
std::vector<String> PassivesOfTree(const String& treeId, String Tree::Record::* skillColumn) {
  std::vector<String> ids;
  for (const auto& row : Tree::Instance().GetListOrNone(treeId)) ids.push_back(row.*skillColumn);
  if (ids.empty() && Utility::CheckExistIDValue(treeId))
    Log::Error(Format("{0}.Instance.GetList()の失敗\nID : {1}", NameOfType<Tree>(), treeId));
  return ids;
}

// The columns that all three kinds of row have. A raid boss keeps its resistances in rows of their own.
template <class Row, class Attributes, class Anomalies>
void LoadEnemyColumns(BattleEnemyUnitRecord& to, const Row& row, const Attributes& attributes,
                      const Anomalies& anomalies, bool isBoss) {
  to.Id = row.Id;
  to.Name = row.DisplayName;
  to.Hp = row.Hp;
  to.Attack = row.Attack;
  to.Defense = row.Defense;
  to.Speed = row.Speed;
  to.Intelligence = row.Intelligence;
  to.AttributeResistanceIds = {attributes.ResistFire, attributes.ResistWater, attributes.ResistThunder,
                               attributes.ResistIce, attributes.ResistDragon};
  to.AnomalyResistanceIds = {anomalies.AnomalyPoison, anomalies.AnomalyBurn,      anomalies.AnomalyLaceration,
                             anomalies.AnomalyBlast,  anomalies.AnomalyParalysis, anomalies.AnomalySleep,
                             anomalies.AnomalyFlash,  anomalies.AnomalyFreeze,    anomalies.AnomalySoaked,
                             anomalies.AnomalyMarking};
  to.StunValue = anomalies.StunValue;
  to.MasterTavrinPassiveSkillIdList = PassivesOfTree<MasterTavrinPassiveSkillEnemyTree>(
      row.TavrinPassiveSkillTree, &MasterTavrinPassiveSkillEnemyTreeRecord::MasterTavrinPassiveSkillId);
  to.MasterActionTableId = row.ActionId;
  to.IsBoss = isBoss;
}

}  // namespace

bool BattleEnemyUnitRecord::Load(const MasterBattleEnemyTavrinRecord& enemy, bool isBoss) {
  MasterTavrinCategoryId = enemy.TavrinCategoryId;
  LoadEnemyColumns(*this, enemy, enemy, enemy, isBoss);
  return true;
}

bool BattleEnemyUnitRecord::Load(const MasterBattleEnemyTagRecord& enemy, bool isBoss) {
  auto rider = MasterRider::Instance().Get(enemy.RiderId);
  if (!rider) return false;
  MasterTavrinCategoryId = enemy.TavrinCategoryId;
  MasterRiderCategoryId = rider->MasterRiderCategoryId;
  MasterRiderId = rider->Id;
  MasterRiderResourceId = rider->ResourceId;
  MasterRiderPassiveSkillIdList = PassivesOfTree<MasterRiderPassiveSkillEnemyTree>(
      enemy.RiderPassiveSkillTree, &MasterRiderPassiveSkillEnemyTreeRecord::MasterRiderPassiveSkillId);
  LoadEnemyColumns(*this, enemy, enemy, enemy, isBoss);
  return true;
}

bool BattleEnemyUnitRecord::Load(const MasterRaidGuardianDragonRecord& enemy, bool isBoss) {
  auto attributes = MasterRaidGuardianDragonAttributeResistance::Instance().Get(enemy.AttributeResistance);
  auto anomalies = MasterRaidGuardianDragonAnomalyResistance::Instance().Get(enemy.AnomalyResistance);
  if (!attributes || !anomalies) return false;
  MasterTavrinCategoryId = enemy.TavrinCategory;
  LoadEnemyColumns(*this, enemy, *attributes, *anomalies, isBoss);
  return true;
}

}  // namespace velden
