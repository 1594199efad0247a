#include "battle/skills/condition_set.h"

#include "battle/skills/listed_rows.h"

namespace velden {
namespace {

template <class Conditions, class Kind>
void LoadConditions(std::vector<BattleConditionOf<Kind>>& packages, const String& id, const char* failure) {
  for (const auto& row : ListedRows<Conditions>(id, failure))
    packages.push_back({row.Id, static_cast<Kind>(row.ConditionType), row.Type, row.Type2, row.Amount});
}

}  // namespace

BattleConditionSet::BattleConditionSet(const String& id, const BattleActiveSkillEffectSet* activeSet) {
  LoadConditions<MasterBattleConditionPackage>(BattleConditionPackageList, id,
                                               "【List<MasterBattleConditionPackageRecord>】を取得できませんでした。");
  if (!BattleConditionPackageList.empty()) BattleActiveEffectSet = activeSet;
}

BattleConditionBeforeDamageSet::BattleConditionBeforeDamageSet(const String& id) {
  LoadConditions<MasterBattleConditionBeforeDamagePackage>(
      BeforeDamageConditionPackageList, id,
      "【List<MasterBattleConditionBeforeDamagePackageRecord>】を取得できませんでした。");
}

}  // namespace velden
