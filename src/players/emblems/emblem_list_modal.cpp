#include "players/emblems/emblem_list_modal.h"

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "api/box/items.h"
#include "api/user/emblem_request.h"
#include "api/user/profile.h"
#include "frame/menu/game_header.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/send_change.h"
#include "master/items/emblems.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/home/seen_emblems.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(EmblemListModal, "EmblemListController")

namespace {

Task ReturnFromEmblemPage(Ptr<Component> list) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  SceneHistory::LoadPreviousScene(list);
  co_return;
}

}  // namespace

void EmblemListModal::OpenOwn(bool leavesScene) {
  _leavesScene = leavesScene;
  _isOwn = true;
  _wornId = VeldenManager::state->wornEmblemId;
  StartTask(Load(LoadAccount()->UserId));
}

void EmblemListModal::OpenOther(const String& userId, const String& currentEmblemId) {
  _isOwn = false;
  _wornId = currentEmblemId;
  StartTask(Load(userId));
}

Task EmblemListModal::Load(String targetUserId) {
  LoadingHold loading;
  auto emblems = co_await Send(EmblemRequest::EmblemsOf(targetUserId));
  loading.Release();
  if (emblems)
    ShowEmblems(List<Ref<CommonBoxEmblem>>(emblems->BoxEmblemArray));
  else
    ModalClose();
}

void EmblemListModal::ShowEmblems(const List<Ref<CommonBoxEmblem>>& emblems) {
  auto rows = List<EmblemEntry>::Empty();
  for (auto& emblem : emblems) rows.Add(EmblemList::RowOf(emblem));
  OfferFilters();
  _emblems.Set(rows);

  if (_isOwn) VeldenManager::state->seenEmblems->Load();
  _sortBar->Bind(_emblems, [this] { ShowRows(); }, _list->gameObject());
  _totalAmountText->text = ToText(rows.Count());
  _changeButton->gameObject().SetActive(_isOwn);

  OnClick(_changeButton, &EmblemListModal::ChangeEmblem);
  if (_leavesScene)
    SetCloseActions([list = Ptr<Component>(this)] { return ReturnFromEmblemPage(list); });
  else
    SetUsualCloseAction();
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

// An emblem of a rarity without a filter is always listed.
void EmblemListModal::OfferFilters() {
  using enum EnumItemEmblemRarity;
  for (auto [key, rarity] :
       {std::pair{"ユニーク", UNIQUE}, {"金", GOLD}, {"銀", SILVER}, {"銅", COPPER}, {"青銅", BRONZE}})
    _emblems.FilterBy(key, [wanted = rarity](const EmblemEntry& row) {
      auto rowRarity = static_cast<EnumItemEmblemRarity>(row.Rarity);
      return rowRarity == wanted || rowRarity == NONE || rowRarity >= MAX;
    });
}

// With nothing selected. What is listed counts as seen from now on.
void EmblemListModal::ShowRows() {
  SeenEmblems& seen = *VeldenManager::state->seenEmblems;
  std::vector<EmblemEntry> rows;
  for (EmblemEntry row : _emblems.Shown()) {
    const String& emblemId = row.Emblem->MasterEmblemId;
    row.IsWorn = emblemId == _wornId;
    row.IsNew = _isOwn && seen.IsNew(emblemId);
    row.OnClicked = Guard(this, [this](std::int32_t index, const String& id) { OnClickedEmblem(index, id); });
    if (row.IsNew) seen.MarkAsSeen(emblemId);
    rows.push_back(row);
  }
  if (std::ranges::any_of(rows, &EmblemEntry::IsNew)) seen.Save();
  _list->Set(rows);
  _pickedIndex = -1;
  _changeButton->interactable = false;
  _wornEmblem->Set(_wornId, /*leadsToMenu=*/false);
}

void EmblemListModal::OnClickedEmblem(std::int32_t index, const String& id) {
  if (index == _pickedIndex || !_isOwn) return;
  _list->SetSelected(std::exchange(_pickedIndex, index), false);
  _list->SetSelected(index, true);
  _pickedId = id;
  _changeButton->interactable = id != _wornId;
}

Task EmblemListModal::ChangeEmblem() {
  if (_pickedIndex < 0) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  auto refresh = Refresh().Resources(
      {.Header = true, .BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true});
  bool isAnswered = co_await SendChange({EmblemRequest::Wear(_pickedId)}, refresh);
  if (!isAnswered && VeldenManager::state->wornEmblemId != _pickedId) co_return;

  // It is worn even if the refresh has failed.
  _wornId = _pickedId;
  VeldenManager::state->wornEmblemId = _pickedId;
  GameHeader::RedrawLater();
  ShowRows();
  Tell("称号変更", "称号を変更しました");
}

}  // namespace velden
