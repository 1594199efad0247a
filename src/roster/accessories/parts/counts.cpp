#include "roster/accessories/parts/counts.h"

#include "engine/objects/templates.h"
#include "roster/accessories/accessory_common.h"

namespace velden {

VELDEN_COMPONENT(AccessoryCounts)
VELDEN_COMPONENT(AccessoryCategoryMark)

void AccessoryCounts::ShowCounts(bool chosen, bool held) const {
  _selectedAmountBlock->SetActive(chosen);
  _heldAmountBlock->SetActive(held);
}

void AccessoryCounts::ShowChosenCount(std::int32_t now, std::int32_t max) const {
  ShowCount(*_nowSelectAmountText, *_maxSelectAmountText, now, max);
}

void AccessoryCounts::ShowHeldCount(std::int32_t now, std::int32_t max) const {
  ShowCount(*_nowPossessionAmountText, *_maxPossessionAmountText, now, max);
}

void AccessoryCounts::ShowPouch() const {
  ShowHeldCount(AccessoryCommon::GetAccessoryAmount(), AccessoryCommon::GetAccessoryPouchCapacity());
}

void AccessoryCounts::ShowCount(TextElement& nowText, TextElement& maxText, std::int32_t now, std::int32_t max) const {
  nowText.text = ToText(now);
  nowText.color = now < max ? _usualColor.value : _maximumColor.value;
  maxText.text = ToText(max);
}

void AccessoryCategoryMark::SetLit(bool isLit) const {
  _onMark->SetActive(isLit);
  _offMark->SetActive(!isLit);
}

}  // namespace velden
