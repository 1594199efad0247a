// The four buttons that turn the pages of a long list. Its template is UI/Party/Prefab/SkillPager.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"

namespace velden {

class SkillPager : public Component {
 public:
  Action<> OnPageTurned;

  void SetPagerInfo(int itemCount, int pageDispCount);  // back to the first page
  int FirstIndex() const { return _nowDispPage * _pageDispCount; }
  int EndIndex() const { return std::min(FirstIndex() + _pageDispCount, _itemCount); }
  void Created() override;

 private:
  int GetAllPageCnt() const { return std::max(1, (_itemCount + _pageDispCount - 1) / _pageDispCount); }
  void TurnTo(int page, std::int32_t se);
  void Redraw() const;

  Layout<Button> _firstPageButton{this, "_firstPageButton"}, _prevPageButton{this, "_prevPageButton"};
  Layout<Button> _nextPageButton{this, "_nextPageButton"}, _lastPageButton{this, "_lastPageButton"};
  Layout<TextElement> _nowPageText{this, "_nowPageText"}, _allPageText{this, "_allPageText"};
  int _nowDispPage = 0, _pageDispCount = 1, _itemCount = 0;
};

}  // namespace velden
