#include "roster/views/sorting/rider_sorts.h"

#include "api/box/riders.h"
#include "basics/id.h"
#include "master/cities/cities.h"
#include "master/riders/rider_true_limit_break.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "roster/views/sorting/roster_keys.h"
#include "roster/views/sorting/sort_modal.h"
#include "state/modes/tower_stats.h"
#include "state/roster/growth_rules.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using RiderRef = Ref<RiderInfo>;

SortOffer OfferFor(SortedRiders::Use use) {
  using enum KeptSorting;
  using enum SortType;
  constexpr SortOffer Offers[] = {{SELECT_RIDER, SORT_RARITY},   {SELECT_RIDER_BUILDUP, SORT_RARITY},
                                  {SELECT_RIDER_TRUST, SORT_ID}, {SELECT_RIDER_POTENTIAL, SORT_RARITY},
                                  {SELECT_HOME_TAG, SORT_ID},    {SELECT_RIDER_TRUST, SORT_ID}};
  return Offers[static_cast<int>(use)];
}

Ref<MasterRiderCategoryRecord> RiderCategoryOf(const RiderRef& rider) {
  return roster_keys::RowOrBlank<MasterRiderCategory>(rider->MasterRiderCategoryId);
}

auto RiderRarityKey(const RiderRef& rider) {
  return std::tuple(Descending(rider->Rarity), Descending(rider->Level), RiderCategoryOf(rider)->SortNumber);
}
auto RiderIdKey(const RiderRef& rider) {
  return std::tuple(RiderCategoryOf(rider)->SortNumber, Descending(rider->Rarity));
}
auto RiderNameKey(const RiderRef& rider) {
  return std::tuple(roster_keys::NameKey(*RiderCategoryOf(rider)), Descending(rider->Rarity));
}
auto TrustKey(const RiderRef& rider) { return Descending(rider->Trust); }
auto PotentialKey(const RiderRef& rider) { return Descending(rider->PotentialLevel); }

Ref<CommonAllParameter> TrustStatsOf(const RiderRef& rider) {
  return UnitStats::TrustStats(rider->MasterRiderCategoryId, rider->Trust);
}
Ref<CommonAllParameter> PotentialStatsOf(const RiderRef& rider) {
  return UnitStats::PotentialStats(rider->PotentialLevel);
}

Ref<CommonAllParameter> RiderStatsIn(const String& towerId, const RiderRef& rider) {
  if (!IsId(towerId)) return rider->Param;
  return TowerStats::RiderStats(towerId, rider->Rider, rider->Level, rider->Trust, rider->PotentialLevel);
}
std::uint32_t RiderPowerIn(const String& towerId, const RiderRef& rider) {
  if (!IsId(towerId)) return rider->CombatPower->RiderCombatPower;
  return UnitStats::GetCombatPower(*RiderStatsIn(towerId, rider));
}

void FilterByCity(SortedList<RiderRef>& list) {
  for (auto* city : MasterCity::Listed())
    list.FilterBy(city->DisplayName,
                  [id = city->Id](const RiderRef& rider) { return RiderCategoryOf(rider)->MasterCityId == id; },
                  {.kind = roster_keys::CITY, .gathers = true});
}

bool HasInStock(const RiderInfo& rider, const TavrinInfo& wanted) {
  auto* stock = VeldenManager::state->roster->tavrinsByPerson.Find(rider.MasterRiderCategoryId);
  return stock && stock->Any([&](const Ref<TavrinInfo>& tavrin) {
    return tavrin->Tavrin == wanted.Tavrin && tavrin->MasterTavrinCategoryId == wanted.MasterTavrinCategoryId &&
           tavrin->Rarity == wanted.Rarity;
  });
}

List<RiderRef> OneOfEachCategory(bool takesRarest) {
  auto riders = List<RiderRef>::Empty();
  auto indices = Dictionary<String, int>::Empty();
  for (auto& rider : VeldenManager::state->roster->riderList) {
    if (int* index = indices.Find(rider->MasterRiderCategoryId)) {
      if (takesRarest && rider->Rarity > riders[*index]->Rarity) riders[*index] = rider;
    } else {
      indices[rider->MasterRiderCategoryId] = riders.Count();
      riders.Add(rider);
    }
  }
  return riders;
}

}  // namespace

SortedRiders::SortedRiders(Use use, const String& towerId) : SortedList(OfferFor(use)) {
  OfferSorts(use, towerId);
  OfferFilters(use);
  IdentifyBy([](const RiderRef& rider) { return rider->Rider; });
}

void SortedRiders::OfferSorts(Use use, const String& towerId) {
  using enum SortType;
  if (use == Use::PARTY || use == Use::BUILD_UP) {
    SortBy(SORT_LEVEL, [](const RiderRef& rider) { return Descending(rider->Level); });
    SortBy(SORT_RARITY, RiderRarityKey);
    SortBy(SORT_POWER, [towerId](const RiderRef& rider) { return Descending(RiderPowerIn(towerId, rider)); });
    roster_keys::SortByStats(*this, SORT_HP, [towerId](const RiderRef& rider) { return RiderStatsIn(towerId, rider); });
    SortBy(SORT_TRUST_LEVEL, TrustKey);
    SortBy(SORT_POTENTIAL_LEVEL, PotentialKey);
    SortBy(SORT_ID, RiderIdKey);
  } else if (use == Use::POTENTIAL) {
    SortBy(SORT_RARITY, RiderRarityKey);
    SortBy(SORT_POTENTIAL_LEVEL, PotentialKey);
    SortBy(SORT_ID, RiderIdKey);
    roster_keys::SortByStats(*this, SORT_POTENTIAL_HP, PotentialStatsOf);
  } else {
    SortBy(SORT_TRUST_LEVEL, TrustKey);
    SortBy(SORT_ID, RiderIdKey);
    if (use != Use::HOME_TAG) roster_keys::SortByStats(*this, SORT_TRUST_HP, TrustStatsOf);
  }
  SortBy(SORT_NAME, RiderNameKey);
}

void SortedRiders::OfferFilters(Use use) {
  if (use == Use::PARTY || use == Use::BUILD_UP || use == Use::POTENTIAL)
    roster_keys::FilterByRarity<MasterRiderRarity>(*this, /*above=*/2);
  roster_keys::FilterByRoleAndAttribute(*this, RiderCategoryOf);
  FilterByCity(*this);

  int kind = roster_keys::SINGLE;
  auto single = [&](const String& label, Func<bool, const RiderRef&> accepts) {
    FilterBy(label, std::move(accepts), {.kind = kind++});
  };
  if (use == Use::BUILD_UP) {
    single("限界突破素材所持", GrowthRules::CanRiderLimitBreak);
    single("真・限界突破解放", [](auto& rider) { return rider->TrueBreakCount != 0; });
  }
  if (use == Use::PARTY)
    single("真・限界突破可能", [](auto& rider) { return GrowthRules::HasRiderTrueBreaks(rider->Rider); });
  if (use == Use::PARTY || use == Use::BUILD_UP)
    roster_keys::FilterByHighestCap<MasterRiderTrueLimitBreakCondition, RiderRef>(
        *this, kind++, [](auto& rider) { return GrowthRules::HasRiderUpperBreaks(rider->Rider); });
  if (use == Use::POTENTIAL)
    single(SortModal::GetSortTypeText(SortType::SORT_RIDER_PRIVATE_SCALE), GrowthRules::CanRaisePotentialWithOwn);
  if (use == Use::TRUST)
    single("信頼度の上限Lv20",
           [](auto& rider) { return rider->MaxTrust > ConstantOf(EnumConfig::TRUST_LEVEL_1ST_LIMIT); });
}

List<RiderRef> SortedRiders::Shown() const {
  List<RiderRef> shown = SortedList::Shown();
  if (auto tavrin = GetTavrinFilter()) shown.RemoveAll([&](auto& rider) { return !HasInStock(*rider, *tavrin); });
  return shown;
}

List<RiderRef> SortedRiders::FirstOfEachCategory() { return OneOfEachCategory(/*takesRarest=*/false); }
List<RiderRef> SortedRiders::RarestOfEachCategory() { return OneOfEachCategory(/*takesRarest=*/true); }

}  // namespace velden
