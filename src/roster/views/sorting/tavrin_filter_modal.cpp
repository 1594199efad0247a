#include "roster/views/sorting/tavrin_filter_modal.h"

#include <set>

#include "frame/screens/open_list.h"
#include "master/tavrins/tavrins.h"
#include "roster/views/sorting/roster_keys.h"
#include "sound/se.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(TavrinFilterModal, "PartyRiderTavrinFilterController")

namespace {

auto FilterIdentityOf(const TavrinInfo& tavrin) {
  return std::tuple(tavrin.Tavrin.view(), tavrin.MasterTavrinCategoryId.view(), tavrin.Rarity);
}

auto FilterOrderOf(const TavrinInfo& tavrin) {
  return std::pair(Descending(tavrin.Rarity),
                   roster_keys::RowOrBlank<MasterTavrinCategory>(tavrin.MasterTavrinCategoryId)->SortNumber);
}

}  // namespace

void TavrinFilterModal::Init(const Ref<TavrinInfo>& current) {
  GenerateTavrinList(current);
  auto& list = *_tavrinThumbnailList;
  list.OnThumbnailClick = Guard(this, [this](int index) { OnThumbnailClicked(index); });
  list.SetTavrinList(_tavrinList, /*hasNoDetails=*/true, /*showsSortValue=*/false);
  list.SetFocus(_selectedIndex, true);
  OnClick(_decideButton, &TavrinFilterModal::OnDecideButtonClicked);
  OnClick(_resetButton, &TavrinFilterModal::OnResetButtonClicked);
  SetUsualCloseAction();
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void TavrinFilterModal::GenerateTavrinList(const Ref<TavrinInfo>& current) {
  std::set<decltype(FilterIdentityOf({}))> listed;
  for (auto& [riderCategory, stock] : VeldenManager::state->roster->tavrinsByPerson)
    for (auto& tavrin : stock)
      if (listed.insert(FilterIdentityOf(*tavrin)).second)
        _tavrinList.Add(New<TavrinInfo>(TavrinInfo{.MasterTavrinCategoryId = tavrin->MasterTavrinCategoryId,
                                                   .Rarity = tavrin->Rarity,
                                                   .Tavrin = tavrin->Tavrin}));
  _tavrinList.Sort([](auto& a, auto& b) { return FilterOrderOf(*a) < FilterOrderOf(*b); });
  if (current)
    _selectedIndex =
        _tavrinList.FindIndex([&](auto& tavrin) { return FilterIdentityOf(*tavrin) == FilterIdentityOf(*current); });
}

void TavrinFilterModal::Select(int index) {
  _tavrinThumbnailList->SetFocus(std::exchange(_selectedIndex, index), false);
  _tavrinThumbnailList->SetFocus(index, true);
}

void TavrinFilterModal::OnThumbnailClicked(int index) {
  if (index < 0 || index >= _tavrinList.Count() || index == _selectedIndex) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Select(index);
}

void TavrinFilterModal::OnDecideButtonClicked() {
  if (std::exchange(_isDecided, true)) return;
  *result = _selectedIndex < 0 ? nullptr : _tavrinList[_selectedIndex];
  OpenList::Leave(gameObject());
}

void TavrinFilterModal::OnResetButtonClicked() {
  PlaySe(Se::SND_SYSTEM_RESET);
  Select(-1);
}

}  // namespace velden
