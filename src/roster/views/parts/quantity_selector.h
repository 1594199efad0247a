// How many to use or buy: a count with minus, plus and a slider. Its template is UI/Parts/Prefab/QuantitySelector.
//
//   _selector->Set(1, held, held, [this](std::uint32_t count) { ShowOutcome(count); });
#pragma once
#include "roster/views/parts/counters.h"

namespace velden {

enum class EnumShopResetTiming : std::int32_t;

const char* WordOfPeriod(EnumShopResetTiming timing);  // "今日"; empty if the stock isn't renewed

class QuantitySelector : public Component {
 public:
  std::uint32_t NowCount = 0, MaxCount = 0;
  std::uint32_t AvailableCount = 0;  // the highest that can be chosen

  // With a `resetTiming` other than NONE, it shows how many are left in this period.
  void Set(std::uint32_t nowCount, std::uint32_t maxCount, std::uint32_t availableCount, Action<std::uint32_t> callBack,
           EnumShopResetTiming resetTiming = {});
  void ShowRemaining(const String& period, std::uint32_t count, const String& unit) const;  // "（本日あと3回）"
  // These don't call back.
  void SetCount(std::uint32_t nowCount, bool isMinusEnabled, bool isPlusEnabled);
  void SetCount(std::uint32_t nowCount, std::uint32_t maxCount, bool isMinusEnabled, bool isPlusEnabled);
  // False makes the count pale, because something else decides. The buttons stay bright, as pressing them makes it
  // count again.
  void ShowInUse(bool isUsed) const;

  void Created() override;

 private:
  void OnMinus();
  void OnPlus();
  void OnSlider(std::uint32_t value);
  void ShowBlock(const String& text) const;
  void CallBack();

  Part<TextElement> _caption{this, "_blockText"};
  Part<TextElement> _nowCountText{this, "_nowCountText"}, _maxCountText{this, "_maxCountText"};
  Part<GameObject> _counts{this, "Count"}, _controls{this, "Controls"};
  Part<CountSlider> _slider{this, "_sliderController"};
  Part<Button> _minusButton{this, "_minusButton"}, _plusButton{this, "_plusButton"};
  bool _isMovingSlider = false;     // by code, not by the player
  Action<std::uint32_t> _callBack;  // with each new count
};

}  // namespace velden
