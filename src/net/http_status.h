// Statuses of HTTP that the app tells apart.
#pragma once
#include <cstdint>

namespace velden {

struct HttpStatus {
  static constexpr std::int32_t RequestTimeout = 408;  // also for a file that was given up because nothing more came
};

}  // namespace velden
