// For ids in answers that may be missing from the tables. The title asks for some before all tables are loaded.
#pragma once
#include "basics/id.h"
#include "basics/utility.h"
#include "net/answer_check.h"

namespace velden {

// An id that names nothing (empty, NoId) passes.
template <class Table>
void CheckKnownIfLoaded(const String& id) {
  if (IsId(id) && Table::Instance().Count() > 0) CheckKnown<Table>(id);
}

// True if the id names something that the tables no longer have, or don't have yet.
template <class Table>
bool IsGone(const String& id) {
  return IsId(id) && Table::Instance().Count() > 0 && !Table::Instance().ContainsKey(id);
}
template <class... Tables>
void ForgetGone(String& id) {  // sets it to NoId if none of the tables has it
  if ((IsGone<Tables>(id) && ...)) id = NoId;
}
template <class Table, class Record>
Array<Ref<Record>> WithoutGone(const Array<Ref<Record>>& records, String Record::* id) {
  auto known = List<Ref<Record>>::Empty();
  for (auto& record : records)
    if (!IsGone<Table>((*record).*id)) known.Add(record);
  return known.ToArray();
}

}  // namespace velden
