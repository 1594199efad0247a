// For roads and benchmarks that repeat a quest by auto laps.
#pragma once
#include "client/testing/quest_ways.h"

namespace velden {

class LapWays : public QuestWays {
 protected:
  static constexpr auto LapQuest = "第1章_バトルクエスト_1_N";

  // A seasoned player with this much stamina, who has read the help, on the detail of a story quest.
  void StartAtQuestDetail(std::uint32_t stamina, const char* questId = LapQuest);
  // The same on any quest's, for a player who is changed first.
  void StartAtQuestDetail(EnumQuestCategory category, const char* questId,
                          const std::function<void(SandboxPlayer&)>& change);
  void WaitForLap(int number);  // until the overlay tells of it, and the battle has begun
};

}  // namespace velden
