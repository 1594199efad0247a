#include <gmock/gmock.h>

#include "api/mission/missions.h"
#include "home/missions/mission_common.h"
#include "home/missions/seen_mission_ids.h"
#include "master/enums/items.h"
#include "master/missions/mission_kinds.h"
#include "state/home/mission_info.h"
#include "state/items_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

Ref<CommonGameMissionRecord> Underway() { return New<CommonGameMissionRecord>("underway"); }
Ref<CommonGameMissionRecord> Cleared(const char* id = "cleared") {
  return New<CommonGameMissionRecord>(CommonGameMissionRecord{.Id = id, .IsClear = true});
}
Ref<CommonGameMissionRecord> Received() {
  return New<CommonGameMissionRecord>(CommonGameMissionRecord{.Id = "received", .IsClear = true, .IsReceived = true});
}
Ref<CommonGameMissionTerm> TermUntil(std::uint64_t end, const char* id, Array<Ref<CommonGameMissionRecord>> missions) {
  return New<CommonGameMissionTerm>(CommonGameMissionTerm{.Id = id, .End = end, .GameMissionListArray = missions});
}
Ref<CommonGameMissionReward> RewardOf(EnumItemType type, const char* id, std::uint32_t addAmount) {
  return New<CommonGameMissionReward>(static_cast<std::uint32_t>(type), id, 9u, addAmount);
}

TEST(MissionModelTest, OnlyClearedMissionsWhoseRewardWaitsCanBeReceived) {
  GameMissionInfo daily{{Cleared("b"), Underway(), Received(), Cleared("a")}};
  EXPECT_EQ(daily.ReceivableCount(), 2);

  List<Ref<MissionEntry>> rows{New<MissionEntry>()};
  for (auto& mission : daily.MissionInfoList) rows.Add(New<MissionEntry>(mission));
  auto ids = GameMissionCommon::ReceivableIds(rows);
  ASSERT_EQ(ids.Count(), 2);
  EXPECT_EQ(ids[0] + ids[1], "ba");
}

TEST(MissionModelTest, ATermCountsUntilItsLastSecondAndKeepsItsIndexAfterwards) {
  Game game;
  LimitedMissionInfo terms{
      {TermUntil(9000, "spring", {Cleared(), Underway()}), TermUntil(5000, "short", {Cleared(), Cleared()}),
       TermUntil(UINT64_MAX, "endless", {Cleared(), Received(), Cleared(), Cleared(), Cleared()})}};
  game.SetServerTime(5000);
  EXPECT_EQ(terms.OpenTermId(1), "short");
  EXPECT_EQ(terms.ReceivableCount(), 7);
  EXPECT_EQ(terms.ReceivableAt(1), 2);
  EXPECT_EQ(terms.CountReceivableBetween(1, INT32_MAX), 6);
  EXPECT_EQ(terms.CountReceivableBetween(0, -1), 0);
  EXPECT_EQ(terms.CountReceivableBetween(-1, 2), 0);
  EXPECT_EQ(terms.MissionCount(), 9);

  game.SetServerTime(5001);
  for (int idx : {-1, 1, 3}) {
    EXPECT_EQ(terms.OpenTermId(idx), "") << idx;
    EXPECT_EQ(terms.MissionCountAt(idx), 0) << idx;
    EXPECT_EQ(terms.ReceivableAt(idx), 0) << idx;
  }
  EXPECT_EQ(terms.MissionCountAt(2), 5);
  EXPECT_EQ(terms.OpenTermCount(), 2);
  EXPECT_EQ(terms.ReceivableCount(), 5);
  EXPECT_EQ(terms.MissionCount(), 0);
}

TEST(MissionModelTest, RewardsRaiseHeldAmounts) {
  using enum EnumItemType;
  struct Case {
    EnumItemType type;
    const char *id, *heldAs;
  };
  for (auto [type, id, heldAs] : {Case{ORB, "2", "1--2"},
                                  {ZUVE_POINT, "通常", "通常"},
                                  {CURRENCY, "kurel", "kurel"},
                                  {RIDER_PHANTOM_COMMON_GEM, "gem", "gem"},
                                  {RIDER, "aoi", nullptr},
                                  {EMBLEM, "star", nullptr},
                                  {MAX, "unknown", nullptr}}) {
    SCOPED_TRACE(id);
    Game game;
    int changes = 0;
    game.state.onBelongings.Add([&] { ++changes; });
    GameMissionCommon::AddToHeld({RewardOf(type, id, 0)});
    EXPECT_EQ(game.state.items->amountsByType.Count(), 0);

    GameMissionCommon::AddToHeld({RewardOf(type, id, 5), RewardOf(type, id, 2)});
    EXPECT_EQ(changes, 2);
    if (heldAs)
      EXPECT_EQ(game.state.items->amountsByType.At(type).At(heldAs), 7);
    else
      EXPECT_EQ(game.state.items->amountsByType.Count(), 0);
  }
}

TEST(MissionModelTest, ASeenMissionStaysSeenOnceThatIsSaved) {
  using enum EnumGameMissionType;
  Game game;
  auto file = [] { return LocalSaveManager::Load("game_mission_new_notify.dat", LocalSaveManager::SavePath()); };
  LocalSaveManager::Save("game_mission_new_notify.dat", "damaged", LocalSaveManager::SavePath());
  SeenMissionIds marks;
  EXPECT_TRUE(marks.IsSeen(DAILY, "m"));
  EXPECT_FALSE(marks.MarkAsSeen(WEEKLY, "m"));
  EXPECT_TRUE(marks.MarkAsSeen(REGULAR, "m"));
  EXPECT_FALSE(marks.MarkAsSeen(REGULAR, "m"));
  EXPECT_FALSE(marks.IsSeen(LIMITED, "m"));
  EXPECT_FALSE(SeenMissionIds().IsSeen(REGULAR, "m"));

  marks.Save();
  EXPECT_EQ(file(), std::string("\x92\x81\x03\x91\xA1m\x00", 7));
  EXPECT_TRUE(SeenMissionIds().IsSeen(REGULAR, "m"));
  marks.Forget(REGULAR);
  EXPECT_FALSE(SeenMissionIds().IsSeen(REGULAR, "m"));
}

}  // namespace
}  // namespace velden
