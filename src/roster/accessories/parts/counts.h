// How many accessories are chosen and held, and the mark of a category. The templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

// AccessoryCounts. A number that has reached its maximum stands out.
class AccessoryCounts : public Component {
 public:
  void ShowCounts(bool chosen, bool held) const;  // which of the two are shown
  void ShowChosenCount(std::int32_t now, std::int32_t max) const;
  void ShowHeldCount(std::int32_t now, std::int32_t max) const;
  void ShowPouch() const;  // the number held, as it is now

 private:
  void ShowCount(TextElement& nowText, TextElement& maxText, std::int32_t now, std::int32_t max) const;

  Part<GameObject> _selectedAmountBlock{this, "_selectAmountObj"}, _heldAmountBlock{this, "_possessionAmountObj"};
  Part<TextElement> _nowSelectAmountText{this, "_nowSelectAmountText"};
  Part<TextElement> _maxSelectAmountText{this, "_maxSelectAmountText"};
  Part<TextElement> _nowPossessionAmountText{this, "_nowPossessionAmountText"};
  Part<TextElement> _maxPossessionAmountText{this, "_maxPossessionAmountText"};
  Setting<Color> _usualColor{this, "_usualColor"}, _maximumColor{this, "_maximumColor"};
};

class AccessoryCategoryMark : public Component {
 public:
  void SetLit(bool isLit) const;

 private:
  Part<GameObject> _onMark{this, "_onObj"}, _offMark{this, "_offObj"};
};

}  // namespace velden
