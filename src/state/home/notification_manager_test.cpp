#include "state/home/notification_manager.h"

#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "master/enums/items.h"
#include "master/loading.h"
#include "master/missions/campaign_missions.h"
#include "master/system/constants.h"
#include "master/testing/fill_table.h"
#include "state/items_state.h"
#include "state/modes/observation_manager.h"
#include "state/testing/game.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::Le;

class NotificationTest : public testing::Test, protected Game {
 protected:
  NotificationTest() {
    world.startedAt = now * 1000;
    SetServerTime(now);
    FillTable<MasterConfig>("ConstName:EnumConfig | Value\nSTAMINA_RECOVER_TIME_UNIT | 300");
    FillTable<MasterZuvePointGameMissionGroup>({PoolUntil("june", DateTime::At(2030, 6, 1, 4)),
                                                PoolUntil("spent", DateTime::At(2030, 6, 9, 4)),
                                                PoolUntil("soon", DateTime::At(2030, 5, 12, 23))});
    state.questStaminaMax = 50;
    state.questStaminaAtLastRecovery = 40;
    state.questStaminaLastRecoverTime = now - 120;
  }
  static Ref<MasterZuvePointGameMissionGroupRecord> PoolUntil(const char* id, DateTime end) {
    return New<MasterZuvePointGameMissionGroupRecord>(id, 0u, 0u, static_cast<std::uint32_t>(end.unixSeconds));
  }
  static NotificationManager& Manager() { return *NotificationManager::Instance(); }
  std::vector<std::int64_t> DelaysOn(const char* channel) const {
    std::vector<std::int64_t> delays;
    for (auto& sent : push.notices)
      if (sent.channelId == String(channel)) delays.push_back(sent.notice.fireTime - now);
    return delays;
  }
  auto Within50MinutesOf(DateTime time) const {
    return AllOf(Ge(time.unixSeconds - now), Le(time.unixSeconds - now + 3000));
  }
  static void SwitchAll(bool isOn) { Manager().SetSwitches({isOn, isOn, isOn, isOn}); }

  const std::int64_t now = DateTime::At(2030, 5, 10, 23).unixSeconds;
  PushService& push = Platform::Current().push;
};

TEST_F(NotificationTest, RemindersReplaceTheEarlierOnesAndComeInTheEvenings) {
  state._playerName = "ミナ";
  Manager().ScheduleReminders(true);
  Manager().ScheduleReminders(true);
  auto evening = [&](int day) { return Within50MinutesOf(DateTime::At(2030, 5, day, 20)); };
  ASSERT_THAT(DelaysOn("othersChannelID"), ElementsAre(evening(11), evening(12), evening(13), evening(17)));
  EXPECT_EQ(push.notices[3].notice.text, "ミナさん、ライダーたちが寂しがっているよ。");
}

TEST_F(NotificationTest, APoolIsAnnouncedOnceUntilItsPointsAreSpent) {
  state.questStaminaAtLastRecovery = 50;
  Manager().Refresh();  // before any points have come
  auto& pools =
      state.items->amountsByType[EnumItemType::ZUVE_POINT] = {{"june", 30}, {"通常", 5}, {"spent", 0}, {"soon", 7}};
  Manager().Refresh();
  ASSERT_THAT(DelaysOn("othersChannelID"), ElementsAre(Within50MinutesOf(DateTime::At(2030, 5, 30, 9))));
  std::int32_t id = push.notices[0].id;
  Manager().Refresh();
  ASSERT_EQ(push.notices.size(), 1);
  EXPECT_EQ(push.notices[0].id, id);

  state.questStaminaAtLastRecovery = 40;
  pools["june"] = 0;
  Manager().Refresh();
  EXPECT_THAT(DelaysOn("othersChannelID"), IsEmpty());
  EXPECT_EQ(LoadLocal<NotificationLocalData>()->_list.Count(), 1);
}

TEST_F(NotificationTest, SwitchesWithdrawAndBringBackTheirNotices) {
  for (auto teamState : {EnumObservationState::NOT_STARTED, EnumObservationState::STARTED}) {
    auto team = New<ObservationTeam>();
    team->Setup(0, New<CommonObservationTeam>(CommonObservationTeam{.MasterObservationId = NameOf(teamState),
                                                                    .EndAt = static_cast<std::uint64_t>(now + 700),
                                                                    .State = static_cast<std::uint32_t>(teamState)}));
    ObservationManager::Instance()->Teams.Add(team);
  }
  Manager().SetUserId("player7");
  push.onToken.Invoke("token");
  Manager().SubscribeToTopic(true);
  for (int i = 0; i < 3; ++i) world.Frame(0);
  Manager().Refresh();
  Manager().ScheduleReminders(true);
  Manager().Schedule(NOTICE_TYPE::LIMITED_ZUVE_POINT_EXPIRED, 60, "gone", true);

  Manager().SetSwitches(Manager().Switches());
  EXPECT_EQ(push.notices.size(), 7);
  EXPECT_EQ(push.topics.size(), 1);
  EXPECT_EQ(Manager().GetActiveTopic(), Manager().TopicOf("player7"));

  SwitchAll(false);
  Manager().ScheduleReminders(false);
  EXPECT_EQ(push.notices.size(), 0);
  EXPECT_EQ(push.topics.size(), 0);
  EXPECT_FALSE(LoadLocal<NotificationLocalData>()->_enableOthersPush);

  state.items->amountsByType[EnumItemType::ZUVE_POINT] = {{"june", 30}};
  SwitchAll(true);
  EXPECT_THAT(DelaysOn("staminaChannelID"), ElementsAre(2880));
  EXPECT_THAT(DelaysOn("observationChannelID"), ElementsAre(700));
  EXPECT_EQ(DelaysOn("othersChannelID").size(), 5);
  EXPECT_THAT(push.topics, ElementsAre(String("/topics/globalProduction_7")));
  EXPECT_EQ(LoadLocal<NotificationLocalData>()->_list.Count(), 7);
}

TEST_F(NotificationTest, WithoutTablesTheStaminasNoticeStaysAndNoDataPassesForDamaged) {
  Manager().Refresh();
  MasterTables::ReleaseAll();  // as the title does, where a team may come back
  state.onNotices.Invoke();
  EXPECT_FALSE(*MasterLoading::hasErrors);
  EXPECT_THAT(DelaysOn("staminaChannelID"), ElementsAre(2880));
}

TEST_F(NotificationTest, WithdrawsTheNoticeOfAnEarlierRunFromAnOlderRecord) {
  std::int32_t id = push.Send("staminaChannelID", {});
  std::string notice = Encode(New<NotificationObject>(0, "", id, "STAMINA_"));
  LocalSaveManager::Save("notification.dat", "\x94\xC3\xC3\xC3\x92\xC0" + notice, LocalSaveManager::SavePath());
  EXPECT_TRUE(Manager().WantsStaminaNotices());
  EXPECT_FALSE(Manager().WantsOtherNotices());
  state.questStaminaAtLastRecovery = 50;
  Manager().Refresh();
  EXPECT_EQ(push.notices.size(), 0);
}

TEST_F(NotificationTest, ShowsTheOperatorsNoticeAtOnce) {
  Manager();
  push.onMessage.Invoke({.from = "operator", .isNotification = false});
  push.onMessage.Invoke({.from = "operator", .title = "お知らせ", .body = "祭りが始まります"});
  ASSERT_EQ(push.notices.size(), 1);
  EXPECT_EQ(push.notices[0].channelId, "remoteChannelID");
  EXPECT_EQ(push.notices[0].notice.title, "お知らせ");
  EXPECT_EQ(push.notices[0].notice.text, "祭りが始まります");
  EXPECT_EQ(push.notices[0].notice.fireTime, 0);
}

}  // namespace
}  // namespace velden
