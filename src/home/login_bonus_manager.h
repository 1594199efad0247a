// The login bonuses that are still to be shown.
// TODO: take the granted and expired bonuses from the game-wide state, and step through their calendars.
#pragma once
#include <cstdint>

namespace velden {

class LoginBonusManager {
 public:
  bool HasNext() const { return _idx < _count; }

  std::int32_t _idx = 0, _count = 0;
};

}  // namespace velden
