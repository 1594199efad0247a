#include "roster/transfer/transfer_tavrin_screen.h"

#include "api/box/box_cache.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrin_request.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "master/tavrins/tavrins.h"
#include "roster/party/roster_actions.h"
#include "roster/transfer/transfer_rider_screen.h"
#include "roster/transfer/transfer_rules.h"
#include "roster/views/sorting/tavrin_sorts.h"
#include "sound/se.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(TransferTavrinScreen, "TavrinTransferTavrinListController")

TaskOf<bool> TransferTavrinScreen::Open(Ptr<GameObject> opener, Ref<RiderInfo> giver) {
  SubScreen<TransferTavrinScreen> tavrins(PREFAB, {.opener = opener});
  tavrins->Init(giver);
  co_return co_await tavrins.Result();
}

void TransferTavrinScreen::Init(const Ref<RiderInfo>& giver) {
  _giver = giver;
  ShowTickets();
  Select(-1);
  StartTask(FetchStable());
}

// After a failure, which the player has been shown, the list has the stock alone.
Task TransferTavrinScreen::FetchStable() {
  LoadingHold loading;
  auto stable = co_await Send(TavrinRequest::TavrinsInStable(_giver->MasterRiderCategoryId));
  ShowTavrins(StockAndStable(stable ? TavrinInfosOf(*stable->Tavrins) : List<Ref<TavrinInfo>>::Empty()));
}

List<Ref<TavrinInfo>> TransferTavrinScreen::StockAndStable(const List<Ref<TavrinInfo>>& stable) const {
  auto tavrins = List<Ref<TavrinInfo>>::Empty();
  if (auto* stock = VeldenManager::state->roster->tavrinsByPerson.Find(_giver->MasterRiderCategoryId))
    tavrins.AddRange(*stock);
  tavrins.AddRange(stable);
  auto sortNumber = [](const Ref<TavrinInfo>& tavrin) {
    auto category = MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId);
    return category ? category->SortNumber : 0;
  };
  tavrins.Sort([&](auto& a, auto& b) { return sortNumber(a) < sortNumber(b); });
  return tavrins;
}

void TransferTavrinScreen::ShowTavrins(const List<Ref<TavrinInfo>>& tavrins) {
  _tavrins = SortedTransferTavrins();
  _tavrins->Set(tavrins);
  auto grayed = List<String>::Empty();
  for (auto& tavrin : tavrins)
    if (!ObstacleOf(*tavrin).IsNullOrEmpty()) grayed.Add(tavrin->Tavrin);

  TavrinThumbnailList& list = *_tavrinThumbnailList;
  list.SetGrayTavrins(grayed);
  list.SetMarksPartyMembers(true, _giver->MasterRiderCategoryId);
  list.CornerMark = TavrinThumbnail::CornerMark::TRANSFER_FREE;
  list.OnThumbnailClick = Guard(this, [this](std::int32_t index) { OnThumbnailClicked(index); });
  _sortBar->Bind(*_tavrins, Guard(this, [this] { ApplySortAndFilter(); }), list.gameObject());
  EndSetup();
}

String TransferTavrinScreen::ObstacleOf(const TavrinInfo& tavrin) const {
  return TransferRules::WhyNotGiven(_giver->MasterRiderCategoryId, tavrin);
}

// The chosen tavrin stays chosen, unless a filter hides it.
void TransferTavrinScreen::ApplySortAndFilter() {
  _tavrinList = _tavrins->Shown();
  _tavrinThumbnailList->SetSortInfo(0, _giver, _tavrins->GetSortType());
  _tavrinThumbnailList->SetTavrinList(_tavrinList, /*hasNoDetails=*/true, /*showsSortValue=*/true);
  Select(_tavrinList.IndexOf(_selectedTavrin));
}

void TransferTavrinScreen::OnThumbnailClicked(std::int32_t index) {
  if (index < 0 || index >= _tavrinList.Count() || index == _selectedIndex) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Select(index);
}

void TransferTavrinScreen::Select(std::int32_t index) {
  _tavrinThumbnailList->SetFocus(std::exchange(_selectedIndex, index), false);
  _tavrinThumbnailList->SetFocus(index, true);
  _selectedTavrin = index < 0 ? nullptr : _tavrinList[index];
  _tagPanel->SetWithoutRiderStats(_giver, _selectedTavrin);
  if (_selectedTavrin)
    ShowObstacle(ObstacleOf(*_selectedTavrin));
  else
    ShowNoChoice();
}

Task TransferTavrinScreen::OnDecideButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  auto isInParty = co_await RosterActions::FetchIsInParty(_giver, {_selectedTavrin});
  if (!isInParty) co_return;
  if (*isInParty && !co_await AskYesNo("確認", "編成中のパーティからは外れます。\nよろしいですか？")) co_return;
  if (co_await TransferRiderScreen::Open(&gameObject(), _selectedTavrin)) Close(/*isUpdated=*/true);
}

}  // namespace velden
