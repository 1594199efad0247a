#include "roster/party/pickers/rider_picker_screen.h"

#include "basics/id.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "roster/party/pickers/tavrin_picker_screen.h"
#include "roster/party/roster_actions.h"
#include "roster/thumbnails/id_lists.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(RiderPickerScreen, "RiderPicker")

TaskOf<bool> RiderPickerScreen::Open(Ptr<GameObject> opener, TagPick pick, RidersInUse riders) {
  bool isForHome = pick.use == TagPick::Use::HOME;
  SubScreen<RiderPickerScreen> screen(PREFAB, {.opener = opener, .hidesHeader = isForHome});
  screen->Init(pick, riders);
  co_return co_await screen.Result();
}

void RiderPickerScreen::Init(const TagPick& pick, const RidersInUse& riders) {
  _pick = pick;
  _marked = riders;
  _riderThumbnailList->SetRidersInUse(riders.inUse, riders.label);
  _riderThumbnailList->SetGrayRiders(riders.unfit);
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  if (IsForHome())
    ShowList({SortedRiders::Use::HOME_TAG, "ホームタッグ", "ホーム画面に表示するライダーを選択してください"});
  else
    ShowList({SortedRiders::Use::PARTY, "ライダー選択", "タッグを組むライダーを選択してください"}, pick.place.towerId,
             riders.current);
}

List<Ref<RiderInfo>> RiderPickerScreen::RidersToList() const {
  return IsForHome() ? SortedRiders::RarestOfEachCategory() : RiderListScreen::RidersToList();
}

void RiderPickerScreen::OnListShown() {
  StartTutorialOfStep();
  if (!IsForHome()) return;
  const String& favorite = VeldenManager::state->favoriteTag->RiderCategoryId;
  int index = _riderList.FindIndex([&](auto& rider) { return rider->MasterRiderCategoryId == favorite; });
  if (index >= 0) Select(index, nullptr);
  ScrollToSelected();
}

void RiderPickerScreen::StartTutorialOfStep() {
  if (IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_SCENE))
    StartTutorial(2, {[this] { OnThumbnailClicked(0); }, [this] { OnOkButtonClicked(); }});
}

bool RiderPickerScreen::CanChoose(const String& riderId) const {
  return riderId == _marked.current || (!IsListed(_marked.inUse, riderId) && !IsListed(_marked.unfit, riderId));
}

void RiderPickerScreen::FillGrid() {
  if (IsForHome())
    _riderThumbnailList->SetCategoryRiderList(_riderList, _selectedIndex);
  else
    _riderThumbnailList->SetRiderList(_riderList, _selectedIndex, _marked.current);
}

void RiderPickerScreen::OnSortOrFilterChanged() {
  RiderListScreen::OnSortOrFilterChanged();
  ScrollToSelected();
}

void RiderPickerScreen::ScrollToSelected() const {
  if (IsForHome() && _selectedIndex >= 0) _riderThumbnailList->ScrollTo(_selectedIndex);
}

Task RiderPickerScreen::Decide(Ref<RiderInfo> rider) {
  bool isPicked = false;
  if (rider->Rider == _marked.current) {
    isPicked = co_await EmptyPlace();
  } else {
    isPicked = co_await TavrinPickerScreen::Open(&gameObject(), _pick, rider);
  }
  if (isPicked) co_return Close(/*isUpdated=*/true);
  _riders->Set(RidersToList());  // a refresh may have replaced them
  ScrollToSelected();
}

// After a failure the party's editor shows who is still there.
TaskOf<bool> RiderPickerScreen::EmptyPlace() {
  if (_pick.carryOut) co_return co_await _pick.carryOut({});
  LoadingHold loading;
  const TagPlace& place = _pick.place;
  co_await RosterActions::ChangeTag(place.partyType, place.setNo, place.order, NoId, NoId);
  co_return true;
}

}  // namespace velden
