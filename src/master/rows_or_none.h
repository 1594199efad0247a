// The rows of a key that a table may lack.
#pragma once
#include "master/table.h"

namespace velden {

template <class Table>
List<Ref<typename Table::Record>> RowsOrNone(const String& key) {  // a new list, in the order of the table
  const Table& table = TableOf<Table>();
  if (!table.ContainsKey(key)) return List<Ref<typename Table::Record>>::Empty();
  return table.FindAll(key, [](auto&) { return true; });
}

}  // namespace velden
