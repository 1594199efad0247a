#include "frame/kit/count_badge.h"

#include "basics/define.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(CountBadge)
VELDEN_COMPONENT(SpecialPassMark)

void CountBadge::Set(bool isNew, std::uint32_t count) {
  constexpr std::uint32_t HighestShown = Common::Define::MaxShownPresents;
  _bgObject->SetActive(isNew || count > 0);
  _imgExclamation->SetActive(isNew);
  _numText->gameObject().SetActive(!isNew);
  _numText->text = ToText(std::min(count, HighestShown));
  _plusText->gameObject().SetActive(!isNew && count > HighestShown);
  Show();
}

void SpecialPassMark::Set(bool isOnSale, bool isPurchased, bool isNew) {
  _blockNotSales->SetActive(!isOnSale);
  _blockPurchaseBefore->SetActive(isOnSale && !isPurchased);
  _blockPurchaseAfter->SetActive(isOnSale && isPurchased);
  _newIconObj->SetActive(isOnSale && isPurchased && isNew);
}

}  // namespace velden
