#include "home/present_box/present_row.h"

#include "basics/define.h"
#include "basics/utility.h"
#include "frame/kit/each_second.h"

namespace velden {

VELDEN_COMPONENT(PresentEntry)
VELDEN_COMPONENT(PresentRow)

namespace {

String TimeLeftUntil(std::uint64_t expiry) {
  if (expiry >= Utility::ToUnixTime(Common::Define::UNIX_MAX())) return "";
  String left = Utility::RemainingTimeText(expiry);
  return left.IsNullOrEmpty() ? left : "あと" + left;
}

}  // namespace

void PresentEntry::Set(const ListedPresent& info, const PresentItem& item) {
  const BoxPresent& present = info.Item;
  _allThumbnail->SetFitted(item.ItemType, item.ItemId, item.Amount, {.isUnowned = true});
  _itemNameText->text = item.ItemName;
  _itemDetailsText->text = present.Message;

  bool isWaiting = info.PresentTabType == PRESENT_TAB_TYPE::WAITING;
  _blockGetBeforeObject->SetActive(isWaiting);
  _blockGetAfterObject->SetActive(!isWaiting);
  _receiveButton->onClick.Clear();
  if (isWaiting) {
    EachSecond(*this, [this, end = present.Date] { _receiveText->text = TimeLeftUntil(end); });
    OnClick(_receiveButton, [receive = info.OnReceive, id = present.BoxPresentId] { receive({id}); });
  } else {
    DateTime received = Utility::ToDateTime(present.Date);
    _dayText->text = received.ToString(Utility::DATE_TIME_FORMAT_D);
    _timeText->text = received.ToString(Utility::DATE_TIME_FORMAT_T);
  }
}

void PresentRow::Set(const ListedPresent& info) {
  _presentEntryBefore->Set(info, info.Item.ItemInfo);
  _changeObject->SetActive(info.Item.IsConvert());
  for (auto& entry : std::exchange(_presentEntryAfterObjList, {})) entry->gameObject().Destroy();
  for (const PresentItem& converted : info.Item.ConvertedInto)
    _presentEntryAfterObjList.emplace_back(_presentEntryPrefab.Create(&gameObject()))->Set(info, converted);
}

void PresentRow::ResetLoading() const {
  _presentEntryBefore->ResetLoading();
  for (auto& entry : _presentEntryAfterObjList) entry->ResetLoading();
}

}  // namespace velden
