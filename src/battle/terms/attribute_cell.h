// An attribute that an enemy attacks with, or doesn't. Its template is UI/Parts/Prefab/AttributeCell.
#pragma once
#include "engine/objects/templates.h"

namespace velden {

class AttributeCell : public Component {
 public:
  void SetSelected(bool selected) const;

 private:
  Part<GameObject> _selectedMark{this, "_isSelectedObj"}, _unselectedMark{this, "_notSelectedObj"};
};

}  // namespace velden
