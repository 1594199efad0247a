// Ids in answers that the title asks for too, before all tables are loaded.
#pragma once
#include "frame/helpers/utility.h"
#include "net/answer_check.h"

namespace velden {

// An id that names nothing (empty, "なし") passes.
template <class Table>
void CheckKnownIfLoaded(const String& id) {
  if (Utility::CheckExistIDValue(id) && Table::Instance().Count() > 0) CheckKnown<Table>(id);
}

}  // namespace velden
