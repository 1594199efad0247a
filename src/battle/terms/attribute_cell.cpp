#include "battle/terms/attribute_cell.h"

namespace velden {

VELDEN_COMPONENT(AttributeCell, "AttributeCellTolerant")

void AttributeCell::SetSelected(bool selected) const {
  _isSelectedObj->SetActive(selected);
  _notSelectedObj->SetActive(!selected);
}

}  // namespace velden
