#include "battle/terms/attribute_cell.h"

namespace velden {

VELDEN_COMPONENT(AttributeCell, "AttributeCellTolerant")

void AttributeCell::SetSelected(bool selected) const {
  _selectedMark->SetActive(selected);
  _unselectedMark->SetActive(!selected);
}

}  // namespace velden
