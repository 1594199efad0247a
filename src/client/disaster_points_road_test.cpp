// The rewards for a disaster's certificates, which are received when its list opens and can be looked up, and the
// notices of that list. Here they open without the list.
#include <gmock/gmock.h>

#include "api/quest/quest_list.h"
#include "client/testing/road.h"
#include "frame/screens/sub_screen.h"
#include "modes/disaster/city_bonus_modal.h"
#include "modes/disaster/point_rewards.h"
#include "modes/disaster/point_rewards_modal.h"
#include "quest/result/battle/disaster_tables.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/server_side.h"
#include "sound/audio_access.h"
#include "state/holdings.h"
#include "state/modes/disaster.h"
#include "state/quest/event_effects.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {
namespace {

using testing::Contains;

Ref<QuestNodeInfo> DragonNode() {
  return QuestLookups::FindListedNode(EnumQuestListTabType::DRAGON_HEAVEN_DISASTER,
                                      EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake",
                                      /*onlyOpen=*/false);
}

class OpeningList : public Component {  // opens them like the disaster's own list
 public:
  Task Welcome() {
    wasReceived = co_await ReceivePointRewards(DragonNode());
    if (announces) co_await AnnounceReleasedQuests(DragonNode());
  }
  template <class Modal>
  Task OpenModal() {
    SubScreen<Modal> modal(Modal::PREFAB);
    if constexpr (std::is_same_v<Modal, DisasterPointRewardsModal>)
      modal->OpenFor(DragonNode(), /*offersQuests=*/true);
    else
      modal->OpenFor(DragonNode());
    co_await modal.Closed();
  }
  bool wasReceived = false, announces = false;
};

class DisasterPointsRoad : public Road {
 protected:
  using enum EnumItemType;
  static constexpr auto Scale = "dragon_scale", Request = "subjugation_dragon";
  static constexpr auto Receipt = "event/dhd/point_reward_receive", Info = "event/dhd/reward_info";

  void StartWith(std::uint32_t certificates, const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs([=] {
      SandboxPlayer player = SeasonedPlayer();
      if (change) change(player);
      FindById(player.items, &sandbox::Item::id, Scale)->amount = certificates;
      std::uint32_t& given = FindById(player.disasters, &sandbox::DisasterRun::disaster, "dragon_awake")->steps;
      while (given && sandbox::Disasters()[0].steps[given - 1].certificates > certificates) --given;
      return player;
    });
    ArriveAtHome();
    Disaster::RefreshEvents();
    owner = app->stage.world.Create<OpeningList>("List");
    for (Task& load : DisasterResultTables::LoadTasks()) {
      run = owner->StartTask(std::move(load));
      WaitForEnd();
    }
  }
  void Open() { run = owner->StartTask(owner->Welcome()); }
  template <class Modal>
  void OpenModal() {
    run = owner->StartTask(owner->OpenModal<Modal>());
  }
  void WaitForEnd() {
    WaitUntil([this] { return run.IsOver(); });
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }

  Ptr<OpeningList> owner;
  StartedTask run;
};

TEST_F(DisasterPointsRoad, ALimitThatWasPassedIsRewardedOnce) {
  StartWith(1615);
  Open();
  WaitFor("認定証1600枚 達成報酬");
  Look("disaster_rewards_received");
  EXPECT_EQ(PlayerOnServer().AmountOf(SUBJUGATION_REQUEST, Request), 4u);
  EXPECT_EQ(Holdings::GetItemAmount(SUBJUGATION_REQUEST, Request), 4u);
  EXPECT_EQ(DragonNode()->NodeInfo->MaxPlays, 4u);
  EXPECT_EQ(app->stage.TextOf("_pointCountText"), "1615/3000");
  EXPECT_FALSE(app->stage.IsShown("_certificationBtn"));
  Touch("閉じる");
  WaitForEnd();
  EXPECT_TRUE(owner->wasReceived);
  Open();
  WaitForEnd();
  EXPECT_FALSE(owner->wasReceived);
}

TEST_F(DisasterPointsRoad, WhatHasNoRoomIsSaidToLieInThePresentBox) {
  StartWith(3000, [](SandboxPlayer& player) {
    sandbox::ServerSide side;
    GiveAllThatFits(player);
  });
  Open();
  WaitFor("認定証1600枚 達成報酬");
  Look("disaster_rewards_full");
  EXPECT_THAT(Texts(), Contains("※所持数の上限を超えた報酬は、\nプレゼントボックスに送られました。"));
}

TEST_F(DisasterPointsRoad, ManyRewardsAtOnceAndThenTheRepeatedOnes) {
  StartWith(3000 + 3 * 200 + 50);
  BreakCall("quest/list");  // what was received is shown all the same
  Open();
  Touch("OK");
  WaitFor("認定証1600枚 達成報酬");
  Look("disaster_rewards_many");
  EXPECT_THAT(Texts(), Contains("全報酬入手後報酬（200枚ごと）"));
  EXPECT_EQ(app->stage.TextOf("_pointCountText"), "3650/3800");
  Touch("閉じる");
  WaitForEnd();
  EXPECT_EQ(PlayerOnServer().AmountOf(SUBJUGATION_REQUEST, Request), 3u + 2 + 3);
}

TEST_F(DisasterPointsRoad, AllRewardsCanBeLookedUp) {
  StartWith(700);
  OpenModal<DisasterPointRewardsModal>();
  WaitFor("認定証750枚 達成報酬");
  Look("disaster_rewards");
  for (int visit = 0; visit < 2; ++visit) {
    Touch("_certificationBtn");
    WaitFor("認定証獲得可能クエスト");
    Touch("閉じる");
    WaitFor("認定証750枚 達成報酬");
  }
  Touch("閉じる");
  WaitForEnd();

  BreakCall(Info);
  OpenModal<DisasterPointRewardsModal>();
  Touch("OK");
  WaitForEnd();
  WaitFor("_presentButton");
}

TEST_F(DisasterPointsRoad, AReceiptThatFailsIsTriedAtTheNextOpening) {
  StartWith(1600);
  BreakCall(Receipt);
  Open();
  Touch("OK");
  WaitForEnd();
  EXPECT_FALSE(owner->wasReceived);
  WaitFor("_presentButton");
  MendCall(Receipt);

  app->server.On(std::string("api/") + Receipt, [this](const FakeCall& sent) {  // done, but the answer is lost
    app->server.Answer(sent);
    return FakeAnswer{.fault = FakeAnswer::DROPPED};
  });
  Open();
  WaitFor("リトライ");
  MendCall(Receipt);
  BreakCall("user/resource");  // what was received is shown all the same
  Touch("リトライ");
  Touch("OK");
  WaitFor("認定証1600枚 達成報酬");
  Touch("閉じる");
  WaitForEnd();
  EXPECT_TRUE(owner->wasReceived);
  EXPECT_EQ(PlayerOnServer().AmountOf(SUBJUGATION_REQUEST, Request), 4u);
}

TEST_F(DisasterPointsRoad, QuestsThatCanBePlayedAreAnnouncedTogetherAndOnce) {
  StartWith(1590);
  owner->announces = true;
  Open();
  WaitFor("閉じる");
  Look("disaster_quest_released");
  EXPECT_EQ(app->stage.TextOf("_modalText"),
            "次のクエストが解禁されました。\n\n空をおおう翼\n焼け野をかける影\n竜寄せの鈴が鳴る\n見張り台の夜");
  Touch("閉じる");
  WaitForEnd();
  Open();
  WaitForEnd();  // the others are locked, or ask for more requests
}

TEST_F(DisasterPointsRoad, WhoHasNoCertificatesSeesTheCitiesWithABonusAndAllGoals) {
  StartWith(0);
  EventEffects::RefreshEffects();
  OpenModal<CityBonusModal>();
  WaitFor("閉じる");
  Look("disaster_city_bonuses");
  EXPECT_TRUE(Audio::RequestedSounds().Contains("SeSystemRequest 9"));
  EXPECT_EQ(app->stage.Find("_bannerAddTrans").ChildCount(), 3);
  EXPECT_TRUE(app->stage.IsShown("カゼノのライダー"));
  Touch("閉じる");
  WaitForEnd();

  OpenModal<DisasterPointRewardsModal>();
  WaitFor("認定証100枚 達成報酬");
  Look("disaster_rewards_none");
  EXPECT_EQ(app->stage.TextOf("_pointCountText"), "0/3000");
}

}  // namespace
}  // namespace velden
