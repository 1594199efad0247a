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

// Keys come in runs of five, one for each stat or element. This is the index of `key` in the run that begins with
// `first`.
std::optional<int> IndexInRun(SortType key, SortType first) {
  int index = static_cast<int>(key) - static_cast<int>(first);
  return index >= 0 && index < 5 ? std::optional(index) : std::nullopt;
}

constexpr const char* StatLabels[] = {"HP", "攻", "防", "賢", "速"};

template <class Stats>
std::uint32_t StatAt(const Stats& stats, int index) {
  return std::array{stats.Vitality, stats.Attack, stats.Defense, stats.Intelligence, stats.Speed}[index];
}
template <class Resistances>
auto ResistanceAt(const Resistances& resistances, int index) {
  return std::array{resistances.ResistFire, resistances.ResistWater, resistances.ResistThunder, resistances.ResistIce,
                    resistances.ResistDragon}[index];
}

String StatText(const CommonAllParameter& stats, int index, const char* sign = "") {
  return Format("{0}{1}{2}", StatLabels[index], sign, StatAt(stats, index));
}
String ScaleText(const CommonAllParameter& stats, int index) {
  auto percent = static_cast<std::int32_t>(StatAt(stats, index));
  return StatLabels[index] + RosterTexts::PercentText(percent, /*inBrackets=*/false, /*showsZero=*/true);
}
String ResistanceText(std::uint32_t rate, int index) {
  constexpr const char* Labels[] = {"耐火:", "耐水:", "耐雷:", "耐氷:", "耐龍:"};
  return Labels[index] + RosterTexts::ResistanceText(rate);
}
String PowerText(std::uint32_t power) { return Format("戦{0}", power); }

String ShortName(const String& name) { return name.Length() > 7 ? name.Substring(0, 6) + "…" : name; }
String ShortTavrinName(const String& categoryId) {
  auto category = MasterTavrinCategory::Instance().Find(categoryId);
  return category ? ShortName(RosterTexts::GetTavrinName(category->DisplayName, category->Epithet, "")) : String("");
}

}  // namespace

std::optional<String> SortTexts::OfRider(const RiderInfo& rider, SortType sortType, const String& towerId) {
  using enum SortType;
  bool isInTower = IsId(towerId);
  auto stats = [&] {
    if (!isInTower) return rider.Param;
    return TowerStats::RiderStats(towerId, rider.Rider, rider.Level, rider.Trust, rider.PotentialLevel);
  };
  if (sortType == SORT_POWER)
    return PowerText(isInTower ? UnitStats::GetCombatPower(*stats()) : rider.CombatPower->RiderCombatPower);
  if (auto stat = IndexInRun(sortType, SORT_HP)) return StatText(*stats(), *stat);
  if (sortType == SORT_TRUST_LEVEL) return Format("信頼度:{0}/{1}", rider.Trust, rider.MaxTrust);
  if (auto stat = IndexInRun(sortType, SORT_TRUST_HP)) {
    if (!MasterRiderCategory::Instance().Find(rider.MasterRiderCategoryId)) return "";
    return StatText(*UnitStats::TrustStats(rider.MasterRiderCategoryId, rider.Trust), *stat, "+");
  }
  if (sortType == SORT_POTENTIAL_LEVEL) return Format("潜在能力:{0}", rider.PotentialLevel);
  if (auto stat = IndexInRun(sortType, SORT_POTENTIAL_HP))
    return StatText(*UnitStats::PotentialStats(rider.PotentialLevel), *stat, "+");
  if (sortType != SORT_NAME) return std::nullopt;
  auto row = MasterRider::Instance().Find(rider.Rider);
  return row ? ShortName(row->DisplayName) : String("");
}

std::optional<String> SortTexts::OfTavrin(const Ref<TavrinInfo>& tavrin, const TagSortInfo& sort,
                                          const String& towerId) {
  using enum SortType;
  bool isInTower = IsId(towerId);
  if (sort.sortType == SORT_TAG_POWER && sort.riderInfo) {
    auto tag = PartyRecords::CreatePartyTagInfo(sort.order, sort.riderInfo, tavrin);
    auto stats = isInTower ? TowerStats::TagStats(towerId, tag, /*excludesBlessing=*/true, /*excludesAccessories=*/true,
                                                  /*excludesRegularTagBonus=*/true)
                           : UnitStats::TagStats(tag, /*excludesBlessing=*/true, /*excludesAccessories=*/true);
    return PowerText(UnitStats::GetCombatPower(*stats));
  }
  if (auto stat = IndexInRun(sort.sortType, SORT_HP_PERCENT)) {
    auto stats = isInTower ? TowerStats::TavrinStats(towerId, tavrin->Tavrin, tavrin->Level) : tavrin->Param;
    return ScaleText(*stats, *stat);
  }
  if (auto element = IndexInRun(sort.sortType, SORT_FIRE_RESISTANCE)) {
    auto row = MasterTavrin::Instance().Find(tavrin->Tavrin);
    auto resistance = row ? RowOf<MasterBattleAttributeResistance>(ResistanceAt(*row, *element)) : nullptr;
    return resistance ? ResistanceText(resistance->Rate, *element) : String("");
  }
  if (sort.sortType == SORT_NAME) return ShortTavrinName(tavrin->MasterTavrinCategoryId);
  return std::nullopt;
}

std::optional<String> SortTexts::OfProficiency(const TavrinProficiencyInfo& proficiency, SortType sortType) {
  using enum SortType;
  if (auto stat = IndexInRun(sortType, SORT_HP_PERCENT)) return ScaleText(*proficiency.Param, *stat);
  if (auto element = IndexInRun(sortType, SORT_FIRE_RESISTANCE))
    return ResistanceText(ResistanceAt(*proficiency.ResistParam, *element), *element);
  if (sortType == SORT_NAME) return ShortTavrinName(proficiency.MasterTavrinCategoryId);
  return std::nullopt;
}

std::optional<String> SortTexts::OfAccessory(const CommonBoxAccessory& accessory, SortType sortType) {
  auto stat = IndexInRun(sortType, SortType::SORT_HP);
  if (!stat && sortType != SortType::SORT_POWER) return std::nullopt;
  auto kind = MasterAccessory::Instance().Find(accessory.MasterAccessoryId);
  auto row = kind ? MasterAccessoryParameterTable::Instance().Get(kind->ParameterTable, accessory.Level) : nullptr;
  if (!row) return "";
  if (stat) return Format("{0}{1}", StatLabels[*stat], StatAt(*row, *stat));
  return PowerText(AccessoryCommon::GetCombatPower(*row));
}

}  // namespace velden
