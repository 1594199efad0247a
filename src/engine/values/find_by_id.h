// Finds the record with an id in an answer. Never go by its position: servers may reorder, add and omit records.
#pragma once
#include <type_traits>

#include "engine/values/containers.h"

namespace velden {

//   auto offer = FindById(banner->OptionsArray, &CommonGachaOption::GachaOptionId, paramId);
template <class T, class Id>
Ref<T> FindById(const Sequence<Ref<T>>& records, Id T::* field, const std::type_identity_t<Id>& id) {  // null: none
  auto* found = records.Find([&](const Ref<T>& record) { return (*record).*field == id; });
  return found ? *found : nullptr;
}

}  // namespace velden
