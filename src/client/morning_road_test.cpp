// A seasoned player's morning from the title to the options, and what is left of it after a restart and the next day.
#include <gmock/gmock.h>

#include "client/testing/road.h"
#include "engine/platform/platform.h"
#include "frame/scenes/scene_history.h"
#include "master/missions/mission_kinds.h"
#include "sandbox/rules/missions.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "state/holdings.h"
#include "state/stamina.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

class MorningRoad : public Road {
 protected:
  struct Purse {
    std::uint32_t orbs, kurel, bread, stamina;
    bool operator==(const Purse&) const = default;
  };
  // What the client knows, which must be the same as on the servers.
  Purse CheckedPurse() {
    using enum EnumItemType;
    Purse client{Holdings::AllOrbs(), Holdings::GetItemAmount(CURRENCY, "クレル"),
                 Holdings::GetItemAmount(STAMINA, "stamina_bread"), QuestStamina::Now().amount};
    app->server.game.Change([&](SandboxPlayer& player) {
      EXPECT_EQ(client.orbs, player.AmountOf(ORB, "1") + player.AmountOf(ORB, "2"));
      EXPECT_EQ(client.kurel, player.AmountOf(CURRENCY, "クレル"));
      EXPECT_EQ(client.bread, player.AmountOf(STAMINA, "stamina_bread"));
      EXPECT_EQ(client.stamina, player.Stamina().amount);
    });
    return client;
  }

  void TakeLoginBonuses(const char* title) {
    Touch("画面をタッチしてスタート");
    for (int board = 0; board < Boards; ++board) {
      WaitUntil([&] { return IsTouchable("閉じる") && app->stage.IsShown(title); });
      Touch("閉じる");  // with the page
    }
    SettleAtHome();
  }
  void WaitForGreeting() {
    WaitUntil([this] { return app->stage.IsShown("_talkWindowText"); }, 3);
    EXPECT_EQ(app->stage.TextOf("_talkRiderText"), "アオイ");
  }
  void GoHome() {
    Touch("_backButton");
    SettleAtHome();
  }
  int Badge(const char* name) {
    app->stage.Wait(0.5);  // the counts are fetched on arrival
    return app->stage.IsShown(name) ? std::stoi(app->stage.TextOf(name).str()) : 0;
  }
  int Presents() const { return app->server.game.player.presents.Count(); }
  bool HasLoginReward() {
    return sandbox::HasReceivedMission(app->server.game.player, EnumGameMissionType::DAILY, "login");
  }
  static auto MutedKinds() { return std::ranges::count(Audio::GetAudioManager()->MuteFlags(), true); }
  static int Reminders() { return LoadLocal<NotificationLocalData>()->_list.Count(); }

  static constexpr int Boards = 3;  // the beginners', the festival's and the month's
};

TEST_F(MorningRoad, WhatWasCollectedStaysAndTheNextDayBringsMore) {
  StartAs(SeasonedPlayer);
  int oldPresents = Presents();
  StartDaysLater(1);
  TakeLoginBonuses("1回目ログインボーナス");
  WaitForGreeting();
  EXPECT_GE(Presents(), oldPresents + Boards);
  EXPECT_EQ(Badge("_presentBadgeCtrl"), Presents());
  EXPECT_EQ(Reminders(), 4);
  Purse atDawn = CheckedPurse();

  Touch("_presentButton");
  Touch("一括受け取り");
  Touch("閉じる");
  GoHome();
  EXPECT_EQ(Presents(), 0);
  EXPECT_EQ(Badge("_presentBadgeCtrl"), 0);
  Purse withPresents = CheckedPurse();
  EXPECT_GE(withPresents.orbs, atDawn.orbs + 100);
  EXPECT_EQ(withPresents.kurel, atDawn.kurel + 10'000 + 1'000) << "the festival's gift and the month's first day";

  int rewards = Badge("_missionBadgeCtrl");
  Touch("_missionButton");
  Touch("一括受け取り");
  Touch("OK");
  GoHome();
  EXPECT_TRUE(HasLoginReward());
  EXPECT_EQ(Badge("_missionBadgeCtrl"), rewards - 1);
  EXPECT_EQ(CheckedPurse().bread, withPresents.bread + 1);

  Touch("_staminaButton");
  Touch("_itemUseButton");
  Touch("回復する");
  Touch("OK");
  WaitFor("_orbUseButton");
  app->stage.PressBack();
  WaitFor("_menuButton");
  Purse atNoon = CheckedPurse();
  EXPECT_EQ(atNoon.bread, withPresents.bread);
  EXPECT_EQ(atNoon.stamina, atDawn.stamina + 30);
  EXPECT_THAT(app->stage.Texts(), testing::Contains(testing::HasSubstr(std::to_string(atNoon.stamina))));

  OpenMenu();
  Platform::Current().push.isOffered = true;
  Touch("_optionSettingButton");
  Touch("_soundMuteSettingToggle0");
  Touch("_pushOthersToggle");
  Touch("_saveButton");
  Touch("_backButton");
  WaitFor("_userProfileButton");
  GoHome();
  EXPECT_EQ(Reminders(), 0);

  Start();
  ArriveAtHome();
  EXPECT_NE(SceneHistory::state->previousScene, SceneName::LoginBonus);
  app->stage.Wait(2);
  EXPECT_FALSE(app->stage.IsShown("_talkWindowText")) << "one greeting a day";
  EXPECT_EQ(CheckedPurse(), atNoon);
  EXPECT_EQ(Badge("_presentBadgeCtrl"), 0);
  EXPECT_EQ(Badge("_missionBadgeCtrl"), rewards - 1);
  EXPECT_EQ(MutedKinds(), 1);
  EXPECT_EQ(Reminders(), 0);

  StartDaysLater(1);
  TakeLoginBonuses("2回目ログインボーナス");
  WaitForGreeting();
  EXPECT_EQ(Badge("_presentBadgeCtrl"), Boards);
  EXPECT_FALSE(HasLoginReward());
  EXPECT_EQ(Badge("_missionBadgeCtrl"), rewards);
  Purse nextDay = CheckedPurse();
  EXPECT_GT(nextDay.stamina, atNoon.stamina) << "it grows above its cap";
  nextDay.stamina = atNoon.stamina;
  EXPECT_EQ(nextDay, atNoon);
  EXPECT_EQ(MutedKinds(), 1);
}

TEST_F(MorningRoad, ANightAtHomeLeadsThroughTheTitleToTheNewBonuses) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  app->stage.world.startedAt += static_cast<std::int64_t>(sandbox::Day) * 1000;
  MarkNoticesAsSeen();
  Touch("_presentButton");
  WaitFor("タイトル");
  Look("day_change");
  Touch("タイトル");
  TakeLoginBonuses("1回目ログインボーナス");
  WaitForGreeting();
  EXPECT_EQ(Badge("_presentBadgeCtrl"), Presents());
}

TEST_F(MorningRoad, ANightAtTheTitleAsksForOneTouchOnly) {
  StartAs(SeasonedPlayer);
  WaitFor("画面をタッチしてスタート");
  app->stage.world.startedAt += static_cast<std::int64_t>(sandbox::Day) * 1000;
  MarkNoticesAsSeen();
  TakeLoginBonuses("1回目ログインボーナス");
  WaitForGreeting();
}

}  // namespace
}  // namespace velden
