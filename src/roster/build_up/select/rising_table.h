// A table of levels, the highest at the top. Its rows are stretched until whole ones fill its height.
#pragma once
#include "frame/lists/vertical_list.h"

namespace velden {

template <class Row>
class RisingTable : public VerticalListOf<Row> {
 protected:
  // Call this when the rows have changed. It scrolls the row of this index to the lower edge, or the table to its top
  // if the index is below 0.
  void OpenAtRow(int index) {
    GameObject* root = &this->gameObject();
    while (root->parent()) root = root->parent();
    LayoutController::Rebuild(root->transform);  // the table's height depends on what else its screen shows
    this->FitContent();
    this->ScrollToStart();
    Transform& content = this->scrollRect().content->transform;
    float hiddenHeight = content.Size().y - this->transform().Size().y;
    float rowHeight = this->CellHeightAtIndex(0) + this->_spacingHeight;
    float heightBelow = rowHeight * static_cast<float>(this->_itemDataList.Count() - 1 - index);
    if (index >= 0) content.anchoredPosition.y += std::max(hiddenHeight - heightBelow, 0.0f);
    this->RefreshItems();
  }

 private:
  float CellHeightAtIndex(std::int32_t index) override {
    float spacing = this->_spacingHeight, leastHeight = VerticalListOf<Row>::CellHeightAtIndex(index) + spacing;
    float tableHeight = this->transform().Size().y + spacing;
    return tableHeight / std::max(std::floor(tableHeight / leastHeight), 1.0f) - spacing;
  }
};

}  // namespace velden
