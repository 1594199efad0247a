#include "home/present_box/present_box_screen.h"

#include "api/box/present_box_request.h"
#include "basics/define.h"
#include "frame/lists/unloaded_list.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "home/present_box/present_box_modals.h"
#include "master/enums/items.h"
#include "roster/accessories/pouch_full_modal.h"
#include "roster/items/items_received_modal.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/home/present_box_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(PresentBoxScreen, "PresentBoxListController")

namespace {

const List<Ref<CommonBoxPresent>>& Receivables() {
  return VeldenManager::state->missions->presentBoxListInfo->ReceivablesArray;
}

bool IsAccessory(const Ref<CommonBoxPresent>& present) {
  return static_cast<EnumItemType>(present->ItemType) == EnumItemType::ACCESSORY;
}

}  // namespace

void PresentBoxScreen::Begin() {
  OnClick(_allReceiveButton, &PresentBoxScreen::OnClickedAllReceiveButton);
  _tabs->onSelected.Add(Guard(this, [this](int tab) { OnClickedTab(tab == 0 ? WAITING : HISTORY); }));
  ShowPresents();
}

void PresentBoxScreen::OnClickedTab(PRESENT_TAB_TYPE tabType) {
  if (std::exchange(_tabType, tabType) == tabType) return;
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  ShowPresents();
}

void PresentBoxScreen::ShowPresents() {
  constexpr std::uint32_t Most = Common::Define::MaxShownPresents;
  bool isHistory = _tabType == HISTORY;
  List<BoxPresent> items = PresentBoxCommon::PresentsOf(_tabType);
  auto receive = Guard(this, [this](const List<String>& ids) { StartTask(OnClickedOneReceiveButton(ids)); });
  _list->Set(items, _tabType, receive);

  _allReceiveButton->interactable = !isHistory && items.Count() > 0;
  bool isKnown = VeldenManager::state->missions->presentBoxListInfo->IsKnown;
  _alertText->text = !isKnown    ? UnloadedListText
                     : isHistory ? "受け取り済みプレゼントはありません"
                                 : "受け取れるプレゼントはありません";
  bool hasMore = !isHistory && VeldenManager::state->missions->newPresentCount > Most;
  _bannerNumText->text = hasMore                          ? Format("{0}+", Most)
                         : !isKnown && items.Count() == 0 ? String("-")
                                                          : ToText(items.Count());
}

Task PresentBoxScreen::OnClickedOneReceiveButton(List<String> presentIds) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  bool areAccessories = presentIds.All([](const String& id) {
    return Receivables().Any([&](auto& present) { return present->BoxPresentId == id && IsAccessory(present); });
  });
  if (!co_await ReceiveAndTell(PresentBoxRequest::Open(presentIds))) co_await TellOfNoRoom(areAccessories);
}

// If all have expired, no message is needed: the list is then empty.
Task PresentBoxScreen::OnClickedAllReceiveButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await ReceiveAndTell(PresentBoxRequest::OpenAll()) && Receivables().Count() > 0)
    co_await TellOfNoRoom(Receivables().All(IsAccessory));
}

TaskOf<bool> PresentBoxScreen::ReceiveAndTell(Call<OutputBoxPresentListOpen> call) {
  NewBelongings news;
  Refresh list = Refresh().Then(PresentBoxRequest::Presents());  // a present may also have expired
  auto received = co_await SendChange(call, Refresh::AfterReceiving().IfFailed(list));
  if (received.leadsToTitle) co_return true;
  ShowPresents();
  if (!received) {
    co_await ShowReceived(news.SinceThen());
    co_return true;
  }
  if (received->ResultItemsArray.Count() == 0) co_return false;
  SubScreen<PresentsReceivedModal> modal("UI/PresentBox/Prefab/PresentBoxGetModal");
  modal->Open(*received.answer);
  co_await modal.Closed();
  co_return true;
}

Task PresentBoxScreen::TellOfNoRoom(bool areAccessories) {
  if (areAccessories) {
    SubScreen<PouchFullModal> modal("UI/Accessory/Prefab/AccessoryMaxModal");
    modal->Open();
    co_await modal.Closed();
  } else {
    SubScreen<PresentsRefusedModal> modal("UI/PresentBox/Prefab/PresentBoxCantGetModal");
    modal->Open();
    co_await modal.Closed();
  }
}

}  // namespace velden
