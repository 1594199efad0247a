#include "roster/party/pickers/rider_list_screen.h"

#include "frame/popups/loading_holds.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

void RiderListScreen::ShowList(const Look& look, const String& towerId, const String& currentRiderId) {
  BeginSetup();
  _titleText->text = look.title;
  _guideText->text = look.guide;
  _riderPanel->TowerId = towerId;

  auto& grid = *_riderThumbnailList;
  grid.OnThumbnailClick = Guard(this, [this](int index) { OnThumbnailClicked(index); });
  grid.OnProfileOpening = grid.OnProfileTurned = grid.OnThumbnailClick;
  grid.TowerId = towerId;

  _riders.emplace(look.use, towerId);
  // The tutorial's guides point at places in the list, and another player may have sorted it on this device.
  if (!look.keepsSorts || IsInTutorial()) _riders->StopStoring(/*keepsChoice=*/false);
  _riders->Set(RidersToList());
  _tavrinFilterBar->Bind(*_riders, [this] { OnSortOrFilterChanged(); }, grid.gameObject());
  _sortBar->Bind(*_riders, [this] { OnSortOrFilterChanged(); }, grid.gameObject());

  int current = IndexOfRider(currentRiderId);
  _comparedRider = current < 0 ? nullptr : _riderList[current];
  ShowRider(_comparedRider, nullptr);
  StartTask(Load());
}

Task RiderListScreen::Load() {
  LoadingHold loading;
  while (!_riderThumbnailList->IsDone) co_await NextFrame();
  loading.Release();
  OnClick(_okButton, &RiderListScreen::OnOkButtonClicked);
  EndSetup();
  OnListShown();
}

List<Ref<RiderInfo>> RiderListScreen::RidersToList() const {
  return List<Ref<RiderInfo>>(VeldenManager::state->roster->riderList.ToArray());
}

void RiderListScreen::ShowRider(const Ref<RiderInfo>& info, const Ref<RiderInfo>& compared) const {
  _riderPanel->Set(info, compared);
}

Ref<RiderInfo> RiderListScreen::SelectedRider() const {
  if (_selectedIndex < 0) return nullptr;
  Ref<RiderInfo> owned = Owned::Rider(_riderList[_selectedIndex]->Rider);  // a refresh may have replaced the listed one
  return owned ? owned : _riderList[_selectedIndex];
}

int RiderListScreen::IndexOfRider(const String& riderId) const {
  return _riderList.FindIndex([&](auto& rider) { return rider->Rider == riderId; });
}

void RiderListScreen::Select(int index, const Ref<RiderInfo>& compared) {
  _okButton->interactable = CanChoose(_riderList[index]->Rider);
  ShowRider(_riderList[index], compared);
  _riderThumbnailList->SetFocus(std::exchange(_selectedIndex, index), false);
  _riderThumbnailList->SetFocus(index, true);
}

// The selection follows its rider, and ends where he is no longer listed.
void RiderListScreen::ApplySortAndFilter() {
  Ref<RiderInfo> selected = SelectedRider();
  _riderList = _riders->Shown();
  _selectedIndex = selected ? IndexOfRider(selected->Rider) : -1;
  if (_selectedIndex >= 0) return;
  _okButton->interactable = false;
  if (selected) ShowRider(nullptr, nullptr);
}

void RiderListScreen::ShowRiders() {
  _riderThumbnailList->SetSortInfo(_riders->GetSortType());
  FillGrid();
}

void RiderListScreen::OnSortOrFilterChanged() {
  ApplySortAndFilter();
  ShowRiders();
}

void RiderListScreen::OnThumbnailClicked(int index) {
  if (index < 0 || index >= _riderList.Count() || index == _selectedIndex) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Select(index, _comparedRider);
}

void RiderListScreen::OnOkButtonClicked() {
  Ref<RiderInfo> rider = SelectedRider();
  if (!rider || !_decision.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _decision = StartTask(Decide(rider));
}

}  // namespace velden
