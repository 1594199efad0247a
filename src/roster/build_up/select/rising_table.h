// A table of equally high rows that is read from the bottom up, as levels are. Where it opens, no row is cut.
#pragma once
#include "frame/lists/vertical_view.h"

namespace velden {

template <class Row>
class RisingTable : public VerticalViewController<Row> {
 protected:
  // After the rows have changed: with that one at the bottom of what is seen. Below 0: at the top.
  void SetScrollPosition(int index) {
    GameObject* root = &this->gameObject();
    while (root->parent()) root = root->parent();
    LayoutController::Rebuild(root->transform);  // the table's height depends on what else its screen shows
    this->FitContent();
    this->ScrollToStart();
    Transform& content = this->scrollRect().content->transform;
    float hidden = content.Size().y - this->transform().Size().y;
    float rowHeight = this->CellHeightAtIndex(0) + this->_spacingHeight;
    float below = rowHeight * static_cast<float>(this->_itemDataList.Count() - 1 - index);
    if (index >= 0) content.anchoredPosition.y += std::max(hidden - below, 0.0f);
    this->RefreshItems();
  }

 private:
  // Whole rows share the table's height.
  float CellHeightAtIndex(std::int32_t index) override {
    float spacing = this->_spacingHeight, lowest = VerticalViewController<Row>::CellHeightAtIndex(index) + spacing;
    float height = this->transform().Size().y + spacing;
    return height / std::max(std::floor(height / lowest), 1.0f) - spacing;
  }
};

}  // namespace velden
