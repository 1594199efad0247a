#include "roster/views/sorting/tavrin_sorts.h"

#include <limits>

#include "api/party/party.h"
#include "basics/id.h"
#include "master/battle/resistances.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"
#include "roster/views/sorting/roster_keys.h"
#include "state/modes/tower_stats.h"
#include "state/roster/growth_rules.h"
#include "state/roster/party_records.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

using TavrinRef = Ref<TavrinInfo>;
using EggRef = Ref<EggStack>;

const String& TavrinIdOf(const TavrinRef& tavrin) { return tavrin->Tavrin; }
const String& TavrinIdOf(const EggRef& egg) { return egg->MasterTavrinId; }

template <class T>
Ref<MasterTavrinCategoryRecord> TavrinCategoryOf(const T& item) {
  return roster_keys::RowOrBlank<MasterTavrinCategory>(item->MasterTavrinCategoryId);
}

// Those without a row come last.
std::uint32_t DamageRateOf(const String& tavrinId, String MasterTavrinRecord::* resistance) {
  auto tavrin = MasterTavrin::Instance().Get(tavrinId);
  auto grade = tavrin ? MasterBattleAttributeResistance::Instance().Get((*tavrin).*resistance) : nullptr;
  return grade ? grade->Rate : std::numeric_limits<std::uint32_t>::max();
}

Ref<CommonAllParameter> TavrinStatsIn(const String& towerId, const TavrinRef& tavrin) {
  if (!IsId(towerId)) return tavrin->Param;
  return TowerStats::TavrinStats(towerId, tavrin->Tavrin, tavrin->Level);
}

// Without blessing, accessories and the tower's bonus.
std::uint32_t BarePowerOf(const TagToBe& tag, const TavrinRef& tavrin) {
  auto formed = PartyRecords::CreatePartyTagInfo(tag.order, tag.rider, tavrin);
  if (!IsId(tag.towerId))
    return UnitStats::GetTagCombatPower(formed, /*excludesBlessing=*/true, /*excludesAccessories=*/true);
  return UnitStats::GetCombatPower(*TowerStats::TagStats(tag.towerId, formed, /*excludesBlessing=*/true,
                                                         /*excludesAccessories=*/true,
                                                         /*excludesRegularTagBonus=*/true));
}

// What follows a list's own keys: the stats, the resistances and the name, and the filters that all lists have.
template <class T, class StatsOf>
void OfferCommonChoices(SortedList<T>& list, StatsOf statsOf) {
  using enum SortType;
  using Row = MasterTavrinRecord;
  roster_keys::SortByStats(list, SORT_HP_PERCENT, statsOf);
  for (auto [type, column] :
       {std::pair(SORT_FIRE_RESISTANCE, &Row::ResistFire), std::pair(SORT_WATER_RESISTANCE, &Row::ResistWater),
        std::pair(SORT_THUNDER_RESISTANCE, &Row::ResistThunder), std::pair(SORT_ICE_RESISTANCE, &Row::ResistIce),
        std::pair(SORT_DRAGON_RESISTANCE, &Row::ResistDragon)})
    list.SortBy(type, [resistance = column](const T& item) {
      return std::tuple(DamageRateOf(TavrinIdOf(item), resistance), TavrinCategoryOf(item)->SortNumber,
                        Descending(item->Rarity));
    });
  list.SortBy(SORT_NAME, [](const T& item) {
    return std::tuple(roster_keys::NameKey(*TavrinCategoryOf(item)), Descending(item->Rarity));
  });

  roster_keys::FilterByRarity<MasterTavrinRarity>(list, /*above=*/0);
  roster_keys::FilterByRoleAndAttribute(list, TavrinCategoryOf<T>);
  list.IdentifyBy([](const T& item) { return TavrinIdOf(item); });
}

template <class T>
void FilterByLimitBreaks(SortedList<T>& list) {
  roster_keys::FilterByReleasedCaps<T>(list,
                                       [](const T& item) { return GrowthRules::HasOpenTrueBreaks(TavrinIdOf(item)); });
  roster_keys::FilterByHighestCap<MasterTavrinTrueLimitBreakCondition, T>(
      list, roster_keys::SINGLE + 1, [](const T& item) { return GrowthRules::HasTavrinUpperBreaks(TavrinIdOf(item)); });
}

SortedList<TavrinRef> SortedByLevelOrRarity(KeptSorting type) {
  SortedList<TavrinRef> list({.type = type, .defaultSort = SortType::SORT_RARITY});
  list.SortBy(SortType::SORT_LEVEL,
              [](auto& tavrin) { return std::tuple(Descending(tavrin->Level), Descending(tavrin->Rarity)); });
  list.SortBy(SortType::SORT_RARITY,
              [](auto& tavrin) { return std::tuple(Descending(tavrin->Rarity), Descending(tavrin->Level)); });
  return list;
}

}  // namespace

SortedList<TavrinRef> SortedTransferTavrins() {
  auto list = SortedByLevelOrRarity(KeptSorting::SELECT_TAVRIN_TRANSFER);
  OfferCommonChoices(list, [](const TavrinRef& tavrin) { return tavrin->Param; });
  return list;
}

SortedList<TavrinRef> SortedStableTavrins(const TagToBe& tag) {
  auto list = SortedByLevelOrRarity(KeptSorting::SELECT_TAVRIN);
  list.SortBy(SortType::SORT_TAG_POWER,
              [tag](const TavrinRef& tavrin) { return Descending(BarePowerOf(tag, tavrin)); });
  OfferCommonChoices(list, [tag](const TavrinRef& tavrin) { return TavrinStatsIn(tag.towerId, tavrin); });
  FilterByLimitBreaks(list);
  return list;
}

SortedList<EggRef> SortedEggs(const TagToBe& tag) {
  auto hatched = [tag](const EggRef& egg) { return TavrinOfEgg(*egg, *tag.rider, /*slotNo=*/0); };
  SortedList<EggRef> list({.type = KeptSorting::SELECT_TAVRIN_EGG, .defaultSort = SortType::SORT_RARITY});
  list.SortBy(SortType::SORT_EGG_COUNT, [](const EggRef& egg) {
    return std::tuple(Descending(egg->Amount), Descending(egg->Rarity), TavrinCategoryOf(egg)->SortNumber);
  });
  list.SortBy(SortType::SORT_RARITY, [](const EggRef& egg) {
    return std::tuple(Descending(egg->Rarity), Descending(egg->Amount), TavrinCategoryOf(egg)->SortNumber);
  });
  list.SortBy(SortType::SORT_TAG_POWER, [=](const EggRef& egg) { return Descending(BarePowerOf(tag, hatched(egg))); });
  OfferCommonChoices(list, [=](const EggRef& egg) { return TavrinStatsIn(tag.towerId, hatched(egg)); });
  FilterByLimitBreaks(list);
  return list;
}

TavrinRef TavrinOfEgg(const EggStack& egg, const RiderInfo& rider, std::uint32_t slotNo) {
  return New<TavrinInfo>(
      TavrinInfo{.SlotNo = slotNo,
                 .NickName = "",
                 .MasterRiderCategoryId = rider.MasterRiderCategoryId,
                 .MasterTavrinCategoryId = egg.MasterTavrinCategoryId,
                 .Rarity = egg.Rarity,
                 .Tavrin = egg.MasterTavrinId,
                 .Level = 1,
                 .LearnedActiveSkillsList = List<String>::Empty(),
                 .LearnedTagSkillsList = List<String>::Empty(),
                 .Param = UnitStats::TavrinStats(egg.MasterTavrinId, 1, /*excludesProficiency=*/false)});
}

}  // namespace velden
