// What the board of a login bonus shows, from the tables. Missing rows leave it empty.
#pragma once
#include <vector>

#include "basics/time_window.h"
#include "state/economy/rewards.h"
#include "state/home/login_bonus_info.h"

namespace velden {

struct LoginBonusCalendar {
  enum class LAYOUT_TYPE { SMALL, MIDDLE, LARGE };
  static constexpr int DaysPerLine = 5;

  String name = "", description = "", resourcePath = "";
  std::vector<LoginBonusItems> days;
  LoginBonusItems laterItems = LoginBonusItems::Empty();  // for every login after the last day
  bool hasReachedLastDay = false;
  bool hasPeriod = false;

  static LoginBonusCalendar Of(const LoginBonusInfo& bonus);
  LAYOUT_TYPE LayoutType() const;

  // "開催期間　2024/05/01 ～ 05/31 04:59 まで"; empty without an end.
  static String PeriodText(std::uint64_t startDate, std::uint64_t endDate);
  // The period of a pack that would be bought now.
  TimeWindow PeriodIfBoughtNow() const;
};

// Everything that a pack's effect gives, with each item listed once.
Rewards RewardsOfLoginPack(const String& shopBonusId);   // the days' first rewards come first
Rewards RewardsOfLevelPack(const String& levelGroupId);  // from the highest level down

}  // namespace velden
