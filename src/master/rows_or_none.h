// The row of an id that may not be set, and the rows of a key that a table may lack.
#pragma once
#include "basics/id.h"
#include "master/table.h"

namespace velden {

// A missing row is reported only for an id that is set.
template <class Table>
Ref<typename Table::Record> RowOf(const String& id) {
  return IsId(id) ? TableOf<Table>().Get(id) : nullptr;
}

template <class Table>
List<Ref<typename Table::Record>> RowsOrNone(const String& key) {  // a new list, in the order of the table
  auto rows = TableOf<Table>().GetListOrNone(key);
  auto list = List<Ref<typename Table::Record>>::Empty();
  for (auto& row : rows) list.Add(rows.RefTo(row));
  return list;
}

}  // namespace velden
