// Where a page stands in its list.
#pragma once
#include <cstdint>

namespace velden {

struct CommonAllPageInfo {
  std::uint32_t Count{};  // of entries in the whole list
  std::int32_t Next{};    // pages count from 1
  std::int32_t Prev{};
  std::int32_t PerPage{};
};

}  // namespace velden
