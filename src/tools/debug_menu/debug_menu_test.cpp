#include "tools/debug_menu/debug_menu.h"

#include <gmock/gmock.h>

#include <set>

#include "battle/testing/battle_stage.h"
#include "engine/platform/files.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/dropdown.h"
#include "launch/launcher.h"
#include "net/connection.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"
#include "tools/debug_menu/debug_connection.h"

namespace velden {
namespace {

class DebugMenuTest : public BattleStage {
 protected:
  DebugMenuTest() {
    Launcher::state->hasDebugTools = true;
    DebugMenu::Install();
  }
};

TEST_F(DebugMenuTest, OpensAfterALongTouchOfTheUpperLeftCorner) {
  Vector2 screen = Interface::ScreenSize();
  auto hold = [&](Vector2 at, double seconds) {
    stage.PressAt(at);
    stage.Wait(seconds);
    stage.Release();
    stage.Step(2);
    return DebugMenu::IsOpen();
  };
  EXPECT_FALSE(hold({screen.x * 0.1f, screen.y * 0.9f}, 0.9));
  EXPECT_FALSE(hold({screen.x * 0.3f, screen.y * 0.9f}, 2));
  EXPECT_FALSE(hold({screen.x * 0.1f, screen.y * 0.1f}, 2));
  EXPECT_TRUE(hold({screen.x * 0.1f, screen.y * 0.9f}, 1.1));
}

TEST_F(DebugMenuTest, ABattleGoesAsWithoutSomebodyLookingIntoIt) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  auto play = [this] {
    QuestPlay& play = Begin({.seed = 7});
    play.Finish();
    return play.Summary();
  };
  PlaySummary alone = play();

  int frame = 0;
  std::set<std::string> skills;
  afterEachStep = [&] {
    if (frame++ == 0) {
      DebugMenu::Install();
      stage.PressKeys('`', {Keyboard::CONTROL});
      stage.Tap("スキル");
    }
    if (frame % 10) return;
    auto& units = stage.Get<Dropdown>("Passive/_unitDropdown");
    auto& passives = stage.Get<Dropdown>("Passive/_passiveDropdown");
    units.SetValue(frame / 10 % units.Options().Length());
    for (int i = 0; i < passives.Options().Length(); ++i) {
      passives.SetValue(i);
      skills.insert(passives.Options()[i].str());
    }
  };
  EXPECT_EQ(play(), alone);
  EXPECT_GT(skills.size(), 3u);
}

TEST_F(DebugMenuTest, AConnectionThatCantBeKeptLeavesTheFilesOfItsNameAlone) {
  auto& state = *VeldenManager::state;
  state.gameId = "";
  Connection::state->hostName = "dev1";
  std::filesystem::remove_all(LocalSaveManager::SavePath().str());
  ASSERT_TRUE(ReplaceFile(LocalSaveManager::SavePath(), "a file in the folder's place"));
  EXPECT_THROW(DebugConnection::Save(""), SaveFailure);
  EXPECT_EQ(Connection::state->hostName, "dev1");
  EXPECT_FALSE(DebugConnection::Load());
  DebugConnection::Delete();
  EXPECT_EQ(Connection::state->hostName, "dev1");
  for (const char* name : {"", "dev-1", "A9"}) EXPECT_TRUE(DebugConnection::IsHostName(name)) << name;
  for (const char* name : {"../dev", "a/b", "a_b", "a.b", "あ", "a b"})
    EXPECT_FALSE(DebugConnection::IsHostName(name)) << name;
}

}  // namespace
}  // namespace velden
