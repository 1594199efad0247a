#include "quest/play/battle_scene.h"

#include <gmock/gmock.h>

#include <fstream>

#include "api/box/tavrins.h"
#include "api/quest/arena_battle.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/quest_request.h"
#include "api/shared/item.h"
#include "api/testing/answers.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_logs.h"
#include "api/tower/tower.h"
#include "api/tutorial/tutorial_steps.h"
#include "battle/testing/quest_play.h"
#include "engine/testing/fake_server.h"
#include "frame/testing/game_stage.h"
#include "master/loading.h"
#include "master/pack/table_text.h"
#include "master/testing/links.h"
#include "net/api_registry.h"
#include "net/connection.h"
#include "net/web_request_manager.h"
#include "sandbox/blank_record.h"
#include "state/modes/tower_common.h"
#include "state/user_local_data.h"

namespace velden {
namespace {

using testing::ElementsAre;

class BattleSceneTest : public testing::Test, protected PlaySetup {
 protected:
  static constexpr auto Wolves = "第1章_バトルクエスト_1_N";

  BattleSceneTest() {
    BattleScene::hasScreen = false;
    std::filesystem::create_directory(LocalSaveManager::SavePath().str());
    FillAllFromContent();
    DownloadTables();
    Connection::state->apiHost = server.Url();
    VeldenManager::state->tutorialStep = TutorialComplete;
    server.OnOthers([](const FakeCall& call) {
      const Codec& output = *FindApiCall(call.path)->output;
      Ref<void> blank = BlankRecord(output);
      if (call.path == InputQuestBattleEnd::Endpoint) {
        auto& settled = *static_cast<OutputQuestBattleEnd*>(blank.get());
        settled.MasterQuestId = Wolves;
        settled.QuestCategory = SlotOf(EnumQuestCategory::STORY_QUEST);
      }
      return FakeAnswer{.body = EncodeValue(output, &blank)};
    });
    SetParty({{"rider_aoi", "★3_homura", 30}, {"rider_ren", "★3_shizuku", 30}});
    SetQuest(EnumQuestCategory::STORY_QUEST, Wolves);
    auto settings = UserLocalData::Load();
    settings->AutoType = SlotOf(AUTO_TYPE::AUTO_ATTACK);
    UserLocalData::Save(settings);
  }
  ~BattleSceneTest() override { BattleScene::hasScreen = true; }
  static void DownloadTables() {
    std::string folder = TableFolders::DownloadedTablesPath().str();
    std::filesystem::create_directories(folder);
    for (const TableEntry* table : AllTables()) {
      std::string name(table->shape->name);
      if (auto text = Content::Read("master/" + name + ".txt"))
        std::ofstream(folder + name + ".pack") << PackTable(*table->shape, *text);
    }
  }
  BattleConductor& Begin() {
    auto* scene = stage.world.Create<BattleScene>("Battle");
    stage.WaitUntil([&] { return scene->Conductor(); });
    return *scene->Conductor();
  }
  void RefuseWithOk(const char* endpoint, int code) {
    server.On(endpoint, {.status = 400,
                         .body = R"({"action": 3, "name": "", "message": "", "code": )" + std::to_string(code) + "}"});
  }
  void DismissError() {
    stage.WaitUntil([&] { return stage.IsShown("OK"); }, 120);
    stage.Wait(1);
    stage.Tap("OK");
  }
  String NextScene() {
    stage.WaitUntil([&] { return stage.Scene() != "Battle"; }, 120);
    return stage.Scene();
  }
  static bool HasResumeFile() { return !LocalSaveManager::Load(BattleCommon::InterruptionFileName).empty(); }
  std::vector<std::string> Sent() const {
    std::vector<std::string> paths;
    for (const FakeCall& call : server.calls)
      if (!call.path.starts_with("kpi/")) paths.push_back(call.path);
    return paths;
  }

  GameStage stage{"Battle"};
  FakeServer server;
  Ptr<QuestManager> quest = QuestManager::Create();
};

TEST_F(BattleSceneTest, AWinIsReportedAndLeadsToTheResult) {
  Begin();
  EXPECT_EQ(NextScene(), "QuestResult");
  ASSERT_THAT(Sent(), ElementsAre("quest/battle/end", "quest/list", "user/resource", "observation/list",
                                  "event/point_total_list"));
  auto end = Decode<InputQuestBattleEnd>(server.calls[0].body);
  EXPECT_THAT(std::vector(end->AliveTavrinListArray.begin(), end->AliveTavrinListArray.end()),
              ElementsAre("★3_homura", "★3_shizuku"));
  EXPECT_EQ(end->DefeatEnemyListArray.Length(), 1);
  EXPECT_EQ(BattleCommon::Battle, nullptr);
  EXPECT_FALSE(HasResumeFile());
}

TEST_F(BattleSceneTest, ARetireIsReportedAndLeadsToTheQuests) {
  Begin().OnRetireYesButtonClicked();
  EXPECT_EQ(NextScene(), "QuestStorySelect");
  EXPECT_THAT(Sent(), ElementsAre("quest/battle/retire", "quest/list", "user/resource"));
  EXPECT_FALSE(HasResumeFile());
}

TEST_F(BattleSceneTest, ARaidReportsItsDamage) {
  auto settled = Filled(OutputRaidBattleEnd{.RaidBattleType = SlotOf(EnumRaidBattleType::SOLO_RAID_BATTLE)});
  server.On(InputRaidBattleEnd::Endpoint, {.body = Encode(settled)});
  SetRaid("ember_guardian", 1, 100);
  Begin();
  EXPECT_EQ(NextScene(), "RaidBattleResult");
  ASSERT_EQ(Sent().at(0), "raid/battle/end");
  EXPECT_GE(Decode<InputRaidBattleEnd>(server.calls[0].body)->Damage, 100u);
}

TEST_F(BattleSceneTest, ARetireFromAFloorsBossLeadsToTheTower) {
  SetRaid("ember_guardian", 1, 100);
  Begin().OnRetireYesButtonClicked();
  EXPECT_EQ(NextScene(), "Tower");
  EXPECT_EQ(Sent().at(0), "raid/battle/retire");
}

TEST_F(BattleSceneTest, AnEndThatTheServerRefusesShowsNoResult) {
  RefuseWithOk("quest/battle/end", 40001);  // the pipeline goes on with the other calls
  Begin();
  DismissError();
  EXPECT_EQ(NextScene(), "MaintenanceCheck");
}

TEST_F(BattleSceneTest, AnEndThatFailsKeepsTheResumeFile) {
  RefuseWithOk("quest/battle/end", 12345);
  Begin();
  DismissError();
  EXPECT_EQ(NextScene(), "MaintenanceCheck");
  EXPECT_TRUE(HasResumeFile());
}

TEST_F(BattleSceneTest, AFailedListAfterTheEndStillShowsTheResult) {
  RefuseWithOk("quest/list", 12345);
  Begin();
  DismissError();
  EXPECT_EQ(NextScene(), "QuestResult");
  EXPECT_FALSE(HasResumeFile());
}

TEST_F(BattleSceneTest, AWaveThatTheTablesLackIsNeverWon) {
  auto missing = New<CommonQuestBattleBlock>(*quest->BlockList[0]);
  missing->MasterBattleEnemyPartyId = "unknown";
  quest->BlockList.Add(missing);
  Begin();
  stage.WaitUntil([&] { return stage.IsShown("タイトル"); }, 120);
  stage.Wait(1);
  stage.Tap("タイトル");
  EXPECT_EQ(NextScene(), "MaintenanceCheck");
  stage.ExpectLog(LogKind::EXCEPTION, "The tables lack");
  EXPECT_THAT(Sent(), ElementsAre());
}

}  // namespace
}  // namespace velden
