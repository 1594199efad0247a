#include "roster/transfer/transfer_rider_list.h"

#include "frame/screens/sub_screen.h"
#include "frame/tutorial/content_release_popups.h"
#include "master/enums/items.h"
#include "roster/transfer/transfer_rules.h"
#include "roster/transfer/transfer_tavrin_list.h"
#include "sound/se.h"
#include "state/belongings.h"

namespace velden {

VELDEN_COMPONENT(TavrinTransferRiderListController)

void TavrinTransferRiderListController::Setup() {
  if (IsSource()) ReadTickets();
  ShowTickets();
  _guidText->text =
      IsSource() ? "タヴリンを譲り渡すライダーを選択してください" : "タヴリンを譲り受けるライダーを選択してください";
  _riderListBase.emplace(SortedRiders::Use::TRANSFER);
  if (!IsSource()) {
    _riderListBase->StopStoring(/*keepsChoice=*/true);
    _riderListBase->SaveTavrinFilter(nullptr);
  }
  Init();
}

void TavrinTransferRiderListController::ReadTickets() {
  TicketAmount = Stock::GetItemAmount(EnumItemType::CURRENCY, TransferRules::TicketId());
}

void TavrinTransferRiderListController::Init() {
  constexpr auto Content = "タヴリン譲渡";
  List<Ref<RiderInfo>> riders = SortedRiders::FirstOfEachCategory();
  _riderListBase->Set(riders);
  auto grayed = List<String>::Empty();
  for (auto& rider : riders)
    if (!ObstacleOf(*rider).IsNullOrEmpty()) grayed.Add(rider->MasterRiderCategoryId);
  _riderThumbnailList->SetGrayscaleRiderList(grayed);
  _riderThumbnailList->SetDispEdit(true);
  _riderThumbnailList->OnThumbnailClick = Guard(this, [this](std::int32_t index) { OnThumbnailClicked(index); });

  Action<> redraw = Guard(this, [this] { ApplySortAndFilter(); });
  _sortBar->Bind(*_riderListBase, redraw, _riderThumbnailList->gameObject());
  _tavrinFilterBar->Bind(*_riderListBase, redraw);
  OnClick(_helpButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    ContentReleaseDetails::RequestContentReleaseDetails(gameObject(), Content, /*isNoCheck=*/true);
  });
  if (IsSource()) ContentReleaseDetails::RequestContentReleaseDetails(gameObject(), Content);
  EndSetup();
}

String TavrinTransferRiderListController::ObstacleOf(const RiderInfo& rider) const {
  if (IsSource()) return "";
  return TransferRules::WhyNotReceived(rider.MasterRiderCategoryId, SelectSrcRiderInfo->MasterRiderCategoryId,
                                       *SelectTavrinInfo);
}

// The chosen rider stays chosen, unless a filter hides it.
void TavrinTransferRiderListController::ApplySortAndFilter() {
  _riderList = _riderListBase->Shown();
  _alertNoSelection->alpha = TicketAmount > 0 ? 1.0f : 0.0f;
  std::int32_t index = _riderList.IndexOf(ChosenRider());
  _riderThumbnailList->SetSortInfo(_riderListBase->GetSortType());
  _riderThumbnailList->SetCategoryRiderList(_riderList, index);
  Select(index);
}

void TavrinTransferRiderListController::OnThumbnailClicked(std::int32_t index) {
  if (index < 0 || index >= _riderList.Count() || index == _selectIndex) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Select(index);
}

void TavrinTransferRiderListController::Select(std::int32_t index) {
  _riderThumbnailList->SetFocus(std::exchange(_selectIndex, index), false);
  _riderThumbnailList->SetFocus(index, true);
  ChosenRider() = index < 0 ? nullptr : _riderList[index];
  _riderInfoController->SetTrust(ChosenRider());
  if (ChosenRider())
    Announce(ObstacleOf(*ChosenRider()));
  else
    AnnounceNoChoice();
}

Task TavrinTransferRiderListController::OnDecideButtonClicked() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  return IsSource() ? GenerateTavrinSelect() : CheckTavrinTransfer();
}

Task TavrinTransferRiderListController::GenerateTavrinSelect() {
  SubScreen<TavrinTransferTavrinListController> tavrins(TavrinTransferTavrinListController::PREFAB,
                                                        {.opener = &gameObject()});
  tavrins->TakeOverFrom(*this);
  if (co_await tavrins.Result()) {
    ReadTickets();
    ShowTickets();
    SelectSrcRiderInfo = nullptr;
  }
  ApplySortAndFilter();
}

}  // namespace velden
