#include "home/screen/talk_choice.h"

#include <chrono>

#include "basics/utility.h"
#include "engine/objects/world.h"
#include "master/riders/rider_talk.h"

namespace velden {

namespace {

// In years without a 29th of February, it is the 28th.
DateTime SameDayIn(int year, DateTime::Parts date) {
  if (date.month == 2 && date.day == 29 && !std::chrono::year(year).is_leap()) date.day = 28;
  return DateTime::At(year, date.month, date.day, date.hour, date.minute, date.second);
}

// The rows for any trust, and those of the last level reached; greetings have levels of their own.
template <class Table>
auto TalksAtTrust(const String& talkerId, std::uint32_t trust) {
  auto rows = Table::Instance().AllWhere([&](auto& row) { return row.RiderCategoryId == talkerId; });
  std::uint32_t talkLevel = 0, greetingLevel = 0;
  for (auto& row : rows)
    if (row->TrustLv <= trust) (row->GreetFlag ? greetingLevel : talkLevel) = row->TrustLv;
  std::vector<std::decay_t<decltype(rows[0])>> kept;
  for (auto& row : rows)
    if (row->TrustLv == 0 || (row->GreetFlag <= 1 && row->TrustLv == (row->GreetFlag ? greetingLevel : talkLevel)))
      kept.push_back(row);
  return kept;
}

std::uint32_t OnDeviceCalendar(std::uint32_t date) {
  return static_cast<std::uint32_t>(DateTime::OnLocalCalendar(date).unixSeconds);
}

bool IsOutOfSeason(const RiderTalk& talk) {
  return !IsInSeason(talk.StartDate, talk.EndDate, Utility::GetServerTimeNow());
}

int DrawBelow(std::size_t count) { return World::Current().random.Range(0, static_cast<std::int32_t>(count)); }

}  // namespace

bool IsInSeason(std::uint64_t start, std::uint64_t end, std::uint64_t now) {
  DateTime from = Utility::ToDateTime(start), to = Utility::ToDateTime(end);
  DateTime::Parts today = Utility::ToDateTime(now).Local();
  int firstYear = from.Local().year, lastYear = to.Local().year;
  if (today.year == firstYear) return start <= now && now <= end;
  if (today.year < firstYear || lastYear < firstYear) return false;
  bool hasBegun = from <= SameDayIn(firstYear, today);
  bool isNotOver = SameDayIn(lastYear, today) <= to;
  return firstYear == lastYear ? hasBegun && isNotOver : hasBegun || isNotOver;
}

RiderTalkChoice::RiderTalkChoice(const String& talkerId, std::uint32_t trust, bool shallGreet) {
  for (auto& row : TalksAtTrust<MasterRiderTalk>(talkerId, trust))
    (row->GreetFlag == 1 ? _greetings : _talks).push_back({row->Voice, row->MotionPose});
  for (auto& row : TalksAtTrust<MasterRiderTalkLimitedTalk>(talkerId, trust)) {
    RiderTalk talk{row->Voice, row->MotionPose, row->VoiceResourcePath, OnDeviceCalendar(row->StartDate),
                   OnDeviceCalendar(row->EndDate)};
    if (IsOutOfSeason(talk)) continue;
    (row->GreetFlag == 1 ? _limitedGreetings : _limitedTalks).push_back(talk);
  }
  if (!shallGreet) DropGreetings();
}

void RiderTalkChoice::DropGreetings() {
  _greetings.clear();
  _limitedGreetings.clear();
}

std::optional<RiderTalk> RiderTalkChoice::FirstGreeting() {
  if (HasLimitedGreeting()) return _limitedGreetings.front();
  if (_greetings.empty()) return {};
  return _greetings[DrawBelow(_greetings.size())];
}

std::optional<RiderTalk> RiderTalkChoice::TakeNextGreeting() {
  auto& greetings = _limitedGreetings;
  if (!greetings.empty()) greetings.erase(greetings.begin());
  std::erase_if(greetings, IsOutOfSeason);
  if (greetings.empty()) return {};
  return greetings.front();
}

std::optional<RiderTalk> RiderTalkChoice::DrawTalk() {
  if (!std::exchange(_hasToldLimited, true)) {
    std::erase_if(_limitedTalks, IsOutOfSeason);
    if (!_limitedTalks.empty()) return _limitedTalks[DrawBelow(_limitedTalks.size())];
  }
  if (_talks.empty()) return {};
  int before = _talkIndex;
  do {
    _talkIndex = DrawBelow(_talks.size());
  } while (_talkIndex == before && _talks.size() > 1);
  return _talks[_talkIndex];
}

std::vector<RiderTalk> RiderTalkChoice::LimitedTalks() const {
  std::vector<RiderTalk> talks = _limitedGreetings;
  talks.insert(talks.end(), _limitedTalks.begin(), _limitedTalks.end());
  return talks;
}

}  // namespace velden
