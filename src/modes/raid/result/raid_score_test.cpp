#include "modes/raid/result/raid_score.h"

#include "api/testing/tower_game.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class RaidScoreTest : public testing::Test, protected TowerGame {};

// The servers rank the defeats of each month.
TEST_F(RaidScoreTest, EachMonthTheBestClassIsReachedAnew) {
  enum Class { NONE = -1, GOLD, SILVER, WOOD };
  auto at = [](int month, int day) {
    return static_cast<std::uint64_t>(DateTime::At(2030, month, day, /*hour=*/12).unixSeconds);
  };
  tower.Floor = 151;
  struct Case {
    std::uint64_t now;
    Class reached;
    bool isBetter;
  };
  for (auto [now, reached, isBetter] : {Case{at(5, 3), SILVER, true},
                                        {at(5, 4), WOOD, false},
                                        {at(5, 30), GOLD, true},
                                        {at(5, 31), GOLD, false},
                                        {at(6, 1), NONE, false},
                                        {at(6, 1), WOOD, true},
                                        {at(6, 2), SILVER, true},
                                        {at(6, 3), WOOD, false}}) {
    SetServerTime(now);
    EXPECT_EQ((RaidScore{.classIndex = reached}.SaveRecords()), isBetter) << now << ", " << reached;
  }
  EXPECT_EQ(RaidLocalData::Load().BestClassByRanking.Count(), 1);
}

}  // namespace
}  // namespace velden
