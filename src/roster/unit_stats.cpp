#include <cmath>

#include "api/shared/shared.h"
#include "frame/state/velden_manager.h"
#include "master/enums/characters.h"
#include "master/ranking/combat_power.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "roster/party_common.h"
#include "roster/roster.h"

namespace velden {
namespace {

constexpr std::uint32_t CommonAllParameter::* UnitStats[] = {
    &CommonAllParameter::Vitality, &CommonAllParameter::Attack, &CommonAllParameter::Defense,
    &CommonAllParameter::Intelligence, &CommonAllParameter::Speed};

template <class Row>
CommonAllParameter StatsOf(const Row& row) {
  return {row.Vitality, row.Attack, row.Defense, row.Intelligence, row.Speed};
}

// Rows are points of a curve: between two of them a stat rises evenly.
template <class Growth>
CommonAllParameter StatsAt(const String& id, std::uint32_t level) {
  if (!Growth::Instance().ContainsKey(id)) return {};
  auto rows = Growth::Instance().GetList(id);
  const typename Growth::Record *base = nullptr, *next = nullptr;
  for (auto& row : rows) {
    if (row.Level <= level)
      base = &row;
    else if (!next)
      next = &row;
  }
  if (!base) return {};
  CommonAllParameter stats = StatsOf(*base);
  if (!next) return stats;
  const CommonAllParameter above = StatsOf(*next);
  for (auto stat : UnitStats) {
    double step = (double{0} + above.*stat - stats.*stat) / (next->Level - base->Level);
    stats.*stat += static_cast<std::uint32_t>(static_cast<std::int64_t>(std::floor(step * (level - base->Level))));
  }
  return stats;
}

void Raise(CommonAllParameter& stats, const CommonAllParameter& by) {
  for (auto stat : UnitStats) stats.*stat += by.*stat;
}

Ref<CommonAllParameter> TavrinStatsAt(const Ref<MasterTavrinRecord>& tavrin, std::uint32_t level) {
  return New<CommonAllParameter>(StatsAt<MasterTavrinLevelEffect>(tavrin->MasterTavrinLevelEffectId, level));
}

}  // namespace

Ref<CommonAllParameter> PartyCommon::GetNoBoxRiderParam(const String& masterRiderId, std::uint32_t level,
                                                        std::uint32_t trust, std::uint32_t potentialLevel,
                                                        bool excludeTrust, bool excludePotential) {
  auto rider = MasterRider::Instance().Get(masterRiderId);
  if (!rider) return New<CommonAllParameter>();
  auto stats = New<CommonAllParameter>(StatsAt<MasterRiderLevelEffect>(rider->MasterRiderLevelEffectId, level));
  if (!excludeTrust) Raise(*stats, *GetRiderTrustParam(rider->MasterRiderCategoryId, trust));
  if (!excludePotential) Raise(*stats, *GetRiderPotentialParam(potentialLevel));
  return stats;
}

Ref<CommonAllParameter> PartyCommon::GetRiderTrustParam(const String& masterRiderCategoryId, std::uint32_t trustLevel) {
  auto stats = New<CommonAllParameter>();
  auto category = MasterRiderCategory::Instance().Get(masterRiderCategoryId);
  if (category && MasterRiderTrust::Instance().ContainsKey(category->TrustId))
    for (auto& row : MasterRiderTrust::Instance().GetList(category->TrustId))
      if (row.TrustLevel <= trustLevel) Raise(*stats, StatsOf(row));
  return stats;
}

Ref<CommonAllParameter> PartyCommon::GetRiderPotentialParam(std::uint32_t potentialLevel) {
  auto row = MasterRiderPotentialTable::Instance().Get(potentialLevel);
  return New<CommonAllParameter>(row ? StatsOf(*row) : CommonAllParameter{});
}

Ref<CommonAllParameter> PartyCommon::GetTavrinProficiencyParam(const String& tavrinCategoryId,
                                                               std::uint32_t proficiencyLevel) {
  auto category = MasterTavrinCategory::Instance().Get(GetTavrinProficiencyCategoryId(tavrinCategoryId));
  auto row = category ? MasterTavrinProficiency::Instance().Get(category->MasterTavrinProficiencyId, proficiencyLevel)
                      : nullptr;
  return New<CommonAllParameter>(row ? StatsOf(*row) : CommonAllParameter{});
}

Ref<CommonAllParameter> PartyCommon::GetTavrinParam(const String& masterTavrinId, std::uint32_t level,
                                                    bool excludeProficiency) {
  auto tavrin = MasterTavrin::Instance().Get(masterTavrinId);
  if (!tavrin) return New<CommonAllParameter>();
  auto stats = TavrinStatsAt(tavrin, level);
  if (excludeProficiency) return stats;
  String category = GetTavrinProficiencyCategoryId(tavrin->MasterTavrinCategoryId);
  auto* proficiency = VeldenManager::state->tavrinProficiencyList.Find(
      [&](auto& proficiency) { return proficiency->MasterTavrinCategoryId == category; });
  if (proficiency) Raise(*stats, *(*proficiency)->Param);
  return stats;
}
Ref<CommonAllParameter> PartyCommon::GetTavrinParam(const String& masterTavrinId, std::uint32_t level,
                                                    std::uint32_t proficiencyLevel, bool excludeProficiency) {
  auto tavrin = MasterTavrin::Instance().Get(masterTavrinId);
  if (!tavrin) return New<CommonAllParameter>();
  auto stats = TavrinStatsAt(tavrin, level);
  if (!excludeProficiency) Raise(*stats, *GetTavrinProficiencyParam(tavrin->MasterTavrinCategoryId, proficiencyLevel));
  return stats;
}

std::uint32_t PartyCommon::GetCombatPower(const CommonAllParameter& param) {
  using TYPE = EnumParameterType;
  constexpr TYPE Types[] = {TYPE::HP, TYPE::ATTACK, TYPE::DEFENSE, TYPE::INTELLIGENCE, TYPE::SPEED};
  std::uint32_t power = 0;
  for (int i = 0; i < 5; ++i) {
    auto weight = MasterCombatPower::Instance().Get(static_cast<std::uint32_t>(Types[i]));
    if (weight) power += static_cast<std::uint32_t>(std::ceil(double(weight->Coef) * (param.*UnitStats[i]) / 10000.0));
  }
  return power;
}

}  // namespace velden
