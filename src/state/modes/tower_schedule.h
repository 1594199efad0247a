// Which parts of the tower are open, and until when.
#pragma once
#include "basics/time_window.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct LikesOfToday;

struct TowerSchedule {
  enum class EventState { NO_EVENT, OPEN, OPEN_WITH_RANKING, COUNTING, FINAL_RANKING };

  static EventState CurrentTowerEventState();
  static TimeWindow Term();                      // while the current tower can be climbed and its staminas are of use
  static bool IsTowerOpen(bool alsoForResults);  // `alsoForResults`: also while only its results can be seen
  static bool IsTowerOpeningUnseen();
  static bool HasNews();
  static bool IsSupportRewardDue();  // once a day, like the next
  static bool AreLikesDue(const LikesOfToday& data);
  static bool IsClimberRankingDue();
  static String TowerTimeLeftText();
  static String GroupTimeLeftText();  // of the player's group: "1時間0分5秒"
  static String GroupCountdown();     // "01:00:05"
  static bool HasGroupExpired();
};

}  // namespace velden
