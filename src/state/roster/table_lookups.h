// How the roster's rules read the tables. An id that isn't set finds nothing, nor does a group without rows.
#pragma once
#include <algorithm>
#include <vector>

#include "basics/utility.h"
#include "master/rows_or_none.h"

namespace velden {

// A group's rows, lowest first; equal rows keep the order of the file. Valid until the table is loaded again.
template <class T>
std::vector<const typename T::Record*> GroupOrderedBy(const String& id, std::uint32_t T::Record::* column) {
  Rows<typename T::Record> group = T::Instance().GetListOrNone(id);
  std::vector<const typename T::Record*> rows;
  rows.reserve(static_cast<std::size_t>(group.Count()));
  for (auto& row : group) rows.push_back(&row);
  if (!std::ranges::is_sorted(rows, {}, column)) std::ranges::stable_sort(rows, {}, column);
  return rows;
}

}  // namespace velden
