#include "battle/shots/battle_settings_panel.h"

#include <gmock/gmock.h>

#include "battle/flow/battle_conductor.h"
#include "engine/platform/worker.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/message.h"
#include "net/codec/codec.h"
#include "net/connection.h"
#include "net/log_records.h"
#include "state/quest/quest_manager.h"
#include "state/user_local_data.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

class BattleSettingTest : public testing::Test {
 protected:
  using Resolution = ScreenResolution;

  BattleSettingTest() {
    AssetBundleManager::readsContent = true;
    std::filesystem::create_directory(LocalSaveManager::SavePath().str());
    eco->LoadSettings();
    StartedTask texts = eco->StartTask(Message::LoadSheets(eco));
    stage.WaitUntil([&] {
      Worker::WaitForAll();
      return texts.IsOver();
    });
    GameObject* screen = Templates::Create("UI/Kit/Screen", stage.canvas);
    panel = Templates::Create<BattleSettingsPanel>("UI/Option/Prefab/BattleSetting", screen->FindDeep("Body"));
  }

  Stage stage;
  TemporaryHome home;
  Ptr<EcoPerformanceManager> eco = EcoPerformanceManager::Instance();
  Ptr<BattleSettingsPanel> panel;
};

TEST_F(BattleSettingTest, AppliesAtOnceRollsBackAndLogsASave) {
  panel->Init(nullptr);
  stage.Look("option_battle_setting");
  EXPECT_FALSE(panel->HasChanged());
  stage.Drag("_resolutionSlider/handle", {400, 0});
  EXPECT_EQ(eco->Resolution, Resolution::HIGH);
  EXPECT_TRUE(panel->HasChanged());
  panel->TakeBack();
  EXPECT_EQ(eco->Resolution, Resolution::MIDDLE);

  panel->ChooseDefaults();
  EXPECT_FALSE(panel->DiffersFromDefaults());
  panel->NoteAsSaved();
  stage.Tap("_demoCutToggle");
  EXPECT_TRUE(panel->DiffersFromDefaults());
  EXPECT_FALSE(UserLocalData::Load()->SkipsDemos);
  FakeServer server;
  server.On("kpi/option", FakeAnswer{});
  Connection::state->apiHost = server.Url();
  panel->Save();
  panel->LogSettings(1, 0);
  EXPECT_TRUE(UserLocalData::Load()->SkipsDemos);
  stage.WaitUntil([&] { return !server.calls.empty(); });
  auto log = Decode<InputKpiOption>(server.calls[0].body);
  EXPECT_THAT(*log, testing::FieldsAre(log->AfterResolution, testing::_, 1, 1, 0, 2, 1));
}

TEST_F(BattleSettingTest, OnlyNotesTheChoiceAtTheHighestSpeed) {
  BattleConductor battle(QuestManager::Create(), nullptr);
  battle.SetSettings({.SpeedType = SPEED_TYPE::SPEED_MAX});
  panel->Init(&battle);
  panel->Init(&battle);
  stage.Step();
  stage.Drag("_resolutionSlider/handle", {-400, 0});
  EXPECT_EQ(eco->Resolution, Resolution::MIDDLE);
  EXPECT_EQ(eco->ChosenResolution, Resolution::LOW);
  panel->Save();
  EcoSaveData nextStart;
  ASSERT_TRUE(nextStart.Load());
  EXPECT_EQ(nextStart.GetValue(EcoSaveData::SaveDataType::RESOLUTION), static_cast<int>(Resolution::LOW));

  stage.Tap("_demoCutToggle");
  EXPECT_TRUE(battle.settings().SkipsPerformances);
}

}  // namespace
}  // namespace velden
