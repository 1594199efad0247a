// The windows that a climb opens, and the parts in them.
#include <gmock/gmock.h>

#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "api/shared/other_player.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "client/testing/parts_road.h"
#include "frame/screens/sub_screen.h"
#include "master/testing/links.h"
#include "modes/tower/friends/support_modals.h"
#include "modes/tower/matching/encountered_group_modal.h"
#include "modes/tower/parts/other_climbers.h"
#include "modes/tower/results/floor_clear.h"
#include "modes/tower/results/floor_modals.h"
#include "modes/tower/results/tower_result.h"
#include "sandbox/blank_record.h"
#include "sandbox/player/other_players.h"
#include "sandbox/server_side.h"
#include "sound/audio_access.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"

namespace velden {
namespace {

using enum EnumItemType;

class TowerResultsRoad : public PartsRoad {
 protected:
  void SetUp() override {
    PartsRoad::SetUp();
    FillAllFromContent();
    TowerCommon::state->TowerIds.Add("hoshimi");
    TowerCommon::state->Floor = 10;
  }
  static Ref<CommonQuestRewardListContent> Reward(EnumItemType type, const char* id, std::uint32_t amount) {
    return New<CommonQuestRewardListContent>(static_cast<std::uint32_t>(type), id, amount);
  }
  static Ref<CommonRaidSupportParty> PartyOf(std::uint32_t who) {
    sandbox::ServerSide side;
    auto party = sandbox::SupportPartyOf(who);
    FillBlanks(CodecOf<Ref<CommonRaidSupportParty>>::value, &party);  // as on the way to the client
    return party;
  }
  template <class Modal, class... Args>
  Modal& Open(const char* name, Args... args) {
    auto* modal = Templates::Create<Modal>(String("UI/Tower/Prefab/") + name);
    modal->Open(args...);
    return *modal;
  }
};

TEST_F(TowerResultsRoad, AWalksResultListsWhatItBrought) {
  auto walk = New<TowerEndInfo>();
  for (int i = 0; i < 6; ++i) walk->ProgressRewardList.Add(Reward(CURRENCY, "クレル", 500 + i));
  walk->EncounterPartyList.Add(PartyOf(sandbox::odd::NameWithMarkup));
  walk->EncounterPartyList.Add(PartyOf(sandbox::odd::LongestName));
  walk->TowerBlessList = {Reward(TOWER_BLESS, "bless_torch", 1), Reward(CURRENCY, "クレル", 5),
                          Reward(TOWER_BLESS, "bless_torch", 2)};
  auto show = [this](const Ref<TowerEndInfo>& what) {
    return body->GetOrAdd<CanvasGroup>()->StartTask(TowerResult::Show(what, TowerResult::RESULT_MODE::REWARD));
  };
  StartedTask shown = show(walk);
  Look("tower_walk_result");
  EXPECT_TRUE(IsShown("ドロップ報酬") && IsShown("遭遇したパーティ情報"));
  EXPECT_EQ(TextOf("_amountText/value"), "3");
  Touch("_buttonClose");
  WaitUntil([&] { return shown.IsOver(); });
  EXPECT_TRUE(show(New<TowerEndInfo>()).IsOver()) << "there is nothing to tell";

  Open<WalkResultModal>("WalkResultModal", nullptr);
  Look("tower_walk_result_empty");
  EXPECT_TRUE(IsShown("今回は何も見つかりませんでした"));
}

TEST_F(TowerResultsRoad, TheFloorsWindowsOpenAndClose) {
  Open<OwnFloorRewardsModal>("FloorRewardModal");
  Look("tower_floor_reward");
  EXPECT_EQ(TextOf("_floorText/value"), "10階層　突破報酬");
  Touch("_buttonClose");
  WaitUntil([this] { return !IsShown("FloorRewardModal"); });

  for (auto [name, look] : {std::pair("TowerStoryListModal", "tower_stories"),
                            {"BlessInfoModal", "tower_about_blessings"},
                            {"EncountInfoModal", "tower_about_encounters"},
                            {"RewardInfoModal", "tower_about_rewards"},
                            {"FriendLogModal", "tower_friends_log"},
                            {"FriendEntryTeamModal", "tower_team_entry"},
                            {"FriendSupportRequestModal", "tower_about_support"}}) {
    auto& page = *Templates::Create(String("UI/Tower/Prefab/") + name)->Get<TowerPageModal>();
    page.Open();
    Look(look);
    Touch("_buttonClose");
    WaitUntil([&] { return !IsShown(name); });
  }
}

TEST_F(TowerResultsRoad, WithoutFriendsTheListOfClimbersSaysSo) {
  Open<FriendsProgressModal>("FloorClearSituation", New<TowerEndInfo>());
  Look("tower_friends_none");
  EXPECT_TRUE(IsShown("塔をのぼっているフレンドはいません"));
  EXPECT_FALSE(IsTouchable("_bulkLikeButton"));
  Audio::RequestedSounds().Clear();
  Touch("_buttonClose");
  EXPECT_EQ(Audio::RequestedSounds()[0], "SeSystemRequest 1") << "it leads on";
}

TEST_F(TowerResultsRoad, LoansAreThankedForAndFriendsLeft) {
  auto thanks = New<OutputTowerRentalPartyReward>();
  thanks->TimesLentYesterday = 3;
  thanks->RewardListArray = {New<CommonAllItem>(static_cast<std::uint32_t>(CURRENCY), "クレル", 1500u)};
  Open<SupportRewardModal>("SupportRewardModal", *thanks).ShowOverflowNote(true);
  Look("tower_loan_thanks");
  EXPECT_TRUE(TextOf("_headText").Contains(">3回</color>"));
  Touch("_buttonClose");
  WaitUntil([this] { return !IsShown("SupportRewardModal"); });

  Open<FriendPartingModal>("FriendReleaseModal");
  Look("tower_friend_release");
  Touch("_releaseButton");
  WaitUntil([&] { return IsShown("フレンドと別れました"); });
  Touch("OK");
}

TEST_F(TowerResultsRoad, ADragonIsFoughtOrPassed) {
  for (bool fights : {false, true}) {
    Ref<bool> goesToRaid = Open<DragonEncounterModal>("DragonEncountModal").result;
    if (!fights) Look("tower_dragon_met");
    Audio::RequestedSounds().Clear();
    Touch(fights ? "_toRaidButton" : "_buttonClose");
    WaitUntil([this] { return !IsShown("DragonEncountModal"); });
    EXPECT_FALSE(Audio::RequestedSounds().Any([](auto& sound) { return sound.Contains("SeSystem"); }))
        << Audio::RequestedSounds()[0].view() << ": what follows has its own sound";
    EXPECT_EQ(*goesToRaid, fights);
  }
}

TEST_F(TowerResultsRoad, TheMetGroupIsFoughtWithOrPassed) {
  auto group = New<CommonRaidGroupInfo>();
  group->ExpiredAt = sandbox::Now() + 3605;
  auto member = [](const char* name, std::uint32_t defeats) {
    auto summary = New<CommonRaidGroupMember>();
    summary->UserId = name;
    summary->PlayerName = name;
    summary->RiderCategoryId = "suzu";
    summary->TavrinId = "★4_hayate";
    summary->MasterEmblemId = "";
    summary->DefeatNum = defeats;
    return summary;
  };
  group->MembersArray = {member("ルカ", 2), member("<b>ムギ</b>", 5), member("ナツメ", 0)};
  TowerCommon::state->RaidGroups.Add(group);
  TowerCommon::state->CurrentRaidBoss = New<CommonRaidBossInfo>(
      CommonRaidBossInfo{.MasterRaidBossId = "ember_guardian", .RaidBossLevel = 12, .MaxHp = 20000, .CurrentHp = 9000});
  bool isFirst = true;
  for (const char* button : {"_buttonClose", "raidBattleButton"}) {
    auto& modal = Open<EncounteredGroupModal>("TowerRefreshMatchingModal", group);
    Ref<bool> goesToRaid = modal.result;
    if (std::exchange(isFirst, false)) Look("tower_group_met");
    Touch(button);
    WaitUntil([window = Ptr(&modal)] { return !window; });
    EXPECT_EQ(*goesToRaid, button == std::string("raidBattleButton"));
  }
}

TEST_F(TowerResultsRoad, TheTickerTellsOneLineAfterAnother) {
  auto& logs = TowerCommon::state->UserLogList;
  auto& ticker = AddPart<TowerLogTicker>("TowerLogTicker");
  app->stage.Step(10);  // without a line the ticker stays as it is
  const String own = VeldenManager::state->userId;
  logs.Add(New<CommonTowerUserLog>("player_5", "ルカ", "aoi", "★3_homura", "", "ルカさんが30階に到達しました！"));
  logs.Add(New<CommonTowerUserLog>(own, "カザミ", "なし", "", "", "カザミさんが31階に到達しました！"));
  auto shows = [this](const char* line) {
    WaitUntil([&] { return TextOf("_logText").Contains(line); });
    WaitUntil([this] { return IsTouchable("TowerLogTicker"); });
  };
  shows("30階");
  Look("tower_log_ticker");
  Touch("TowerLogTicker/_likeButton/_likeToggleButton");
  WaitUntil([&] { return app->server.game.player.givenLikes.Count() == 1; });
  Touch("TowerLogTicker");  // on to the next
  shows("31階");
  EXPECT_FALSE(IsShown("_likeButton")) << "nobody likes himself";
  shows("30階");
  EXPECT_FALSE(IsTouchable("_likeButton/_likeToggleButton")) << "once a day";
  logs.Add(New<CommonTowerUserLog>("player_7", "ナツメ", "aoi", "★3_homura", "", "ナツメさんが32階に到達しました！"));
  logs.Add(New<CommonTowerUserLog>("", "", "", "", "", "守護竜がめざめました！"));
  shows("32階");
  EXPECT_TRUE(IsTouchable("_likeButton/_likeToggleButton"));
  shows("めざめ");
  EXPECT_FALSE(IsTouchable("_likeButton/_likeToggleButton")) << "it is nobody's";
  ticker.AllowLike(false);
}

TEST_F(TowerResultsRoad, AStepsStaminaFliesUpAndGoes) {
  Ptr<StaminaPop> pop = &AddPart<StaminaPop>("StaminaPop");
  pop->SetStamina(10);
  EXPECT_EQ(TextOf("_useStamina"), "-10");
  WaitUntil([&] { return !pop; });
}

TEST_F(TowerResultsRoad, ARowHasRoomForFiveRewards) {
  TowerRewards seven = TowerRewards::Empty();
  for (auto id : {"bless_torch", "bless_star", "bless_leaf", "bless_claw", "bless_bolt", "bless_bond", "bless_paw"})
    seven.Add(Reward(TOWER_BLESS, id, 1));
  auto& row = AddPart<FloorRewards>("FloorRewards");
  row.Set(seven);
  Look("tower_reward_row");
  EXPECT_TRUE(IsShown("_floorReward4"));
  row.Set({seven[0]});
  EXPECT_FALSE(IsShown("_floorReward1"));
  AddPart<WalkResults>("WalkResults").Set(seven);
}

}  // namespace
}  // namespace velden
