// The end of a transfer: does the receiver have the same tavrin already? Then the request, and its result.
#include "api/box/tavrin_request.h"
#include "api/party/party.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/questions.h"
#include "frame/screens/spend.h"
#include "master/riders/riders.h"
#include "net/web_request_manager.h"
#include "roster/owned.h"
#include "roster/party/party_records.h"
#include "roster/transfer/transfer_rider_list.h"
#include "sound/se.h"

namespace velden {
namespace {

constexpr std::uint32_t PlacedInStock = 1, PlacedInStable = 2;

Refresh RefreshAfterTransfer() {
  InputUserResource parts{.Header = true,
                          .BoxRider = true,
                          .BoxItem = true,
                          .BoxEgg = true,
                          .BoxEmblem = true,
                          .GameMissionInfo = true,
                          .NewPresent = true,
                          .Accessory = true};
  return Refresh().Resources(parts).Parties(EnumPartyType::QUEST);
}

}  // namespace

Task TavrinTransferRiderListController::CheckTavrinTransfer() {
  String receiver = SelectDstRiderInfo->MasterRiderCategoryId, tavrinId = SelectTavrinInfo->Tavrin;
  TavrinRequest request;
  {
    LoadingHold loading;
    if (!co_await WebRequestManager::OrderExecute(this, {request.TavrinStableRequest(receiver)})) co_return;
  }

  bool hasDstRiderTavrin = Owned::Tavrin(receiver, tavrinId) ||
                           request.TavrinStableList().Any([&](auto& tavrin) { return tavrin->Tavrin == tavrinId; });
  if (hasDstRiderTavrin) {
    String message = "・同じタヴリンを所持している為、交換となります。";
    if (PartyRecords::IsPartyTagSetting(SelectDstRiderInfo, {SelectTavrinInfo}))
      message += "\n\n・入れ替えを行うと編成中のパーティからは外れます。";
    if (!co_await AskYesNo("確認", message)) co_return;
  }
  co_await TavrinTransfer(hasDstRiderTavrin);
}

Task TavrinTransferRiderListController::TavrinTransfer(bool hasDstRiderTavrin) {
  String receiver = SelectDstRiderInfo->MasterRiderCategoryId;
  TavrinRequest request;
  auto call =
      request.TavrinTransplantRequest(SelectSrcRiderInfo->MasterRiderCategoryId, SelectTavrinInfo->Tavrin, receiver);
  if (!co_await Spend(this, {call}, RefreshAfterTransfer())) co_return;

  String text = "";
  PopupOptions options{.okText = "閉じる", .additionalSe = Se::SND_SYSTEM_TAVRIN_TRANSFER};
  if (hasDstRiderTavrin) {
    text = "入れ替えが完了しました。";
  } else if (request.TavrinTransplantPlace() == PlacedInStable) {
    auto category = MasterRiderCategory::Instance().Get(receiver);
    text = Format("{0}のタヴリン枠がいっぱいの為、\n{0}の預り所に送りました。", category ? category->DisplayName : "");
    options.additionalSe = Se::SND_SYSTEM_TAVRIN_TAKEOUT;
  } else if (request.TavrinTransplantPlace() == PlacedInStock) {
    text = "譲渡が完了しました。";
  }
  co_await TellAndWait("確認", text, Se::SND_SYSTEM_CANCEL, options);
  Close(/*isUpdated=*/true);
}

}  // namespace velden
