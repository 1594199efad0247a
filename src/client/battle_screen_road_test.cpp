// A battle on its screen, from the downloaded bundles to the picture that stays behind its result.
#include <gmock/gmock.h>

#include "api/quest/quest_request.h"
#include "battle/flow/battle_conductor.h"
#include "battle/staging/battle_scenery.h"
#include "battle/staging/battle_screen.h"
#include "client/testing/road.h"
#include "combat/units/battle_units.h"
#include "engine/ui/image.h"
#include "master/enums/quests.h"
#include "net/web_request_manager.h"
#include "sandbox/players.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

using BattleScreenRoad = Road;

TEST_F(BattleScreenRoad, AWonBattleLeavesItsLastPictureToTheResult) {
  constexpr auto Story = EnumQuestCategory::STORY_QUEST;
  constexpr auto Quest = "第1章_バトルクエスト_2_N";
  ShowBattles();
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  Stage& stage = app->stage;
  Ptr<QuestManager> quest = QuestManager::Create();
  quest->QuestCategory = Story;
  quest->QuestId = Quest;
  List<Ref<AnyCall>> start{QuestRequest::StartBattle(Story, Quest, false, false)};
  StartedTask sent = quest->StartTask(WebRequestManager::RunInOrder(start).IgnoringResult());
  WaitUntil([&] { return sent.IsOver(); });
  Log::SetEnabled(true);  // the launch has switched it off
  auto complaints = [&] { return std::pair(stage.Logged(LogKind::WARNING), stage.Logged(LogKind::ERROR)); };
  auto before = complaints();

  stage.world.LoadScene("Battle");
  BattleConductor*& battle = BattleCommon::BattleConductor;
  WaitUntil([&] { return battle && battle->Phase() == BATTLE_PHASE::TURN_START; });
  for (const BaseBattleUnit* unit : BattleCommon::Battle->units.AllUnitList) EXPECT_TRUE(BattleScreen::SpotOf(*unit));
  EXPECT_TRUE(BattleScenery::Current()->StageModel());
  FightBattle();
  WaitForScene("QuestResult");

  EXPECT_EQ(complaints(), before);
  EXPECT_TRUE(stage.Get<RawImage>("ScreenShotBg").texture);
  EXPECT_EQ(stage.world.timeScale, 1);
  stage.Wait(3);
  Look("result_over_the_victory");
}

}  // namespace
}  // namespace velden
