// The end of a transfer: whether the receiver already has the same tavrin, then the request and its result.
#include "api/box/box_cache.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrin_request.h"
#include "api/party/party.h"
#include "api/user/item_store.h"
#include "engine/values/find_by_id.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/send_change.h"
#include "master/enums/items.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "net/web_request_manager.h"
#include "roster/party/roster_actions.h"
#include "roster/transfer/transfer_rider_screen.h"
#include "roster/transfer/transfer_rules.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

constexpr std::uint32_t PlacedInStock = 1, PlacedInStable = 2;

Refresh RefreshAfterTransfer() {
  InputUserResource resources{.Header = true,
                              .BoxRider = true,
                              .BoxItem = true,
                              .BoxEgg = true,
                              .BoxEmblem = true,
                              .GameMissionInfo = true,
                              .NewPresent = true,
                              .Accessory = true};
  return Refresh().Resources(resources).AllParties();
}

std::uint32_t FreeSlotOf(const String& personId) {
  auto* stock = VeldenManager::state->roster->tavrinsByPerson.Find(personId);
  std::uint32_t slot = 1;
  while (stock && stock->Any([&](auto& tavrin) { return tavrin->SlotNo == slot; })) ++slot;
  return slot;
}

void RemoveFromStock(const TavrinInfo& tavrin) {
  if (auto* stock = VeldenManager::state->roster->tavrinsByPerson.Find(tavrin.MasterRiderCategoryId))
    stock->RemoveAll([&](auto& held) { return held->Tavrin == tavrin.Tavrin; });
}

void AddToStock(TavrinInfo tavrin, const String& personId, std::uint32_t slot) {
  auto* stock = VeldenManager::state->roster->tavrinsByPerson.Find(personId);
  if (!stock || !slot) return;  // it is in the stable now
  tavrin.MasterRiderCategoryId = personId;
  tavrin.SlotNo = slot;
  stock->Add(New<TavrinInfo>(tavrin));
}

// Without this, the old tags would stay on the screen if a refresh fails, and exchanging them again would cost another
// ticket.
void NoteTransfer(const TavrinInfo& given, const Ref<TavrinInfo>& returned, const String& receiver, bool isInStock) {
  std::uint32_t slot = returned ? returned->SlotNo : isInStock ? FreeSlotOf(receiver) : 0;
  RemoveFromStock(given);
  if (returned) RemoveFromStock(*returned);
  AddToStock(given, receiver, slot);
  if (returned) AddToStock(*returned, given.MasterRiderCategoryId, given.SlotNo);
  if (TransferRules::CostsTicket(given)) NoteItemChange(EnumItemType::CURRENCY, TransferRules::TicketId(), -1);
}

String NameOfRider(const String& categoryId) {
  auto category = MasterRiderCategory::Instance().Get(categoryId);
  return category ? category->DisplayName : "";
}

// "アオイのイワオ Lv.7"
String WithOwner(const TavrinInfo& tavrin, const String& ownerId) {
  auto kind = MasterTavrinCategory::Instance().Get(tavrin.MasterTavrinCategoryId);
  String name = kind ? RosterTexts::GetTavrinName(kind->DisplayName, kind->Epithet, tavrin.NickName) : "";
  return Format("{0}の{1} Lv.{2}", NameOfRider(ownerId), name, tavrin.Level);
}

String TextOfGift(const TavrinInfo& given, const String& receiver) {
  return Format("{0}を\n{1}に譲り渡します。", WithOwner(given, given.MasterRiderCategoryId), NameOfRider(receiver));
}

String TextOfExchange(const TavrinInfo& given, const TavrinInfo& returned, const String& receiver) {
  return Format("同じタヴリンを連れているので、\n2体を入れ替えることになります。\n\n{0}\n⇔ {1}\n",
                WithOwner(given, given.MasterRiderCategoryId), WithOwner(returned, receiver));
}

}  // namespace

Task TransferRiderScreen::AskAndTransfer() {
  String receiver = _selectedRider->MasterRiderCategoryId, tavrinId = _gift->Tavrin;
  LoadingHold loading;
  auto stable = co_await Send(TavrinRequest::TavrinsInStable(receiver));
  if (!stable) co_return;

  Ref<TavrinInfo> returned = Owned::Tavrin(receiver, tavrinId);
  if (!returned) returned = FindById(TavrinInfosOf(*stable->Tavrins), &TavrinInfo::Tavrin, tavrinId);
  String question = returned ? TextOfExchange(*_gift, *returned, receiver) : TextOfGift(*_gift, receiver);
  if (returned) {
    auto isInParty = co_await RosterActions::FetchIsInParty(_selectedRider, {_gift});
    if (!isInParty) co_return;
    if (*isInParty) question += "\n編成中のパーティからは外れます。";
  }
  loading.Release();
  if (TransferRules::CostsTicket(*_gift))
    question += Format("\n「{0}」を{1}使います。", TransferRules::TicketName(),
                       ResourceCommon::AmountText(EnumItemType::CURRENCY, TransferRules::TicketId(), 1));
  if (!co_await AskYesNo("確認", question + "\n\nよろしいですか？")) co_return;
  co_await Transfer(returned);
}

// After a failure: the servers may have done it, and only their answer was lost. Then the giver has lost the tavrin, or
// has the one that came in exchange. `stable` is the giver's; null if it is unknown.
bool TransferRiderScreen::IsTransferred(std::uint32_t ticketsBefore,
                                        const Ref<OutputBoxRiderTavrinStable>& stable) const {
  const TavrinInfo& given = *_gift;
  if (TransferRules::HeldTickets() < ticketsBefore) return true;
  if (!given.SlotNo && !stable) return false;
  auto stillThere = given.SlotNo ? Owned::Tavrin(given.MasterRiderCategoryId, given.Tavrin)
                                 : FindById(TavrinInfosOf(*stable->Tavrins), &TavrinInfo::Tavrin, given.Tavrin);
  return !stillThere || stillThere->Level != given.Level || stillThere->MaxLevel != given.MaxLevel ||
         stillThere->NickName != given.NickName;
}

Task TransferRiderScreen::Transfer(Ref<TavrinInfo> returned) {
  String giver = _gift->MasterRiderCategoryId, receiver = _selectedRider->MasterRiderCategoryId;
  String tavrinId = _gift->Tavrin;
  auto call = TavrinRequest::Transfer(giver, tavrinId, receiver)
                  .OnAnswer([given = *_gift, returned, receiver](const auto& answer) {
                    NoteTransfer(given, returned, receiver, answer.Place == PlacedInStock);
                  });
  auto stable = TavrinRequest::TavrinsInStable(giver);
  std::uint32_t tickets = TransferRules::HeldTickets(), placedIn = 0;
  auto transferred = co_await SendChange(call, RefreshAfterTransfer().IfFailed(Refresh().Then(stable)));
  ShowTickets();
  if (transferred)
    placedIn = transferred->Place;
  else if (IsTransferred(tickets, stable.Answer()))
    placedIn = Owned::Tavrin(receiver, tavrinId) ? PlacedInStock : PlacedInStable;
  else
    co_return;

  String text = "";
  PopupOptions options{.okText = "閉じる", .additionalSe = Se::SND_SYSTEM_TAVRIN_TRANSFER};
  if (returned) {
    text = "入れ替えが完了しました。";
  } else if (placedIn == PlacedInStable) {
    text = Format("{0}のタヴリン枠がいっぱいの為、\n{0}の預り所に送りました。", NameOfRider(receiver));
    options.additionalSe = Se::SND_SYSTEM_TAVRIN_TAKEOUT;
  } else if (placedIn == PlacedInStock) {
    text = "譲渡が完了しました。";
  }
  co_await TellAndWait("確認", text, Se::SND_SYSTEM_CANCEL, options);
  Close(/*isUpdated=*/true);
}

}  // namespace velden
