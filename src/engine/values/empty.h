// For fields that start with an empty container instead of null: List<Ref<RiderInfo>> riderList = Empty;
#pragma once

namespace velden {

struct EmptyContainer {
  template <class T>
  operator T() const {
    return T::Empty();
  }
};
inline constexpr EmptyContainer Empty;

}  // namespace velden
