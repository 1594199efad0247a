#include "state/velden_manager.h"

#include <gmock/gmock.h>

#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "engine/platform/platform.h"
#include "master/accessories/accessory_growth.h"
#include "master/cities/cities.h"
#include "master/enums/items.h"
#include "master/quests/story_quests.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/system/content_release.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/testing/fill_table.h"
#include "state/adjust_sdk_manager.h"
#include "state/content_release.h"
#include "state/holdings.h"
#include "state/home/city_bless_info.h"
#include "state/home_stage.h"
#include "state/items_state.h"
#include "state/level_caps.h"
#include "state/modes/raid_parties.h"
#include "state/quests_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"
#include "state/user_local_data.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {
namespace {

using testing::ElementsAre;

class VeldenManagerTest : public testing::Test, protected Game {
 protected:
  void SetUp() override {
    Log::OnMessage().Add([this](LogKind, const String& text) { log.push_back(text.str()); });
  }
  std::vector<std::string> log;
};

TEST_F(VeldenManagerTest, ClearEmptiesWhatTheNextLoginBringsAndKeepsTheRest) {
  auto riders = state.roster->riderList;
  riders.Add(New<RiderInfo>());
  state.roster->tavrinsByPerson["rider_aoi"] = {New<TavrinInfo>()};
  state.roster->partyList.Add(New<CommonPartyInfo>());
  state.roster->raidPartyList.Add(New<CommonPartyInfo>());
  state.roster->cityBlessList.Add(New<CityBlessInfo>());
  state.contentRelease["加護"] = 1;
  state.quests->orderDifficultyToday = EnumQuestOrderDifficulty{2};
  state.level = 7;
  state.roster->selectedPartyNo = 3;
  auto lastRise = state.roster->lastProficiencyCapRise.get();
  lastRise->LimitLevel = 20;

  VeldenManager::Clear();
  EXPECT_EQ(riders.Count() + state.roster->tavrinsByPerson.Count() + state.roster->partyList.Count(), 0);
  EXPECT_EQ(state.roster->riderList, riders);
  EXPECT_EQ(state.quests->orderDifficultyToday, EnumQuestOrderDifficulty{});
  EXPECT_EQ(lastRise->LimitLevel, 0);
  EXPECT_EQ(state.roster->selectedPartyNo, 1) << "there is no saved choice";
  EXPECT_EQ(state.roster->raidPartyList.Count() + state.roster->cityBlessList.Count() + state.contentRelease.Count(),
            3);
  EXPECT_EQ(state.level, 7);

  state.roster->selectedPartyNo = 4;
  UserLocalData::SaveSelectedParty();
  state.roster->selectedPartyNo = 2;
  VeldenManager::Clear();
  EXPECT_EQ(state.roster->selectedPartyNo, 4);
}

TEST_F(VeldenManagerTest, KnowsThePlayersNameAndParties) {
  EXPECT_EQ(VeldenManager::playerName(), "リーダー");
  EXPECT_THAT(log, ElementsAre("[playerName] has not been set"));

  for (const char* name : {"一", "二"})
    VeldenManager::GetPartyList(EnumPartyType::QUEST).Add(New<CommonPartyInfo>(1u, 1u, name));
  VeldenManager::GetPartyList(EnumPartyType::TOWER).Add(New<CommonPartyInfo>(1u, 3u, "塔"));
  EXPECT_EQ(VeldenManager::GetPartyList(EnumPartyType::ARENA), state.roster->partyList);
  state.roster->selectedPartyNo = 2;
  EXPECT_EQ(VeldenManager::SelectedParty()->Name, "二");
  EXPECT_EQ(RaidParties::GetRaidParty()->Name, "塔");
  state.roster->selectedPartyNo = 0;
  EXPECT_THROW(VeldenManager::SelectedParty(), OutOfRange);
}

TEST_F(VeldenManagerTest, CountsOrbsAndReportsThePaidOnesThatWereSpent) {
  EXPECT_EQ(Holdings::AllOrbs() + Holdings::FreeOrbs(), 0);
  auto own = [&](std::uint32_t android, std::uint32_t ios, std::uint32_t paid) {
    state.items->amountsByType[EnumItemType::ORB] = {{"1--1", android}, {"2--1", ios}, {"1--2", paid}};
  };
  own(5, 3, 10);
  EXPECT_EQ(Holdings::FreeOrbs(), 8);
  EXPECT_EQ(Holdings::PaidOrbs(), 10);
  EXPECT_EQ(Holdings::AllOrbs(), 18);
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::CURRENCY, "クレル"), 0);

  world.Create<AdjustSDKManager>("AdjustSDKManager")->_consumePaidOrbToken = "orbs";
  own(5, 3, 7);
  Holdings::ReportSpentOrbs(/*freeBefore=*/8, /*paidBefore=*/10);
  own(5, 1, 12);
  Holdings::ReportSpentOrbs(/*freeBefore=*/8, /*paidBefore=*/10);
  EXPECT_THAT(log, ElementsAre("有償オーブを3個消費した", "無償オーブを2個消費した"));
  auto& events = Platform::Current().attribution.events;
  ASSERT_EQ(events.size(), 1);
  EXPECT_EQ(events[0].token, "orbs");
  EXPECT_EQ(events[0].parameters[0].second, "3");
}

TEST_F(VeldenManagerTest, AContentIsOpenOnceItsReleaseWasAnnounced) {
  state.contentRelease = {{"レビュー", 0}, {"加護", 0}, {"闘技場", 2}};
  EXPECT_EQ(ContentRelease::FirstAtStage(0), "加護");
  EXPECT_EQ(ContentRelease::FirstAtStage(1, "加護"), "");
  EXPECT_FALSE(ContentRelease::IsOpen("加護"));
  EXPECT_TRUE(ContentRelease::IsOpen("闘技場"));
  EXPECT_FALSE(ContentRelease::IsOpen("vude"));

  state.roster->cityBlessList.Add(New<CityBlessInfo>(CityBlessInfo{.MasterCityId = "city_kazeno", .IsActive = true}));
  EXPECT_FALSE(ContentRelease::IsBlessingOpen("city_kazeno"));
  int notices = 0;
  Listening footer{state.onNotices, [&] { ++notices; }};
  ContentRelease::SetStage("加護", 1);
  EXPECT_EQ(notices, 1);
  EXPECT_EQ(ContentRelease::FirstAtStage(1, "加護"), "加護");
  EXPECT_TRUE(ContentRelease::IsBlessingOpen("city_kazeno"));
  EXPECT_FALSE(ContentRelease::IsBlessingOpen("city_minamo"));
}

TEST_F(VeldenManagerTest, TellsWhichQuestOpensAContent) {
  FillTable<MasterContentRelease>("Id | ConditionQuest\nvude | story_1_3\n加護 | story_1_1\n闘技場 | story_9");
  FillTable<MasterQuestStoryChapter>("Id | DisplayName\nstory_1 | 風の谷の朝");
  FillTable<MasterQuestStoryQuest>(
      "Id | MasterQuestStoryChapterId | DisplayName | QuestDifficulty\n"
      "story_1_1 | story_1 | はじまり | 0\nstory_1_3 | story_1 | 谷の主 | 3");
  EXPECT_EQ(ContentRelease::ConditionText("vude"), "story_1「谷の主」Maniacを\nクリアすると解放");
  EXPECT_EQ(ContentRelease::ConditionText("加護"), "story_1「はじまり」を\nクリアすると解放");
  EXPECT_EQ(ContentRelease::ConditionText("闘技場"), "");
}

TEST_F(VeldenManagerTest, FindsTheHighestLevels) {
  EXPECT_EQ(LevelCaps::MaxLevelOfOwnedRiders() + LevelCaps::MaxTrustOfOwnedRiders(), 0);
  FillTable<MasterRider>("Id | MasterRiderLevelExpId\naoi | a\nren | b\nsuzu | gone");
  FillTable<MasterRiderLevelExp>("Id | Level\na | 1\na | 60\nb | 80\nc | 99");
  FillTable<MasterRiderCategory>(
      "Id | TrustReferenceCategory | TrustId | TrustLimitReleaseDate\naoi | なし | t | 100\naoi_summer | aoi | x | 0");
  FillTable<MasterRiderTrust>("Id | TrustLevel\nt | 10\nt | 30");
  FillTable<MasterConfig>(
      {New<MasterConfigRecord>(static_cast<std::uint32_t>(EnumConfig::TRUST_LEVEL_1ST_LIMIT), 20u)});
  FillTable<MasterAccessoryExpTable>("Id | Lv\na | 5\nb | 12\nb | 11");
  for (const char* id : {"aoi", "suzu"})
    state.roster->riderList.Add(New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = "aoi", .Rider = id}));
  state.roster->riderList.Add(New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = "aoi_summer", .Rider = "ren"}));
  EXPECT_EQ(LevelCaps::MaxLevelOfOwnedRiders(), 80);
  SetServerTime(99);
  EXPECT_EQ(LevelCaps::MaxTrustOfOwnedRiders(), 20);
  SetServerTime(100);
  EXPECT_EQ(LevelCaps::MaxTrustOfOwnedRiders(), 30);
  EXPECT_EQ(LevelCaps::MaxAccessoryLevel(), 12);

  FillTable<MasterTavrinLevelExp>("Id | Level\na | 50\nb | 70");
  FillTable<MasterTavrinProficiency>("Id | Level\na | 9\nb | 3");
  FillTable<MasterCityBless>("Id | Rank\nkazeno | 1\nkazeno | 4");
  EXPECT_EQ(LevelCaps::MaxTavrinLevel(), 70);
  EXPECT_EQ(LevelCaps::MaxTavrinProficiency(), 9);
  EXPECT_EQ(LevelCaps::MaxCityBlessRank(), 4);
}

TEST_F(VeldenManagerTest, AsksForAReviewAfterALuckyDrawAndOnceAWeek) {
  constexpr std::uint64_t Day = 24 * 60 * 60;
  auto draw = [] {
    bool isArmed = ContentRelease::MayAskForReview();
    auto review = LoadLocal<LocalGachaReviewData>();
    review->hasDrawnFiveStars = true;
    SaveLocal(review);
    return isArmed;
  };
  EXPECT_FALSE(draw()) << "reviews are not released";
  state.contentRelease["レビュー"] = 0;
  EXPECT_FALSE(draw()) << "the last lucky draw still waits";
  SetServerTime(100 * Day);
  EXPECT_FALSE(HomeStage::TakeReviewOccasion()) << "not at home";
  world.LoadScene("Home");
  world.Frame(0);
  EXPECT_TRUE(HomeStage::TakeReviewOccasion());
  for (auto [day, isAsked] : {std::pair(103, false), {106, false}, {107, true}}) {
    SetServerTime(day * Day);
    EXPECT_FALSE(HomeStage::TakeReviewOccasion());
    EXPECT_TRUE(draw());
    EXPECT_EQ(HomeStage::TakeReviewOccasion(), isAsked) << day;
  }
}

}  // namespace
}  // namespace velden
