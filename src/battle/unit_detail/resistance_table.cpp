#include "battle/unit_detail/resistance_table.h"

#include "master/enums/characters.h"

namespace velden {

VELDEN_COMPONENT(ResistanceTable)

EnumAttribute ResistanceTable::AttributeAt(int index) {
  return static_cast<EnumAttribute>(static_cast<int>(EnumAttribute::FIRE) + index);
}

}  // namespace velden
