// The buttons that turn the pages of a long list: UI/Kit/Pager, and UI/Party/Prefab/SkillPager.
#pragma once
#include "api/shared/page_info.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"

namespace velden {

class Pager : public Component {
 public:
  Event<std::uint32_t> onTurn;  // the player wants this page: the listener fetches it and calls Show

  std::uint32_t Page() const { return _page; }            // pages count from 1
  void Show(std::uint32_t page, std::uint32_t lastPage);  // a page past the end shows as the last one
  template <class T>
  List<T> ShowItemsOf(std::uint32_t page, const List<T>& all, int perPage) {  // for a list that is fully loaded
    Show(page, CommonAllPageInfo{.Count = static_cast<std::uint32_t>(all.Count()), .PerPage = perPage}.LastPage());
    int first = static_cast<int>(_page - 1) * perPage, end = std::min(first + perPage, all.Count());
    return List<T>(typename List<T>::Items(all.data() + first, all.data() + end));
  }

  void Created() override;

 private:
  void Turn(std::int32_t se, std::uint32_t page);

  Part<Button> _firstButton{this, "_firstButton"}, _previousButton{this, "_previousButton"};
  Part<Button> _nextButton{this, "_nextButton"}, _lastButton{this, "_lastButton"};
  Part<TextElement> _currentPageText{this, "_currentPageText"}, _lastPageText{this, "_lastPageText"};
  std::uint32_t _page = 1, _lastPage = 1;
};

}  // namespace velden
