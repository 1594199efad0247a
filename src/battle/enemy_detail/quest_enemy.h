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
  static constexpr std::uint32_t UsualRate = 10000;  // normal damage, in 1/10000; more is a weakness

  // `enemyType` is an EnumBattleEnemyType. If the tables don't have the enemy, record, person and species are empty.
  QuestEnemy(std::uint32_t enemyType, const String& enemyId, std::int32_t waveIndex);
  explicit QuestEnemy(const MasterRaidGuardianDragonRecord& dragon);

  std::int32_t waveIndex = 0;
  std::optional<BattleEnemyUnitRecord> record;
  Ref<MasterRiderCategoryRecord> person;  // null: a tavrin alone
  Ref<MasterTavrinCategoryRecord> species;

  // `index` counts the attributes from FIRE on, or the ailments in the order of AnomalyType. Both need `record`.
  std::uint32_t AttributeRate(int index) const;
  std::uint32_t AnomalyRate(int index) const;
  List<EnumAttribute> MainWeakness() const;  // the attribute that hurts it most, or none; the first of equals
};

}  // namespace velden
