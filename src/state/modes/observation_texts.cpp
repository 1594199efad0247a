// The texts that the screens of observation share.
#include <algorithm>
#include <cmath>

#include "state/modes/observation_utility.h"
#include "state/quest/quest_names.h"

namespace velden {
namespace {

String HoursOf(std::int64_t seconds) {  // at least two places wide
  return Format(seconds < 36'000 ? " {0}" : "{0}", seconds / 3600);
}

}  // namespace

String ObservationUtility::ClockText(double totalMinutes) {
  std::int64_t seconds = std::llround(totalMinutes * 60);
  return Format("{0}:{1:00}:{2:00}", HoursOf(seconds), seconds / 60 % 60, seconds % 60);
}

String ObservationUtility::TimeLeftText(double seconds, std::uint32_t tickets, const String& textAtEnd) {
  auto left = static_cast<std::int64_t>(seconds) - std::int64_t{tickets} * HoursPerTicket() * 3600;
  if (left <= 0) return textAtEnd;
  std::int64_t hours = left / 3600, minutes = left / 60 % 60;
  if (!hours) return Format("{0}分", std::max<std::int64_t>(minutes, 1));
  return Format("{0}時間", hours) + (minutes ? Format("{0}分", minutes) : String(""));
}

String ObservationUtility::RewardAmountText(const String& distance) { return Format("(報酬量：{0})", distance); }

String ObservationUtility::HowToUnlock(const String& questId) {
  return OpensAfter(StoryQuestName(questId), /*lineBreak=*/"");
}

}  // namespace velden
