// How every stamina recovers: quickly up to its maximum, slowly above it. Client and servers count alike.
//
//   Stamina now = Stamina{amount, max, lastRecoverTime}.At(Utility::GetServerTimeNow());
//   now.SecondsToNext(Utility::GetServerTimeNow())
#pragma once
#include <cstdint>

namespace velden {

struct StaminaPace {  // seconds for each point; 0: none comes
  std::uint64_t belowMax = 0, fromMax = 0;
  static StaminaPace Configured();
};

struct Stamina {
  std::uint32_t amount = 0, max = 0;
  std::uint64_t at = 0;  // when the last point came

  // At `limit` no more points come. A time before the last point changes nothing.
  Stamina At(std::uint64_t now, StaminaPace pace = StaminaPace::Configured(), std::uint32_t limit = UINT32_MAX) const;
  std::uint64_t SecondsToNext(std::uint64_t now, StaminaPace pace = StaminaPace::Configured()) const;  // 0: none comes
};

// The player's own, as of now: what quests are paid with. Those of a tower are in TowerStaminaClock.
struct QuestStamina {
  std::uint32_t amount = 0, max = 0;
  std::uint64_t secondsToNext = 0;  // 0: none comes

  static QuestStamina Now();
};

}  // namespace velden
