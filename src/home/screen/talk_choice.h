// Which talks a rider has, by trust and season, and which one comes next.
#pragma once
#include <optional>
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct RiderTalk {
  String Voice;  // the id of its lines
  std::uint32_t MotionPose = 0;
  String VoiceResourcePath = "";  // this and the season: of a limited talk
  std::uint32_t StartDate = 0, EndDate = 0;
};

// A season of an earlier year comes back every year, on the device's calendar.
bool CheckTalkTime(std::uint64_t start, std::uint64_t end, std::uint64_t now);

class RiderTalkChoice {
 public:
  RiderTalkChoice() = default;
  RiderTalkChoice(const String& talkCategory, std::uint32_t trust, bool shallGreet);

  std::optional<RiderTalk> FirstGreeting();   // a limited one before an ordinary one
  std::optional<RiderTalk> EventGreetTalk();  // the limited greeting after the one that was just spoken
  void DropGreetings();
  bool HasLimitedGreeting() const { return !_mstRiderTalkLimitedGreetList.empty(); }
  std::optional<RiderTalk> LotteryTalk();  // the first time a limited one; never the same twice in a row
  std::vector<RiderTalk> LimitedTalks() const;

 private:
  std::vector<RiderTalk> _greetings, _mstRiderTalkList, _mstRiderTalkLimitedList, _mstRiderTalkLimitedGreetList;
  int _talkIndex = -1;
  bool _isEventTalkDone = false;
};

}  // namespace velden
