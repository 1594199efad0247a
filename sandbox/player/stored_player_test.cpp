#include "sandbox/player/stored_player.h"

#include <gtest/gtest.h>

#include "api/box/presents.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden::sandbox {
namespace {

struct PlayerOfTheFuture : SandboxTest {
  ServerSide side;
};

TEST_F(PlayerOfTheFuture, HasDoneNothingThereButHisTermsStay) {
  std::uint64_t ahead = Now() + 100 * Day;
  Player me = NewPlayer();
  me.ordersAt = ahead;
  me.SendPresent({Orbs(1)}, "");
  me.presents[0]->ExpireAt = ahead;
  me.raid = New<RaidRun>(New<OutputRaidBattleStart>());
  Append(me.raid->start->ActiveBlessListArray, {.ExpiredAt = ahead});
  MoveFutureDeedsToYesterday(me);
  EXPECT_LT(me.ordersAt, Now());
  EXPECT_EQ(me.presents[0]->ExpireAt, ahead);
  EXPECT_EQ(me.raid->start->ActiveBlessListArray[0]->ExpiredAt, ahead);
}

}  // namespace
}  // namespace velden::sandbox
