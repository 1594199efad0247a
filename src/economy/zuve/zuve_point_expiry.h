// Which zuve points are about to expire, and whether the player has been warned. Each end date is warned of once.
#pragma once
#include "state/economy/zuve_points.h"

namespace velden {

struct ZuvePointExpiry {
  static constexpr int WarningDays = 3;  // before the end
  using Pools = List<Ref<ZuvePointPool>>;

  static Pools EndingSoon();                     // the limited pools whose points vanish that soon
  static bool IsWarningDue(const Pools& pools);  // true: one of them has not been warned of
  static void NoteAsWarned(const Pools& pools);
};

}  // namespace velden
