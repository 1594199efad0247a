// The mark on a button that says "new" or shows a count, and the mark that shows the state of the special pass.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"

namespace velden {

class CountBadge : public Component {
 public:
  void Set(bool isNew, std::uint32_t count);  // an exclamation mark, else the count, else nothing
  void Show() { _canvasGroup->alpha = 1; }
  void Hide() { _canvasGroup->alpha = 0; }

 private:
  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<GameObject> _background{this, "_bgObject"}, _exclamationImage{this, "_imgExclamation"};
  Part<TextElement> _numText{this, "_numText"}, _plusText{this, "_plusText"};
};

// Its template is UI/Parts/Prefab/SpecialPassState.
class SpecialPassMark : public Component {
 public:
  void Set(bool isOnSale, bool isPurchased, bool isNew);

 private:
  Part<GameObject> _notSalesBlock{this, "_blockNotSales"}, _newIcon{this, "_newIconObj"};
  Part<GameObject> _purchaseBeforeBlock{this, "_blockPurchaseBefore"};
  Part<GameObject> _purchaseAfterBlock{this, "_blockPurchaseAfter"};
};

}  // namespace velden
