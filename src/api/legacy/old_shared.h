// What older records share.
#pragma once
#include <cstdint>

namespace velden {

struct OldCommonAllParameter {
  std::uint32_t Hp{};
  std::uint32_t Speed{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t ShortDefense{};
  std::uint32_t LongDefense{};
  std::uint32_t Hit{};
  std::uint32_t Intelligence{};
};

struct CommonAllSchedule {
  std::uint64_t Open{};
  std::uint64_t Close{};
};

}  // namespace velden
