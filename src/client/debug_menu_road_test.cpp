// The developers' menu over the game: it opens from anywhere, and whatever fails in it, the game goes on.
#include <gmock/gmock.h>

#include "client/testing/quest_ways.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_units.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "launch/launcher.h"
#include "net/connection.h"
#include "state/roster/party_skill.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"
#include "tools/debug_menu/debug_connection.h"
#include "tools/debug_menu/debug_menu.h"

namespace velden {
namespace {

class DebugMenuRoad : public QuestWays {
 protected:
  void Open(const char* tab) {
    Launcher::state->hasDebugTools = true;
    DebugMenu::Install();
    app->stage.Step();
    app->stage.PressKeys('`', {Keyboard::CONTROL});
    Touch(tab);
    app->stage.Step(2);
  }
  Dropdown& List(const char* name) { return app->stage.Get<Dropdown>(name); }
  static std::uint32_t LevelOf(const char* tree) {
    for (auto& each : VeldenManager::state->roster->partySkillTrees)
      if (each->MasterPartySkillTreeId == tree) return each->Level;
    return 0;
  }
};

TEST_F(DebugMenuRoad, PartySkillsAreSetAndARefusalLeavesTheMenuInUse) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  Open("特性");
  Look("debug_party_skills");
  Write("_inputLVText", "120");
  EXPECT_EQ(app->stage.Get<InputField>("_inputLVText").Text(), "99");
  BreakCall("party_skill/debug/level");
  Touch("_changeButton");
  Touch("OK");
  EXPECT_EQ(LevelOf("morning_wind"), 1u);
  MendCall("party_skill/debug/level");
  Touch("_changeButton");
  WaitUntil([] { return LevelOf("morning_wind") == 3; });  // its highest
  Write("_inputLVText", "-5");
  EXPECT_EQ(app->stage.Get<InputField>("_inputLVText").Text(), "0");
  BreakCall("party_skill/list");  // the servers have done it, and the client doesn't know yet
  Touch("_changeButton");
  Touch("OK");
  app->stage.Wait(0.5);
  EXPECT_EQ(LevelOf("morning_wind"), 3u);
  MendCall("party_skill/list");
  List("_dropdownSkill").SetValue(2);
  Write("_inputLVText", "1");
  Touch("_changeButton");
  WaitUntil([] { return LevelOf("morning_wind") == 0; });
  std::vector<std::uint32_t> levels;
  for (auto& tree : VeldenManager::state->roster->partySkillTrees) levels.push_back(tree->Level);
  ASSERT_GT(levels.size(), 2u);
  EXPECT_EQ(std::exchange(levels[1], 0), 1u);
  EXPECT_THAT(levels, testing::Each(0u));
  Touch("端末");
  Look("debug_device");
  Touch("_closeButton");
  Touch("_buildupButton");
}

TEST_F(DebugMenuRoad, ABattleGoesOnBehindItsPassiveSkills) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  ShowBattles();
  TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  StartOpenedQuest();
  WaitUntil([] { return BattleCommon::Battle && BattleCommon::Battle->units.PlayerList.Count() > 0; });
  Open("スキル");
  EXPECT_EQ(List("_unitDropdown").Options().Length(), BattleCommon::Battle->units.AllUnitList.Count());
  EXPECT_GT(List("_passiveDropdown").Options().Length(), 0);
  EXPECT_EQ(List("_timingDropdown").Options().Length(), 13);
  Look("debug_passive");
  Touch("被弾前");
  Touch("_closeButton");
  FightBattle();
}

TEST_F(DebugMenuRoad, AConnectionIsKeptUnderAPlainNameAndReadOnlyBeforeTheLogin) {
  StartAs(SeasonedPlayer);
  WaitFor("画面をタッチしてスタート");
  String api = Connection::state->apiHost;
  EXPECT_FALSE(DebugConnection::Load());
  Open("接続");
  Write("_value0", "../dev");
  Touch("_saveButton");
  EXPECT_EQ(Connection::state->hostName, "");
  Write("_value0", "dev1");
  Touch("_saveButton");
  EXPECT_EQ(app->stage.TextOf("_logText"), "保存しました");
  Look("debug_connection");
  Connection::state->hostName = "dev2";  // files of another connection; its own is still found
  Connection::state->apiHost = "";
  Touch("_loadButton");
  EXPECT_EQ(Connection::state->hostName, "dev1");
  EXPECT_EQ(Connection::state->apiHost, api);
  Touch("_closeButton");
  Touch("画面をタッチしてスタート");
  Touch("同意しない");  // dev1 has no account yet; the player's own is used again below

  Open("接続");
  Connection::state->hostName = "../x";
  DebugConnection::Save("");
  Connection::state->hostName = "";
  EXPECT_FALSE(DebugConnection::Load());
  EXPECT_EQ(Connection::state->hostName, "");
  Touch("_deleteButton");
  Touch("_closeButton");
  ArriveAtHome();
  DebugConnection::Save("");
  EXPECT_FALSE(DebugConnection::Load());
}

}  // namespace
}  // namespace velden
