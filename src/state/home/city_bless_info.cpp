#include "state/home/city_bless_info.h"

#include "api/box/items.h"
#include "api/shared/stats.h"
#include "master/cities/cities.h"
#include "state/roster/unit_stats.h"

namespace velden {

Ref<CityBlessInfo> CityBlessInfo::Create(const Ref<CommonBoxCityBless>& info) {
  if (!info) return nullptr;
  auto bless = New<CityBlessInfo>(CityBlessInfo{.MasterCityId = info->MasterCityId,
                                                .Parameter = New<CommonAllParameter>(),
                                                .ItemAmount = info->ItemAmount,
                                                .TotalLevel = info->TotalLevel,
                                                .IsActive = info->IsActive});
  auto reached = RankReached(info->MasterCityId, std::max(info->TotalLevel + info->ItemAmount, 1u));
  if (!reached) return bless;
  *bless->Parameter = {reached->Vitality, reached->Attack, reached->Defense, reached->Intelligence, reached->Speed};
  bless->Rank = reached->Rank;
  bless->CombatPower = UnitStats::GetCombatPower(*bless->Parameter);
  return bless;
}

Ref<MasterCityBlessRecord> CityBlessInfo::RankReached(const String& cityId, std::uint32_t count) {
  auto city = MasterCity::Instance().Get(cityId);
  if (!city) return nullptr;
  Ref<MasterCityBlessRecord> reached;
  auto ranks = MasterCityBless::Instance().GetListOrNone(city->MasterCityBlessId);
  for (auto& rank : ranks)
    if (rank.TotalParameter <= count && (!reached || rank.TotalParameter > reached->TotalParameter))
      reached = ranks.RefTo(rank);
  return reached;
}

}  // namespace velden
