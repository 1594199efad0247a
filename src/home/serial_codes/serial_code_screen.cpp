/*
 * Lists the serial-code campaigns held in the shared missions state and opens the details of the
 * one the player picks. The screen fills its list on the first frame, and each row keeps the item
 * it shows for its button handler. A tap opens the modal, sends a log record and waits for the
 * modal to close before the new mark is read again.
 */
#include "home/serial_codes/serial_code_screen.h"

#include "frame/screens/sub_screen.h"
#include "home/serial_codes/serial_code_detail_modal.h"
#include "net/any_call.h"
#include "net/log_records.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"
#include "storage/records/serial_campaigns.h"

namespace velden {

VELDEN_COMPONENT(SerialCodeRow)
VELDEN_COMPONENT(SerialCodeList, "SerialCodeVerticalViewController")
VELDEN_COMPONENT(SerialCodeScreen, "SerialCodeMainController")

List<SerialCodeInfo> SerialCodeCommon::CampaignsNow() {
  auto items = List<SerialCodeInfo>::Empty();
  for (auto& campaign : VeldenManager::state->missions->serialCodeListInfo->SerialCodeListArray) items.Add(*campaign);
  return items;
}

bool SerialCodeCommon::HasCampaigns() {
  return VeldenManager::state->missions->serialCodeListInfo->SerialCodeListArray.Count() > 0;
}

Ref<AnyCall> SerialCodeCommon::DetailOpenedCall(const SerialCodeInfo& item) {
  return MakeUnreadCall(InputKpiSerialCode{item.Id, item.IsClear, item.IsFinished, item.Code});
}

void SerialCodeRow::ShowItem(const SerialCodeInfo& item) {
  _item = item;
  _campaignTitleText->text = item.DisplayName;
  _progressBar->Setup(item.ValueNow, item.ValueMax);
  _completeMark->SetActive(item.IsClear);
  _confirmButtonComplete->gameObject().SetActive(item.IsClear);
  _confirmButtonNotComplete->gameObject().SetActive(!item.IsClear);
  // A row can be filled more than once. Without the clearing, handlers would pile up and one tap
  // would open the details several times.
  for (Button* button : {_confirmButtonComplete.get(), _confirmButtonNotComplete.get()}) {
    button->onClick.Clear();
    OnClick(button, &SerialCodeRow::OnButtonClick);
  }
  ShowNewMark();
}

void SerialCodeRow::ShowNewMark() const { _newMark->SetActive(!ViewedSerialCampaignsFile().WasSeen(_item.Id)); }

Task SerialCodeRow::OnButtonClick() {
  using Detail = SerialCodeDetailModal;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<Detail> detail(Detail::PREFAB);
  detail->Open(_item);
  WebRequestManager::SendLogs({SerialCodeCommon::DetailOpenedCall(_item)});
  // Opening the details marks the campaign as viewed, so the mark is looked up again only after
  // the wait.
  co_await detail.Closed();
  ShowNewMark();
}

void SerialCodeScreen::FirstFrame() {
  _alertBlock->SetActive(!SerialCodeCommon::HasCampaigns());
  _list->Set(SerialCodeCommon::CampaignsNow());
}

}  // namespace velden
