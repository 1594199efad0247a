// For roads and benchmarks that repeat a quest by auto laps.
#pragma once
#include "client/testing/quest_ways.h"

namespace velden {

class LapWays : public QuestWays {
 protected:
  static constexpr auto LapQuest = "第1章_バトルクエスト_1_N";

  // Opens a story quest's detail, as the seasoned player with this much stamina, who has read the help.
  void StartAtQuestDetail(std::uint32_t stamina, const char* questId = LapQuest);
  // The same for any quest, after `change` has changed the player.
  void StartAtQuestDetail(EnumQuestCategory category, const char* questId,
                          const std::function<void(SandboxPlayer&)>& change);
  void WaitForLap(int number);  // until the overlay shows this lap and its battle has begun
};

}  // namespace velden
