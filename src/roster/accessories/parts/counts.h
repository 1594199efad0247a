// How many accessories are chosen and held, and the mark of a category. The templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

// AccessoryCounts. A number that has reached its maximum stands out. Formerly UiParts066Controller.
class AccessoryCounts : public Component {
 public:
  void ShowCounts(bool chosen, bool held) const;
  void ShowChosenCount(std::int32_t now, std::int32_t max) const;
  void ShowHeldCount(std::int32_t now, std::int32_t max) const;
  void ShowPouch() const;  // those held, as the player has them now

 private:
  void ShowCount(TextElement& nowText, TextElement& maxText, std::int32_t now, std::int32_t max) const;

  Layout<GameObject> _selectAmountObj{this, "_selectAmountObj"}, _possessionAmountObj{this, "_possessionAmountObj"};
  Layout<TextElement> _nowSelectAmountText{this, "_nowSelectAmountText"};
  Layout<TextElement> _maxSelectAmountText{this, "_maxSelectAmountText"};
  Layout<TextElement> _nowPossessionAmountText{this, "_nowPossessionAmountText"};
  Layout<TextElement> _maxPossessionAmountText{this, "_maxPossessionAmountText"};
  Setting<Color> _usualColor{this, "_usualColor"}, _maximumColor{this, "_maximumColor"};
};

// Formerly UiParts083Controller.
class AccessoryCategoryMark : public Component {
 public:
  void SetLit(bool isLit) const;

 private:
  Layout<GameObject> _onObj{this, "_onObj"}, _offObj{this, "_offObj"};
};

}  // namespace velden
