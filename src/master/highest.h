// The highest value of a column: in these rows, or in the rows of one key. 0 if there are none.
#pragma once
#include <algorithm>

#include "master/table.h"

namespace velden {

template <class Record>
std::uint32_t Highest(const Rows<Record>& rows, std::uint32_t Record::* column) {
  std::uint32_t highest = 0;
  for (auto& row : rows) highest = std::max(highest, row.*column);
  return highest;
}
template <class T>
std::uint32_t HighestOf(const String& key, std::uint32_t T::Record::* column) {
  return Highest(T::Instance().GetListOrNone(key), column);
}

}  // namespace velden
