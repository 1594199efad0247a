/*
 * Fetches a player's emblems, lists them through a rarity filter and lets the owner change the
 * worn one. SetMyList or Set starts DataLoad, which hands the collection to Init or closes the
 * modal. ShowRows rebuilds the list from _dispEmblemList, _filterList and _equipEmblemId, so a
 * change to one of these has to be followed by it. A rebuild drops the selection, and ChangeEmblem
 * then needs a new click.
 */
#include "home/emblems/emblem_list.h"

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "api/box/items.h"
#include "api/user/emblem_request.h"
#include "frame/lists/sort_filter_manager.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/spend.h"
#include "frame/screens/sub_screen.h"
#include "frame/state/velden_manager.h"
#include "home/emblem_new_notify_manager.h"
#include "home/menu/header.h"
#include "home/menu/menu_manager.h"
#include "master/items/emblems.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(EmblemListController)

namespace {

struct RaritySwitch {
  const char* key;
  EnumItemEmblemRarity rarity;
};
// The key alone ties a filter entry to its rarity: DefaultFilter stores it and PassesFilter looks
// it up, so both must use the same text.
constexpr RaritySwitch RaritySwitches[] = {{"ユニーク", EnumItemEmblemRarity::UNIQUE},
                                           {"金", EnumItemEmblemRarity::GOLD},
                                           {"銀", EnumItemEmblemRarity::SILVER},
                                           {"銅", EnumItemEmblemRarity::COPPER},
                                           {"青銅", EnumItemEmblemRarity::BRONZE}};

Task ReturnFromEmblemPage(Ptr<Component> list) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  ExSceneManager::LoadBackScene(list);
  co_return;
}

}  // namespace

// Every switch starts off, which counts as no filter at all.
EmblemListController::Filter EmblemListController::DefaultFilter() {
  auto filter = Filter::Empty();
  for (auto& entry : RaritySwitches) filter.Add(New<PartySortModalController_FilterInfo>(entry.key, false));
  return filter;
}

void EmblemListController::SetMyList() {
  isMyEmblem = true;
  _equipEmblemId = VeldenManager::state->emblemResourceId;
  StartTask(DataLoad(LoadAccount()->UserId));
}

void EmblemListController::Set(const String& userId, const String& currentEmblemId) {
  isMyEmblem = false;
  _equipEmblemId = currentEmblemId;
  StartTask(DataLoad(userId));
}

// The id is taken by value, because the task can outlive the caller's reference. While the mini
// loading is shown nothing is requested and the modal closes.
Task EmblemListController::DataLoad(String targetUserId) {
  bool hasCome = false;
  if (!LoadingDisp::IsShowMiniLoading()) {
    LoadingHold loading;
    hasCome =
        co_await WebRequestManager::ParallelExecute(this, {EmblemRequest().EmblemCollectionRequest(targetUserId)});
  }
  if (hasCome)
    Init(VeldenManager::state->OhtersEmblemList);
  else
    ModalClose();
}

void EmblemListController::Init(const List<Ref<CommonBoxEmblem>>& emblemCollections) {
  EmblemNewNotifyManager& seen = *VeldenManager::state->EmblemNewNotifyManager;
  _dispEmblemList = emblemCollections;
  _filterList = DefaultFilter();
  if (auto stored = SortFilterManager::Instance()->GetSettingData(SortFilterManager::TYPE::SELECT_EMBLEM))
    _filterList = stored->GetFilterList(_filterList);

  // ShowRows reads and changes the marks, so they are loaded before it and saved after it, for the
  // player's own list only.
  if (isMyEmblem) seen.Load();
  ShowRows();
  if (isMyEmblem) seen.Save();
  // Counts the whole collection, not just the rows that pass the filter.
  _totalAmountTxt->text = ToText(_dispEmblemList.Count());
  _changeBtn->gameObject().SetActive(isMyEmblem);

  OnClick(_changeBtn, &EmblemListController::ChangeEmblem);
  OnClick(_filterBtn, &EmblemListController::OpenFilter);
  // In this case closing goes back a scene instead of taking the usual way.
  if (MenuManager::IsForEmblemPage())
    SetCloseButtonAction([list = Ptr<Component>(this)] { return ReturnFromEmblemPage(list); });
  else
    SetUsualCloseAction();
  // Comes after the filling, so the player does not see an empty list.
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

// With nothing selected. What is listed counts as seen from now on.
void EmblemListController::ShowRows() {
  EmblemNewNotifyManager& seen = *VeldenManager::state->EmblemNewNotifyManager;
  std::vector<CommonEmblemInfo> rows;
  for (auto& emblem : _dispEmblemList) {
    CommonEmblemInfo row = EmblemVerticalViewController::RowOf(emblem);
    // Skipped before the marks are touched, so a new emblem hidden by the filter stays new.
    if (!PassesFilter(row.Rarity)) continue;
    row.IsEquip = emblem->MasterEmblemId == _equipEmblemId;
    row.IsNew = isMyEmblem && seen.GetEmblemIsNew(emblem->MasterEmblemId);
    row.ClickedCallBack = Guard(this, [this](std::int32_t index, const String& id) { OnClickedEmblem(index, id); });
    // row.IsNew was read first, so the mark still shows in this list.
    if (row.IsNew) seen.SetEmblemIsNew(emblem->MasterEmblemId);
    rows.push_back(row);
  }
  _verticalController->Set(rows);
  // An index belongs to the rows just replaced; a kept one could point at another emblem.
  _selectIdx = -1;
  _changeBtn->interactable = false;

  _equipEmblemCtrl->Set(_equipEmblemId, /*sceneBtnWork=*/false);
  _filterText->text = IsFilterOn() ? "ON" : "OFF";
  _filterText->color = IsFilterOn() ? OnFilterColor : OffFilterColor;
  _filterTitleText->color = _filterText->color;
}

bool EmblemListController::IsFilterOn() const {
  return _filterList.Find([](auto& entry) { return entry->Value; }) != nullptr;
}

// A rarity without a switch always passes.
bool EmblemListController::PassesFilter(std::uint32_t rarity) const {
  if (!IsFilterOn()) return true;
  // With gold and silver switched on, a copper row finds its own entry off and is left out.
  for (auto& [key, switched] : RaritySwitches)
    if (rarity == static_cast<std::uint32_t>(switched))
      return _filterList.Find([key = key](auto& entry) { return entry->Value && entry->Key == key; }) != nullptr;
  return true;
}

void EmblemListController::OnClickedEmblem(std::int32_t index, const String& id) {
  if (index == _selectIdx || !isMyEmblem) return;
  // Takes the focus from the previous row; at the first click that is index -1, which SetFocus has
  // to bear.
  _verticalController->SetFocus(std::exchange(_selectIdx, index), false);
  _verticalController->SetFocus(index, true);
  _selectEmblemId = id;
  // Choosing the worn emblem leaves the button off, so no request is sent without a change.
  _changeBtn->interactable = id != _equipEmblemId;
}

// TODO: open the sort-and-filter modal.
Task EmblemListController::OpenFilter() { co_return; }

void EmblemListController::OnSortModalAction(const Filter& resultFilter) {
  _filterList = resultFilter;
  auto stored = New<SortFilterSettingData>();
  stored->SetFilterList(_filterList);
  // Stored so that Init finds the same filter the next time the list opens.
  SortFilterManager::Instance()->SetSettingData(SortFilterManager::TYPE::SELECT_EMBLEM, stored);
  ShowRows();
}

Task EmblemListController::ChangeEmblem() {
  if (_selectIdx < 0) co_return;
  PlaySe(Se::SND_SYSTEM_KETTEI);
  auto refresh = Refresh().Resources(
      {.Header = true, .BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true});
  // A failure keeps the selection, so the player can press again.
  if (!co_await Spend(this, {EmblemRequest().EmblemChangeRequest(_selectEmblemId)}, refresh)) co_return;

  // It is worn also where only the refresh has failed.
  _equipEmblemId = VeldenManager::state->emblemResourceId = _selectEmblemId;
  HeaderController::RequestUpdateDisp();
  ShowRows();
  Popup::GeneratePopupOk("称号変更", "称号を変更しました", [] {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    Popup::DestroyPopup();
  });
}

void EmblemListController::OnModalCloseAction() {
  VeldenModalBaseController::OnModalCloseAction();
  if (OnCloseAction) OnCloseAction();
}

}  // namespace velden
