#include "home/present_box/present_row.h"

#include "basics/define.h"
#include "basics/utility.h"
#include "frame/kit/each_second.h"

namespace velden {

VELDEN_COMPONENT(PresentEntry)
VELDEN_COMPONENT(PresentRow)

namespace {

String TimeLeftUntil(std::uint64_t expiry) {
  if (expiry >= Utility::ToUnixTime(Common::Define::NoEnd())) return "";
  String timeLeft = Utility::RemainingTimeText(expiry);
  return timeLeft.IsNullOrEmpty() ? timeLeft : "あと" + timeLeft;
}

}  // namespace

void PresentEntry::Set(const ListedPresent& listed, const PresentItem& item) {
  const BoxPresent& present = listed.Present;
  _thumbnail->SetFitted(item.ItemType, item.ItemId, item.Amount, {.isUnowned = true});
  _itemNameText->text = item.ItemName;
  _itemDetailsText->text = present.Message;

  bool isWaiting = listed.PresentTabType == PRESENT_TAB_TYPE::WAITING;
  _waitingPresentBlock->SetActive(isWaiting);
  _receivedPresentBlock->SetActive(!isWaiting);
  _receiveButton->onClick.Clear();
  if (isWaiting) {
    EachSecond(*this, [this, end = present.Date] { _receiveText->text = TimeLeftUntil(end); });
    OnClick(_receiveButton, [receive = listed.OnReceive, id = present.BoxPresentId] { receive({id}); });
  } else {
    DateTime received = Utility::ToDateTime(present.Date);
    _dayText->text = received.ToString(Utility::DateFormat);
    _timeText->text = received.ToString(Utility::TimeFormat);
  }
}

void PresentRow::Set(const ListedPresent& listed) {
  _presentEntryBefore->Set(listed, listed.Present.Item);
  _conversionArrow->SetActive(listed.Present.IsConverted());
  for (auto& entry : std::exchange(_convertedEntries, {})) entry->gameObject().Destroy();
  for (const PresentItem& converted : listed.Present.ConvertedInto)
    _convertedEntries.emplace_back(_presentEntryTemplate.Create(&gameObject()))->Set(listed, converted);
}

void PresentRow::ResetLoading() const {
  _presentEntryBefore->ResetLoading();
  for (auto& entry : _convertedEntries) entry->ResetLoading();
}

}  // namespace velden
