#include "combat/skills/condition_set.h"

#include "combat/skills/listed_rows.h"

namespace velden {
namespace {

template <class Table, class Condition>
void LoadConditions(std::vector<Condition>& conditions, const String& id, const char* failure) {
  auto rows = ListedRows<Table>(id, failure);
  conditions.reserve(rows.Count());
  for (const auto& row : rows)
    conditions.push_back(
        {static_cast<decltype(Condition::ConditionType)>(row.ConditionType), row.Type, row.Type2, row.Amount});
}

}  // namespace

BattleConditionSet::BattleConditionSet(const String& id, const ActiveEffectList* activeSet) {
  LoadConditions<MasterBattleConditionPackage>(Conditions, id,
                                               "【List<MasterBattleConditionPackageRecord>】を取得できませんでした。");
  if (!Conditions.empty()) GuardedActiveEffects = activeSet;
}

BattleConditionBeforeDamageSet::BattleConditionBeforeDamageSet(const String& id) {
  LoadConditions<MasterBattleConditionBeforeDamagePackage>(
      Conditions, id, "【List<MasterBattleConditionBeforeDamagePackageRecord>】を取得できませんでした。");
}

}  // namespace velden
