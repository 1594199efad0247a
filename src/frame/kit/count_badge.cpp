#include "frame/kit/count_badge.h"

#include "basics/define.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(CountBadge)
VELDEN_COMPONENT(SpecialPassMark)

void CountBadge::Set(bool isNew, std::uint32_t count) {
  constexpr std::uint32_t HighestShown = Common::Define::MaxShownPresents;
  _background->SetActive(isNew || count > 0);
  _exclamationImage->SetActive(isNew);
  _numText->gameObject().SetActive(!isNew);
  _numText->text = ToText(std::min(count, HighestShown));
  _plusText->gameObject().SetActive(!isNew && count > HighestShown);
  Show();
}

void SpecialPassMark::Set(bool isOnSale, bool isPurchased, bool isNew) {
  _notSalesBlock->SetActive(!isOnSale);
  _purchaseBeforeBlock->SetActive(isOnSale && !isPurchased);
  _purchaseAfterBlock->SetActive(isOnSale && isPurchased);
  _newIcon->SetActive(isOnSale && isPurchased && isNew);
}

}  // namespace velden
