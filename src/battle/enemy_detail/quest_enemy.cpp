#include "battle/enemy_detail/quest_enemy.h"

#include "master/battle/enemies.h"
#include "master/battle/resistances.h"
#include "master/enums/characters.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

template <class Enemies>
std::optional<BattleEnemyUnitRecord> ReadEnemy(const String& id) {
  BattleEnemyUnitRecord record;
  auto row = Enemies::Instance().Get(id);
  if (!row || !record.Load(*row, /*isBoss=*/false)) return std::nullopt;
  return record;
}

template <class Resistances>
std::uint32_t RateOfResistance(const String& id) {
  auto row = Resistances::Instance().Get(id);
  return row ? row->Rate : QuestEnemy::UsualRate;
}

}  // namespace

QuestEnemy::QuestEnemy(std::uint32_t enemyType, const String& enemyId, std::int32_t waveIndex) : waveIndex(waveIndex) {
  auto type = static_cast<EnumBattleEnemyType>(enemyType);
  if (type == EnumBattleEnemyType::TAG) record = ReadEnemy<MasterBattleEnemyTag>(enemyId);
  if (type == EnumBattleEnemyType::TAVRIN) record = ReadEnemy<MasterBattleEnemyTavrin>(enemyId);
  if (!record) return;
  if (type == EnumBattleEnemyType::TAG) person = MasterRiderCategory::Instance().Get(record->MasterRiderCategoryId);
  species = MasterTavrinCategory::Instance().Get(record->MasterTavrinCategoryId);
}

QuestEnemy::QuestEnemy(const MasterRaidGuardianDragonRecord& dragon) {
  if (!record.emplace().Load(dragon, /*isBoss=*/true)) record.reset();
  if (record) species = MasterTavrinCategory::Instance().Find(record->MasterTavrinCategoryId);
}

std::uint32_t QuestEnemy::AttributeRate(int index) const {
  return RateOfResistance<MasterBattleAttributeResistance>(record->AttributeResistanceIds.at(index));
}

std::uint32_t QuestEnemy::AnomalyRate(int index) const {
  return RateOfResistance<MasterBattleAnomalyResistance>(record->AnomalyResistanceIds.at(index));
}

List<EnumAttribute> QuestEnemy::MainWeakness() const {
  auto weakest = List<EnumAttribute>::Empty();
  std::uint32_t highest = UsualRate;
  for (int i = 0; record && i < std::ssize(record->AttributeResistanceIds); ++i) {
    if (AttributeRate(i) <= highest) continue;
    highest = AttributeRate(i);
    weakest = {static_cast<EnumAttribute>(static_cast<int>(EnumAttribute::FIRE) + i)};
  }
  return weakest;
}

}  // namespace velden
