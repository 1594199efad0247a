// The lists of the game-wide state are refilled in place, so that whoever holds one sees what an answer brought.
#pragma once
#include "engine/values/containers.h"

namespace velden {

template <class T>
void Refill(const List<T>& list, const Array<T>& records) {
  list.Clear();
  list.AddRange(records);
}

// Fills it with what `convert` makes of each record.
template <class T, class Record, class Convert>
void Refill(const List<T>& list, const Array<Record>& records, Convert convert) {
  list.Clear();
  for (auto& record : records) list.Add(convert(*record));
}

}  // namespace velden
