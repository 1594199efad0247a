#include "battle/terms/attribute_cell.h"

namespace velden {

VELDEN_COMPONENT(AttributeCellTolerant)

void AttributeCellTolerant::SetSeletedStatus(bool seleted) const {
  _isSeletedObj->SetActive(seleted);
  _notSeletedObj->SetActive(!seleted);
}

}  // namespace velden
