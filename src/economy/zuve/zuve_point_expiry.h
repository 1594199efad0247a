// Which zuve points are about to expire, and whether the player has been warned. There is one warning for each end
// date.
#pragma once
#include "state/economy/zuve_points.h"

namespace velden {

struct ZuvePointExpiry {
  static constexpr int WarningDays = 3;  // before the end
  using Pools = List<Ref<ZuvePointPool>>;

  static Pools EndingSoon();                     // the limited pools whose points expire within that time
  static bool IsWarningDue(const Pools& pools);  // true: there was no warning yet for one of them
  static void NoteAsWarned(const Pools& pools);
};

}  // namespace velden
