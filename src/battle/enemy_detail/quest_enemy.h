// An enemy of a quest's wave, as the screens before the battle show it.
#pragma once
#include <optional>

#include "combat/units/enemy_record.h"
#include "engine/values/containers.h"

namespace velden {

enum class EnumAttribute : std::int32_t;
struct MasterRiderCategoryRecord;
struct MasterTavrinCategoryRecord;

struct QuestEnemy {
  static constexpr std::uint32_t UsualRate = 10000;  // of the damage taken; above it is a weakness

  // `enemyType` is an EnumBattleEnemyType. Where the tables lack the enemy, it has no record, no person and no species.
  QuestEnemy(std::uint32_t enemyType, const String& enemyId, std::int32_t waveIndex);
  explicit QuestEnemy(const MasterRaidGuardianDragonRecord& dragon);

  std::int32_t waveIndex = 0;
  std::optional<BattleEnemyUnitRecord> record;
  Ref<MasterRiderCategoryRecord> person;  // null: a tavrin alone
  Ref<MasterTavrinCategoryRecord> species;

  // `index` counts the attributes from FIRE on, and the ailments in the order of AnomalyType. They need a record.
  std::uint32_t AttributeRate(int index) const;
  std::uint32_t AnomalyRate(int index) const;
  List<EnumAttribute> MainWeakness() const;  // the first attribute that hurts it most, or none
};

}  // namespace velden
