// Where a page stands in its list.
#pragma once
#include <cstdint>

namespace velden {

struct CommonAllPageInfo {
  std::uint32_t Count{};  // entries in the whole list
  std::int32_t Next{};    // pages count from 1
  std::int32_t Prev{};
  std::int32_t PerPage{};

  std::uint32_t LastPage() const {  // at least 1
    return PerPage > 0 && Count > 0 ? (Count - 1) / static_cast<std::uint32_t>(PerPage) + 1 : 1;
  }
};

}  // namespace velden
