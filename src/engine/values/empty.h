// For fields that hold a container from the start: List<Ref<RiderInfo>> riderList = Empty;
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
