// The login bonuses that are still to be shown.
#pragma once
#include <cstdint>

namespace velden {

class LoginBonusManager {
 public:
  bool HasNext() const { return _idx < _count; }

  std::int32_t _idx = 0, _count = 0;
};

}  // namespace velden
