#include "roster/thumbnails/tavrin_thumbnail_list.h"

#include "basics/id.h"
#include "master/tavrins/tavrins.h"
#include "roster/thumbnails/id_lists.h"
#include "state/roster/growth_rules.h"
#include "state/roster/party_records.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(TavrinThumbnailList, "TavrinThumbnailListController")

namespace {
void ShowProficiencyOf(const String& categoryId, const TavrinThumbnail& thumbnail) {
  String shared = UnitStats::ProficiencySpeciesOf(categoryId);
  thumbnail.SetMainInfo(true, "");
  thumbnail.SetTavrinProficiencyLevel(true, GrowthRules::GetTavrinProficiencyLevel(categoryId),
                                      GrowthRules::ProficiencyCapOf(shared));
}
}  // namespace

void TavrinThumbnailList::SetSortInfo(std::uint32_t order, const Ref<RiderInfo>& riderInfo, SortType sortType) {
  _sortInfo = {order, riderInfo, sortType};
}

void TavrinThumbnailList::SetTavrinList(const List<Ref<TavrinInfo>>& tavrinList, bool hasNoDetails,
                                        bool showsSortValue) {
  _entries = Entries::TAVRINS;
  _hasNoDetails = hasNoDetails;
  _showsSortValue = showsSortValue;
  KeepTavrins(tavrinList);
  Refill(_tavrinList.Count());
}

void TavrinThumbnailList::SetCategoryTavrinList(const List<Ref<TavrinInfo>>& tavrinList) {
  _entries = Entries::CATEGORIES;
  KeepTavrins(tavrinList);
  if (_marksPartyMembers) _idsInParties = PartyRecords::SpeciesInParties(/*byProficiency=*/false);
  Refill(_tavrinList.Count());
}

void TavrinThumbnailList::SetTavrinProficiencyList(const List<Ref<TavrinProficiencyInfo>>& tavrinProficiencyList) {
  _entries = Entries::PROFICIENCIES;
  _tavrinProficiencyList = List<Ref<TavrinProficiencyInfo>>(tavrinProficiencyList.ToArray());
  _idsInParties = _marksPartyMembers ? PartyRecords::SpeciesInParties(/*byProficiency=*/true) : nullptr;
  Refill(_tavrinProficiencyList.Count());
}

void TavrinThumbnailList::ShowThumbnail(ThumbnailBase& base, std::int32_t index) {
  auto& thumbnail = static_cast<TavrinThumbnail&>(base);
  if (_entries == Entries::PROFICIENCIES) {
    const TavrinProficiencyInfo& proficiency = *_tavrinProficiencyList[index];
    ShowCategory(thumbnail, index, proficiency.MasterTavrinCategoryId);
    ShowTransferFree(thumbnail, proficiency.MasterTavrinCategoryId);
    if (auto text = SortTexts::OfProficiency(proficiency, _sortInfo.sortType))
      thumbnail.SetMainInfo(true, *text);
    else
      ShowProficiencyOf(proficiency.MasterTavrinCategoryId, thumbnail);
    return;
  }
  const Ref<TavrinInfo>& tavrin = _tavrinList[index];
  if (_entries == Entries::CATEGORIES) {
    ShowCategory(thumbnail, index, tavrin->MasterTavrinCategoryId);
    ShowTransferFree(thumbnail, UnitStats::ProficiencySpeciesOf(tavrin->MasterTavrinCategoryId));
    ShowSortValue(thumbnail, tavrin);
  } else {
    ShowTavrin(thumbnail, index, _hasNoDetails);
    thumbnail.SetDisabled(IsListed(_grayTavrins, tavrin->Tavrin));
    if (_showsSortValue) ShowSortValue(thumbnail, tavrin);
  }
}

void TavrinThumbnailList::ShowCategory(TavrinThumbnail& thumbnail, std::int32_t index, const String& categoryId) const {
  thumbnail.ShowPlusSign(false);
  thumbnail.SetCategory(MasterTavrinCategory::Instance().Find(categoryId));
  thumbnail.RefreshEventMark();
  thumbnail.SetSubInfo(false, "");
  thumbnail.SetTavrinProficiencyLevel(false);
  thumbnail.SetDisabled(IsListed(_grayTavrins, categoryId));
  thumbnail.ShowPartyBadge(IsListed(_idsInParties, categoryId));
  thumbnail.SetHasNoDetails(true);
  WireClick(thumbnail, index);
}

void TavrinThumbnailList::ShowSortValue(const TavrinThumbnail& thumbnail, const Ref<TavrinInfo>& tavrin) const {
  if (!IsId(tavrin->MasterTavrinCategoryId)) return;
  if (_sortInfo.sortType == SortType::SORT_TAVRIN_PROFICIENCY)
    return ShowProficiencyOf(tavrin->MasterTavrinCategoryId, thumbnail);
  thumbnail.SetMainInfo(true,
                        SortTexts::OfTavrin(tavrin, _sortInfo, TowerId).value_or(Format("Lv.{0}", tavrin->Level)));
}

void TavrinThumbnailList::RefreshEventMarks() const {
  ForEachThumbnail<TavrinThumbnail>([](auto& thumbnail, int) { thumbnail.RefreshEventMark(); });
}

}  // namespace velden
