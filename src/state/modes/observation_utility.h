// The rules of observation that its model and its screens share.
#pragma once
#include <chrono>
#include <vector>

#include "basics/date_time.h"
#include "engine/values/containers.h"
#include "engine/values/vectors.h"
#include "master/enums/items.h"
#include "state/modes/observation_labels.h"

namespace velden {

struct MasterObservationRecord;
struct ObservationMember;

struct ObservationUtility {
  static constexpr int TagsPerTeam = 3;
  using Labels = ObservationLabels;
  static constexpr Color AwayColor{1, 228 / 255.0f, 0, 1}, BackColor{2 / 255.0f, 227 / 255.0f, 1};

  // The kinds of gems that a rider finds there, one of each.
  static std::vector<EnumItemType> GemsFoundBy(const String& riderId, const MasterObservationRecord& place);

  static std::uint32_t HoursPerTicket();  // how many hours a ticket takes off
  static std::uint32_t HeldTickets();
  static std::uint64_t ShortenedEnd(std::uint64_t end, std::uint32_t tickets);

  static std::chrono::seconds TimeLeft(DateTime endDateTime);  // on the server's clock; never below 0
  static std::chrono::seconds TimeLeft(std::uint64_t endUnixSeconds);

  static List<Ref<ObservationMember>> MembersAway(int exceptTeamIndex);

  static bool CanFillTeam(int teamIndex);  // three tags are left for it that no other team has

  struct MemberCheck {  // only the first member with a problem counts
    bool isComplete = true;
    bool isEveryoneFree = true;
    bool IsReady() const { return isComplete && isEveryoneFree; }
  };
  static MemberCheck CheckMembers(int teamIndex);

  // " 1:30:00"; the hours go on beyond a day
  static String ClockText(double totalMinutes);
  // "1時間30分", shortened by the tickets; `textAtEnd` once no time is left
  static String TimeLeftText(double seconds, std::uint32_t tickets, const String& textAtEnd);
  static String RewardAmountText(const String& distance);
  static String HowToUnlock(const String& questId);  // empty if the quest is missing
};

}  // namespace velden
