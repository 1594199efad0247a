// For tests: a quest of the content on the battle's screen, without servers.
//
//   TEST_F(BattleStage, ShowsAHit) {
//     SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");  // or SetRaid; SetParty before either
//     QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE});
//     play.RunToChoice();
//     stage.Tap("_FightBtn");  // every frame moves the battle on, even those that a touch takes
//     Film("hit", 0.25, [&] { play.RunTo(BATTLE_PHASE::ACTION_END); });
//     Look("after_the_hit");
//   }
#pragma once
#include <gtest/gtest.h>

#include "battle/testing/quest_play.h"
#include "engine/testing/album.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"

namespace velden {

class BattleStage : public testing::Test, protected PlaySetup {
 protected:
  BattleStage();  // with a party of three at level 30
  ~BattleStage() override;

  // Begins in a fresh scene, without remains of an earlier battle. Returns at the battle's opening shot.
  QuestPlay& Begin(PlayOptions options = {});
  void End();

  // Under scripts/album, saves a frame of what `play` runs, every so many seconds of game time, in the strips
  // build/album/strips/NAME-0.png, NAME-1.png ...
  void Film(const std::string& name, double seconds, const std::function<void()>& play);
  void Look(const std::string& name,
            std::source_location where = std::source_location::current());  // time stands still

  Stage stage{Album::Width, Album::Height};
  TemporaryHome home;
  double frameSeconds = 1.0 / 30;  // for each step of a QuestPlay
  std::function<void()> afterEachStep;

 private:
  void PassFrame();
  std::optional<QuestPlay> _play;
};

}  // namespace velden
