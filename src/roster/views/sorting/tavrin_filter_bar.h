// Shows the tavrin whose riders a list is narrowed to, and opens the modal that chooses it. Its template is
// UI/Sorting/Prefab/TavrinFilterBar.
#pragma once
#include "roster/views/sorting/sorted_list.h"

namespace velden {

class TavrinFilterBar : public Component {
 public:
  // Calls `redraw` after each new choice, and scrolls the `rows` to their top. The list must live as long as it is
  // bound.
  void Bind(const SortAndFilter& list, Action<> redraw, GameObject& rows);
  void Created() override { OnClick(_tavrinFilterButton, &TavrinFilterBar::OnTavrinFilterButtonClicked); }

 private:
  Task OnTavrinFilterButtonClicked();
  void ShowFilter() const;

  Part<Button> _tavrinFilterButton{this, "_tavrinFilterButton"};
  Part<TextElement> _tavrinFilterTitleText{this, "_tavrinFilterTitleText"};
  Part<TextElement> _tavrinFilterText{this, "_tavrinFilterText"};
  const SortAndFilter* _list = nullptr;
  Action<> _redraw;
  Ptr<RecyclingList> _rows;
};

}  // namespace velden
