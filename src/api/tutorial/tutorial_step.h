// The player has finished a step of the tutorial, and learns the next.
#pragma once
#include <cstdint>

namespace velden {

struct InputTutorialStep {
  static constexpr auto Endpoint = "tutorial/step";
  std::uint32_t TutorialStep{};
};
struct OutputTutorialStep {
  std::uint32_t TutorialStep{};
};

}  // namespace velden
