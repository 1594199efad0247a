// The five stats of a unit.
#pragma once
#include <cstdint>

namespace velden {

struct CommonAllParameter {
  std::uint32_t Vitality{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
};

}  // namespace velden
