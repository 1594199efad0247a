/*
 * Turns a box entry of a city's blessing into its rank and bonuses. Create sums rider levels and
 * items and takes the rank with the highest threshold within that sum. A null entry gives null;
 * where the master data has no match, rank and combat power stay zero.
 */
#include "home/city_bless_info.h"

#include "api/box/items.h"
#include "api/shared/shared.h"
#include "master/cities/cities.h"
#include "roster/party_common.h"

namespace velden {

Ref<CityBlessInfo> CityBlessInfo::Create(const Ref<CommonBoxCityBless>& info) {
  if (!info) return nullptr;
  auto bless = New<CityBlessInfo>(CityBlessInfo{.MasterCityId = info->MasterCityId,
                                                .Parameter = New<CommonAllParameter>(),
                                                .ItemAmount = info->ItemAmount,
                                                .TotalLevel = info->TotalLevel,
                                                .IsActive = info->IsActive});
  auto city = MasterCity::Instance().Get(info->MasterCityId);
  if (!city || !MasterCityBless::Instance().ContainsKey(city->MasterCityBlessId)) return bless;
  // At least 1, so a rank with threshold 1 is reached even with nothing collected.
  std::uint32_t count = std::max(info->TotalLevel + info->ItemAmount, 1u);
  const MasterCityBlessRecord* reached = nullptr;
  auto ranks = MasterCityBless::Instance().GetList(city->MasterCityBlessId);
  // The list may be in any order. With thresholds 1, 10 and 30, level 12 plus 5 items gives 17 and
  // picks 10.
  for (auto& rank : ranks)
    if (rank.TotalParameter <= count && (!reached || rank.TotalParameter > reached->TotalParameter)) reached = &rank;
  if (!reached) return bless;
  *bless->Parameter = {reached->Vitality, reached->Attack, reached->Defense, reached->Intelligence, reached->Speed};
  bless->Rank = reached->Rank;
  bless->CombatPower = PartyCommon::GetCombatPower(*bless->Parameter);
  return bless;
}

}  // namespace velden
