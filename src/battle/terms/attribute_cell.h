// An attribute that an enemy attacks with, or doesn't. Its template is UI/Parts/Prefab/AttributeCell.
#pragma once
#include "engine/objects/templates.h"

namespace velden {

class AttributeCellTolerant : public Component {
 public:
  void SetSeletedStatus(bool seleted) const;

 private:
  Layout<GameObject> _isSeletedObj{this, "_isSeletedObj"}, _notSeletedObj{this, "_notSeletedObj"};
};

}  // namespace velden
