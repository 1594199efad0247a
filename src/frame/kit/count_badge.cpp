#include "frame/kit/count_badge.h"

#include "basics/define.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(CountBadge)
VELDEN_COMPONENT(SpecialPassMark)

void CountBadge::Set(bool isNew, std::uint32_t count) {
  constexpr std::uint32_t Most = Common::Define::MAX_PRESENT_BOX;
  _bgObject->SetActive(isNew || count > 0);
  _imgExclamation->SetActive(isNew);
  _numText->gameObject().SetActive(!isNew);
  _numText->text = ToText(std::min(count, Most));
  _plusText->gameObject().SetActive(!isNew && count > Most);
  Show();
  IsDone = true;
}

void SpecialPassMark::Set(bool isSales, bool isPurchased, bool isNew) {
  _blockNotSales->SetActive(!isSales);
  _blockPurchaseBefore->SetActive(isSales && !isPurchased);
  _blockPurchaseAfter->SetActive(isSales && isPurchased);
  _newIconObj->SetActive(isSales && isPurchased && isNew);
}

}  // namespace velden
