#include "combat/skills/condition_set.h"

#include "combat/skills/listed_rows.h"

namespace velden {
namespace {

template <class Table, class Package>
void LoadConditions(std::vector<Package>& packages, const String& id, const char* failure) {
  auto rows = ListedRows<Table>(id, failure);
  packages.reserve(rows.Count());
  for (const auto& row : rows)
    packages.push_back(
        {static_cast<decltype(Package::ConditionType)>(row.ConditionType), row.Type, row.Type2, row.Amount});
}

}  // namespace

BattleConditionSet::BattleConditionSet(const String& id, const BattleActiveSkillEffectSet* activeSet) {
  LoadConditions<MasterBattleConditionPackage>(Packages, id,
                                               "【List<MasterBattleConditionPackageRecord>】を取得できませんでした。");
  if (!Packages.empty()) BattleActiveEffectSet = activeSet;
}

BattleConditionBeforeDamageSet::BattleConditionBeforeDamageSet(const String& id) {
  LoadConditions<MasterBattleConditionBeforeDamagePackage>(
      Packages, id, "【List<MasterBattleConditionBeforeDamagePackageRecord>】を取得できませんでした。");
}

}  // namespace velden
