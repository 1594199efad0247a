#include "roster/transfer/transfer_rider_screen.h"

#include "frame/screens/sub_screen.h"
#include "frame/tutorial/content_release_popups.h"
#include "roster/transfer/transfer_rules.h"
#include "roster/transfer/transfer_tavrin_screen.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TransferRiderScreen, "TavrinTransferRiderListController")

TaskOf<bool> TransferRiderScreen::Open(Ptr<GameObject> opener, Ref<TavrinInfo> gift) {
  SubScreen<TransferRiderScreen> receivers(PREFAB, {.opener = opener});
  receivers->Init(gift);
  co_return co_await receivers.Result();
}

void TransferRiderScreen::Init(const Ref<TavrinInfo>& gift) {
  _gift = gift;
  ShowTickets();
  _guideText->text = ChoosesGiver() ? "タヴリンを譲り渡すライダーを選択してください"
                                    : "タヴリンを譲り受けるライダーを選択してください";
  _riders.emplace(SortedRiders::Use::TRANSFER);
  if (!ChoosesGiver()) {
    _riders->StopStoring(/*keepsChoice=*/true);
    _riders->SaveTavrinFilter(nullptr);
  }
  ShowRiders();
}

void TransferRiderScreen::ShowRiders() {
  constexpr auto Content = "タヴリン譲渡";
  List<Ref<RiderInfo>> riders = SortedRiders::FirstOfEachCategory();
  _riders->Set(riders);
  auto grayed = List<String>::Empty();
  for (auto& rider : riders)
    if (!ObstacleOf(*rider).IsNullOrEmpty()) grayed.Add(rider->MasterRiderCategoryId);
  _riderThumbnailList->SetGrayRiders(grayed);
  _riderThumbnailList->SetMarksPartyMembers(true);
  _riderThumbnailList->OnThumbnailClick = Guard(this, [this](std::int32_t index) { OnThumbnailClicked(index); });

  Action<> redraw = Guard(this, [this] { ApplySortAndFilter(); });
  _sortBar->Bind(*_riders, redraw, _riderThumbnailList->gameObject());
  _tavrinFilterBar->Bind(*_riders, redraw, _riderThumbnailList->gameObject());
  OnClick(_helpButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    ContentReleaseDetails::ExplainOn(gameObject(), Content, /*inAnyCase=*/true);
  });
  if (ChoosesGiver()) ContentReleaseDetails::ExplainOn(gameObject(), Content);
  EndSetup();
}

String TransferRiderScreen::ObstacleOf(const RiderInfo& rider) const {
  return ChoosesGiver() ? "" : TransferRules::WhyNotReceived(rider.MasterRiderCategoryId, *_gift);
}

// The chosen rider stays chosen, unless a filter hides it.
void TransferRiderScreen::ApplySortAndFilter() {
  _riderList = _riders->Shown();
  _alertNoSelection->alpha = TransferRules::HeldTickets() > 0 ? 1.0f : 0.0f;
  std::int32_t index = _riderList.IndexOf(_selectedRider);
  _riderThumbnailList->SetSortInfo(_riders->GetSortType());
  _riderThumbnailList->SetCategoryRiderList(_riderList, index);
  Select(index);
}

void TransferRiderScreen::OnThumbnailClicked(std::int32_t index) {
  if (index < 0 || index >= _riderList.Count() || index == _selectedIndex) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Select(index);
}

void TransferRiderScreen::Select(std::int32_t index) {
  _riderThumbnailList->SetFocus(std::exchange(_selectedIndex, index), false);
  _riderThumbnailList->SetFocus(index, true);
  _selectedRider = index < 0 ? nullptr : _riderList[index];
  _riderPanel->SetTrust(_selectedRider);
  if (_selectedRider)
    ShowObstacle(ObstacleOf(*_selectedRider));
  else
    ShowNoChoice();
}

Task TransferRiderScreen::OnDecideButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  return ChoosesGiver() ? ChooseTavrin() : AskAndTransfer();
}

Task TransferRiderScreen::ChooseTavrin() {
  if (co_await TransferTavrinScreen::Open(&gameObject(), _selectedRider)) {
    ShowTickets();
    _selectedRider = nullptr;
  }
  ApplySortAndFilter();
}

}  // namespace velden
