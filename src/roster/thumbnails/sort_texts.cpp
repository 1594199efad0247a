#include "roster/thumbnails/sort_texts.h"

#include <array>

#include "api/box/accessories.h"
#include "api/box/riders.h"
#include "api/shared/stats.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/battle/resistances.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "roster/accessories/accessory_common.h"
#include "state/modes/tower_stats.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

// Keys come in runs of five, one for each stat or element. The place of `key` in the run that begins with `first`.
std::optional<int> PlaceInRun(SortType key, SortType first) {
  int place = static_cast<int>(key) - static_cast<int>(first);
  return place >= 0 && place < 5 ? std::optional(place) : std::nullopt;
}

constexpr const char* StatLabels[] = {"HP", "攻", "防", "賢", "速"};

template <class Stats>
std::uint32_t StatAt(const Stats& stats, int place) {
  return std::array{stats.Vitality, stats.Attack, stats.Defense, stats.Intelligence, stats.Speed}[place];
}
template <class Resistances>
auto ResistanceAt(const Resistances& of, int place) {
  return std::array{of.ResistFire, of.ResistWater, of.ResistThunder, of.ResistIce, of.ResistDragon}[place];
}

String StatText(const CommonAllParameter& stats, int place, const char* sign = "") {
  return Format("{0}{1}{2}", StatLabels[place], sign, StatAt(stats, place));
}
String ScaleText(const CommonAllParameter& stats, int place) {
  auto percent = static_cast<std::int32_t>(StatAt(stats, place));
  return StatLabels[place] + RosterTexts::PercentText(percent, false, true);
}
String ResistanceText(std::uint32_t rate, int place) {
  constexpr const char* Labels[] = {"耐火:", "耐水:", "耐雷:", "耐氷:", "耐龍:"};
  return Labels[place] + RosterTexts::ResistanceText(rate);
}
String PowerText(std::uint32_t power) { return Format("戦{0}", power); }

String ShortName(const String& name) { return name.Length() > 7 ? name.Substring(0, 6) + "…" : name; }
String ShortTavrinName(const String& categoryId) {
  auto category = MasterTavrinCategory::Instance().Find(categoryId);
  return category ? ShortName(RosterTexts::GetTavrinName(category->DisplayName, category->ByName, "")) : String("");
}

}  // namespace

std::optional<String> SortTexts::OfRider(const RiderInfo& rider, SortType sortType, const String& towerId) {
  using enum SortType;
  bool isInTower = IsId(towerId);
  auto stats = [&] {
    if (!isInTower) return rider.Param;
    return TowerStats::RiderStats(towerId, rider.Rider, rider.Level, rider.Trust, rider.PotentialLevel);
  };
  if (sortType == SORT_CP)
    return PowerText(isInTower ? UnitStats::GetCombatPower(*stats()) : rider.CombatPower->RiderCombatPower);
  if (auto stat = PlaceInRun(sortType, SORT_HP)) return StatText(*stats(), *stat);
  if (sortType == SORT_TRUST_LEVEL) return Format("信頼度:{0}/{1}", rider.Trust, rider.MaxTrust);
  if (auto stat = PlaceInRun(sortType, SORT_TRUST_HP)) {
    if (!MasterRiderCategory::Instance().Find(rider.MasterRiderCategoryId)) return "";
    return StatText(*UnitStats::TrustStats(rider.MasterRiderCategoryId, rider.Trust), *stat, "+");
  }
  if (sortType == SORT_POTENTIAL_LEVEL) return Format("潜在能力:{0}", rider.PotentialLevel);
  if (auto stat = PlaceInRun(sortType, SORT_POTENTIAL_HP))
    return StatText(*UnitStats::PotentialStats(rider.PotentialLevel), *stat, "+");
  if (sortType != SORT_NAME) return std::nullopt;
  auto row = MasterRider::Instance().Find(rider.Rider);
  return row ? ShortName(row->DisplayName) : String("");
}

std::optional<String> SortTexts::OfTavrin(const Ref<TavrinInfo>& tavrin, const TagSortInfo& sort,
                                          const String& towerId) {
  using enum SortType;
  bool isInTower = IsId(towerId);
  if (sort.sortType == SORT_TAGCP && sort.riderInfo) {
    auto tag = PartyRecords::CreatePartyTagInfo(sort.order, sort.riderInfo, tavrin);
    auto stats =
        isInTower ? TowerStats::TagStats(towerId, tag, true, true, true) : UnitStats::TagStats(tag, true, true);
    return PowerText(UnitStats::GetCombatPower(*stats));
  }
  if (auto stat = PlaceInRun(sort.sortType, SORT_HPSCALE)) {
    auto stats = isInTower ? TowerStats::TavrinStats(towerId, tavrin->Tavrin, tavrin->Level) : tavrin->Param;
    return ScaleText(*stats, *stat);
  }
  if (auto element = PlaceInRun(sort.sortType, SORT_FIREREG)) {
    auto row = MasterTavrin::Instance().Find(tavrin->Tavrin);
    auto resistance = row ? RowOf<MasterBattleAttributeResistance>(ResistanceAt(*row, *element)) : nullptr;
    return resistance ? ResistanceText(resistance->Rate, *element) : String("");
  }
  if (sort.sortType == SORT_NAME) return ShortTavrinName(tavrin->MasterTavrinCategoryId);
  return std::nullopt;
}

std::optional<String> SortTexts::OfProficiency(const TavrinProficiencyInfo& proficiency, SortType sortType) {
  using enum SortType;
  if (auto stat = PlaceInRun(sortType, SORT_HPSCALE)) return ScaleText(*proficiency.Param, *stat);
  if (auto element = PlaceInRun(sortType, SORT_FIREREG))
    return ResistanceText(ResistanceAt(*proficiency.ResistParam, *element), *element);
  if (sortType == SORT_NAME) return ShortTavrinName(proficiency.MasterTavrinCategoryId);
  return std::nullopt;
}

std::optional<String> SortTexts::OfAccessory(const CommonBoxAccessory& accessory, SortType sortType) {
  auto stat = PlaceInRun(sortType, SortType::SORT_HP);
  if (!stat && sortType != SortType::SORT_CP) return std::nullopt;
  auto kind = MasterAccessory::Instance().Find(accessory.MasterAccessoryId);
  auto row = kind ? MasterAccessoryParameterTable::Instance().Get(kind->ParameterTable, accessory.Level) : nullptr;
  if (!row) return "";
  if (stat) return Format("{0}{1}", StatLabels[*stat], StatAt(*row, *stat));
  return PowerText(AccessoryCommon::GetCombatPower(*row));
}

}  // namespace velden
