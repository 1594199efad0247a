#include "client/testing/lap_ways.h"

#include "quest/detail/quest_detail.h"
#include "quest/laps/lap_overlay.h"
#include "state/quest/tally.h"
#include "storage/local_record.h"

namespace velden {

void LapWays::StartAtQuestDetail(std::uint32_t stamina, const char* questId) {
  StartAtQuestDetail(EnumQuestCategory::STORY_QUEST, questId,
                     [stamina](SandboxPlayer& player) { player.stamina = stamina; });
}

void LapWays::StartAtQuestDetail(EnumQuestCategory category, const char* questId,
                                 const std::function<void(SandboxPlayer&)>& change) {
  StartAs(SeasonedPlayer);
  app->server.game.Change(change);
  ArriveAtHome();
  SaveLocal(LapHelpMark{.IsHelpChecked = true});
  TouchQuest(category, questId);
  WaitFor("Auto周回");
  WaitUntil([&] { return app->stage.Find("Auto周回").GetInParents<QuestDetailScreen>()->IsReady(); });
}

void LapWays::WaitForLap(int number) {
  String text = Format("{0}周目", number);
  WaitUntil([&] { return LapOverlay::Current() && app->stage.TextOf("_orbitNumText") == text; }, 600);
}

}  // namespace velden
