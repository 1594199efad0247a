#include "home/login_bonus/day_cells.h"

namespace velden {

VELDEN_COMPONENT(DayCell)
VELDEN_COMPONENT(DayLine)
VELDEN_COMPONENT(DayDetailMark)

void DayCell::Created() {
  OnClick(_button, [this] {
    if (_onPress) _onPress();
  });
}

void DayCell::Set(std::int32_t index, const LoginBonusItems& rewards, DayCellOptions options) {
  _onPress = [press = options.onPress, index] { press(index); };
  auto number = static_cast<std::uint32_t>(index + 1);
  _loginCountText->text = options.showsTitle ? Format("{0}回目", number) : "";
  if (!options.showsTitle) _rewardCell->transform().anchoredPosition.y = 0;
  _detailMark->SetVisible(rewards.Count() > 1);
  if (rewards.Count() > 0)
    _rewardCell->Set(static_cast<EnumItemType>(rewards[0]->ItemType), rewards[0]->ItemId, rewards[0]->Amount);
  _rewardCell->SetItemTakesTouches(false);

  bool isReceived = options.reachedDay >= number && !options.hidesStamps;
  _todayFrame->SetActive(isReceived && options.reachedDay == number);
  _receivedMark->SetActive(false);
  if (isReceived && !IsToday()) Stamp("OldDay");
}

Task DayCell::StampSoon() {
  co_await Seconds(0.25);
  Stamp("Today");
}

void DayCell::Stamp(const char* state) const {
  _receivedMark->SetActive(true);
  _dayStampAnimator->Play(state);
}

void DayLine::Set(std::int32_t firstIndex, std::span<const LoginBonusItems> days, DayCellOptions options) const {
  for (auto& old : gameObject().children()) old->Destroy();
  std::int32_t index = firstIndex;
  for (const LoginBonusItems& rewards : days) {
    auto* cell = Templates::Create<DayCell>(DayCell::PREFAB, &gameObject());
    cell->Set(index++, rewards, options);
    cell->EnlargeReward();
  }
}

}  // namespace velden
