#include "sandbox/player/stored_player.h"

#include <gtest/gtest.h>

#include <set>

#include "api/box/presents.h"
#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_rewards.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/profile.h"
#include "engine/values/md5.h"
#include "master/system/user.h"
#include "net/codec/codec.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden::sandbox {
namespace {

std::string FieldsOf(const Codec& codec, std::set<const Codec*>& seen) {
  if (codec.element) return FieldsOf(*codec.element, seen);
  std::string fields;
  if (codec.kind != WireKind::RECORD || !seen.insert(&codec).second) return fields;
  for (auto& field : codec.Fields())
    fields += std::string(codec.name) + "." + std::string(field.name) + "\n" + FieldsOf(*field.codec, seen);
  return fields;
}

TEST(StoredPlayer, WhoeverChangesHisRecordThinksOfOlderPrograms) {
  std::set<const Codec*> seen;
  EXPECT_EQ(DigestText(FieldsOf(PlayerCodec(), seen)), "F06C82C92E036EF37D5AD1A2F6B65934")
      << "The player's file has other fields now. If an older program that drops them would cost him something, raise "
         "PlayerForm. If one says when something was done, it is one of the TimestampFields in stored_player.cpp. Then "
         "write the new digest here.";
}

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

struct StoredPlayerOfForm1 : SandboxTest {
  ServerSide side;
  Player me = NewPlayer();

  void ReadAgain() {
    std::string text = ToJson(me), form = "\"form\":2";
    text.replace(text.find(form), form.size(), "\"form\":1");
    me = PlayerFromJson(text);
  }
  std::uint32_t LevelAt(std::uint32_t exp) {
    me.exp = exp;
    ReadAgain();
    return me.Level();
  }
  double ShareOfTheWay() const {  // to the next level
    std::uint32_t begun = 0;
    for (std::uint32_t level = 1; level < me.Level(); ++level) begun += MasterUserLevelExp::Instance().Get(level)->Exp;
    return double(me.exp - begun) / MasterUserLevelExp::Instance().Get(me.Level())->Exp;
  }
};

TEST_F(StoredPlayerOfForm1, KeepsHisLevelThoughLevelsAskForMoreNow) {
  for (auto [exp, level, share] : {std::tuple(65u, 2u, 0.5),
                                   {90u, 3u, 0.0},
                                   {12'940u + 570, 30u, 0.5},
                                   {20'829u, 35u, 0.999},
                                   {20'830u + 390, 36u, 0.25},
                                   {50'270u, 50u, 0.0}}) {
    EXPECT_EQ(LevelAt(exp), level) << exp;
    EXPECT_NEAR(ShareOfTheWay(), share, 0.002) << exp;
  }
  EXPECT_EQ(LevelAt(348'820), 100u);
  me = PlayerFromJson(ToJson(me));
  EXPECT_EQ(me.Level(), 100u) << "once";
}

TEST_F(StoredPlayerOfForm1, ReadsTheSameOfHisExpInAWaitingResult) {
  me.exp = 12'980;
  me.run = New<BattleRun>();
  me.run->result = New<OutputQuestBattleEnd>();
  me.run->result->AddUserParam = New<CommonQuestPlayerBefore>(CommonQuestPlayerBefore{.BeforeExp = me.exp});
  me.run->result->UserParam = New<CommonUserLevelAndStamina>(CommonUserLevelAndStamina{.LevelExp = me.exp});
  ReadAgain();
  EXPECT_NE(me.exp, 12'980u);
  EXPECT_EQ(me.run->result->AddUserParam->BeforeExp, me.exp);
  EXPECT_EQ(me.run->result->UserParam->LevelExp, me.exp);
}

TEST_F(StoredPlayerOfForm1, HasHadHisFreeRedraw) {
  me.tutorialStep = Number(EnumTutorialStep::TUTORIAL_COMPLETE);
  auto isOffered = [this] {
    auto banners = RunRule<OutputGachaList>(me, InputGachaList{})->ResultArray;
    return FindById(banners, &CommonGachaInfo::MasterGachaId, "gacha_choice") != nullptr;
  };
  EXPECT_TRUE(isOffered());
  me.AddCount("gacha/gacha_choice_10");
  ReadAgain();
  EXPECT_FALSE(isOffered());
}

}  // namespace
}  // namespace velden::sandbox
