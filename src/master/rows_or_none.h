// The rows of a key that a table may lack.
#pragma once
#include "master/table.h"

namespace velden {

template <class Table>
List<Ref<typename Table::Record>> RowsOrNone(const String& key) {  // a new list, in the order of the table
  auto rows = TableOf<Table>().GetListOrNone(key);
  auto list = List<Ref<typename Table::Record>>::Empty();
  for (auto& row : rows) list.Add(rows.RefTo(row));
  return list;
}

}  // namespace velden
