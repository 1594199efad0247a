// How the roster's rules read the tables: an id that is not set, or a group without rows, finds nothing.
#pragma once
#include <algorithm>
#include <vector>

#include "basics/utility.h"
#include "master/table.h"

namespace velden {

// A missing row is reported only for an id that is set.
template <class T>
Ref<typename T::Record> RowOf(const String& id) {
  return Utility::CheckExistIDValue(id) ? T::Instance().Get(id) : nullptr;
}

// For ids from the servers, the device and other players, and for tables in which many ids have no row.
template <class T>
Ref<typename T::Record> OptionalRowOf(const String& id) {
  return T::Instance().Find(id);
}

template <class T>
Rows<typename T::Record> GroupOf(const String& id) {
  return T::Instance().GetListOrNone(id);
}

// Lowest first; equal rows keep the order of the file. Valid until the table is loaded again.
template <class T>
std::vector<const typename T::Record*> GroupOrderedBy(const String& id, std::uint32_t T::Record::* column) {
  Rows<typename T::Record> group = GroupOf<T>(id);
  std::vector<const typename T::Record*> rows;
  rows.reserve(static_cast<std::size_t>(group.Count()));
  for (auto& row : group) rows.push_back(&row);
  if (!std::ranges::is_sorted(rows, {}, column)) std::ranges::stable_sort(rows, {}, column);
  return rows;
}

// A row of MasterConfig or MasterDefine.
template <class T, class Name>
std::uint32_t ConstantOf(Name name) {
  auto row = T::Instance().Get(static_cast<std::uint32_t>(name));
  return row ? row->Value : 0;
}

}  // namespace velden
