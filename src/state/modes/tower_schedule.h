// What of the tower is open, and until when.
#pragma once
#include "basics/time_window.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct LikesOfToday;

struct TowerSchedule {
  enum class EventState { NO_EVENT, OPEN, OPEN_WITH_RANKING, COUNTING, FINAL_RANKING };

  static EventState CurrentTowerEventState();
  static TimeWindow Term();                      // in which the current tower is climbed, and its staminas are of use
  static bool IsTowerOpen(bool alsoForResults);  // `alsoForResults`: also while only its results can be seen
  static bool IsTowerOpeningUnseen();
  static bool HasNews();
  static bool IsSupportRewardDue();  // this and the next are due once a day
  static bool AreLikesDue(const LikesOfToday& data);
  static bool IsClimberRankingDue();
  static String TowerTimeLeftText();
  static String GroupTimeLeftText();  // of the player's group: "1時間0分5秒"
  static String GroupCountdown();     // "01:00:05"
  static bool HasGroupExpired();
};

}  // namespace velden
