#include "roster/views/parts/amounts.h"

#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "engine/values/progress.h"
#include "frame/screens/ui_utility.h"
#include "master/enums/items.h"
#include "state/economy/zuve_points.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(HeldAmount)
VELDEN_COMPONENT(ProgressBar)
VELDEN_COMPONENT(LimitedOrbRow)

void HeldAmount::Initialize() {
  _typeTextColor = _typeText->color;
  Hide();
}

void HeldAmount::Set(EnumItemType itemType, const String& itemId, std::int32_t itemAmount, bool showsType) {
  auto held = static_cast<std::uint32_t>(std::max(itemAmount, 0));
  if (itemType == EnumItemType::ORB) {
    _amountText->text = UiUtility::OrbText(held);
    if (itemId == "1") SetCaption("無償", _amountText->color);
    if (itemId == "2") SetCaption("有償", _typeTextColor);
  } else {
    _amountText->text =
        itemType == EnumItemType::ZUVE_POINT ? ZuvePointCommon::CappedAmountText(held) : ToText(itemAmount);
    SetCaption("", _amountText->color);
  }
  _typeText->gameObject().SetActive(showsType);
  _icon.Load(_iconImage, ResourceCommon::GetItemIconPath(itemType, itemId));
}

void HeldAmount::SetCaption(const String& text, Color color) const {
  _typeText->text = text;
  _typeText->color = color;
}

void HeldAmount::Set(std::uint32_t nowAmount, std::uint32_t maxAmount, const String& amountName) {
  Set(Format("{0}/{1}", nowAmount, maxAmount));
  if (!amountName.IsNullOrEmpty()) _typeText->text = amountName;
}

void HeldAmount::Set(const String& text) const {
  if (_amountText) _amountText->text = text;
}

void HeldAmount::SetAddableCount(std::uint32_t amount) const {
  if (_addableCountText) _addableCountText->text = ToText(amount);
}

void ProgressBar::Setup(std::uint32_t progress, std::uint32_t progressMax, std::uint32_t sliderMin) {
  Progress towardsMark{progress, progressMax};
  bool showsMark = towardsMark.IsDone() && !_keepsNumbers;
  _completeIcon->SetActive(showsMark);
  _progressBlock->SetActive(!showsMark);
  _progressText->text = ToText(towardsMark.Shown());
  _progressMaxText->text = ToText(progressMax);
  _slider->minValue = static_cast<float>(sliderMin);
  _slider->maxValue = static_cast<float>(progressMax);
  _slider->SetValue(static_cast<float>(progress));
}

void LimitedOrbRow::Set(std::uint64_t expiry, std::int32_t count, std::int32_t rowNumber) {
  _image->color = theme::Hex(rowNumber % 2 ? 0xC4B39B : 0xF7EBDA);
  DateTime end = Utility::ToDateTime(expiry);
  _dayText->text = end.ToString(Utility::DateFormat);
  _timeText->text = end.ToString(Utility::TimeFormat);
  _nameText->text = "オーブ";
  _countText->text = Format("{0}個", count);
}

}  // namespace velden
