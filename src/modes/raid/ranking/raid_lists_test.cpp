#include "modes/raid/ranking/raid_lists.h"

#include "api/testing/tower_game.h"
#include "api/tower/raid_groups.h"
#include "engine/ui/player_text.h"
#include "master/raid/guardian_dragons.h"
#include "state/modes/tower_rankings.h"

namespace velden {
namespace {

class RaidListsTest : public testing::Test, protected TowerGame {};

TEST_F(RaidListsTest, EqualMembersKeepTheirOrder) {
  auto member = [](const char* id, std::uint32_t damage, std::uint32_t defeats) {
    return New<CommonRaidGroupMember>(CommonRaidGroupMember{.UserId = id, .Damage = damage, .DefeatNum = defeats});
  };
  TowerRankings::Members members{member("a", 5, 0), member("b", 0, 3), member("c", 5, 3), member("d", 9, 0)};
  auto order = [&](std::uint32_t sortType) {
    std::string ids;
    for (auto& each : TowerRankings::SortedMembers(members, sortType)) ids += each->UserId.str();
    return ids;
  };
  EXPECT_EQ(order(0), "bcad");
  EXPECT_EQ(order(1), "dacb");
  EXPECT_EQ(order(4), "abcd");
  EXPECT_EQ(members[0]->UserId, "a") << "the answer's own list stays";
  EXPECT_EQ(TowerRankings::SortedMembers(nullptr, 1).Count(), 0);
}

TEST_F(RaidListsTest, AnAttackTellsItsAgeAndWhomItHit) {
  FillTable<MasterRaidGuardianDragon>("Id | DisplayName | Level\nember | 熾火の星守 | 1");
  SetServerTime(100'000);
  auto line = [](std::uint64_t at) {
    auto attack =
        New<CommonRaidAttack>(CommonRaidAttack{.PlayerName = "<b>ムギ", .CreatedAt = at, .Damage = 4'294'967'295});
    return RaidAttackText::Of({"ember", 7, attack});
  };
  for (auto [age, text] : {std::pair(0, "たった今、"),
                           {59, "たった今、"},
                           {3599, "59分前に"},
                           {3600, "1時間前に"},
                           {3725, "1時間前に"},
                           {90'000, "1日前に"}})
    EXPECT_EQ(line(100'000 - age), Format("{0}<b>{1}</b>が\nLv.7 熾火の星守に"
                                          "<color=stressed><b>4,294,967,295</b></color>のダメージ",
                                          text, PlainText("<b>ムギ")))
        << age;
  EXPECT_FALSE(line(100'001).Contains("前に")) << "this device's clock is behind";
}

}  // namespace
}  // namespace velden
