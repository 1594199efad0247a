// Which talks a rider has, by trust and season, and which one comes next.
#pragma once
#include <optional>
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct RiderTalk {
  String LinesId;  // in MasterRiderTalkVoice
  std::uint32_t MotionPose = 0;
  String VoiceResourcePath = "";  // only limited talks have this and the dates below
  std::uint32_t StartDate = 0, EndDate = 0;
};

// A season from an earlier year returns every year, by the device's calendar.
bool IsInSeason(std::uint64_t start, std::uint64_t end, std::uint64_t now);

class RiderTalkChoice {
 public:
  RiderTalkChoice() = default;
  RiderTalkChoice(const String& talkerId, std::uint32_t trust, bool shallGreet);

  std::optional<RiderTalk> FirstGreeting();     // a limited one before an ordinary one
  std::optional<RiderTalk> TakeNextGreeting();  // the limited greeting after the one that was just spoken
  void DropGreetings();
  bool HasLimitedGreeting() const { return !_limitedGreetings.empty(); }
  std::optional<RiderTalk> DrawTalk();  // the first time a limited one; never the same twice in a row
  std::vector<RiderTalk> LimitedTalks() const;

 private:
  std::vector<RiderTalk> _greetings, _talks, _limitedTalks, _limitedGreetings;
  int _talkIndex = -1;
  bool _hasToldLimited = false;
};

}  // namespace velden
