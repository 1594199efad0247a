#include "sandbox/rules/unclaimed.h"

#include "api/box/presents.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/rule.h"
#include "sandbox/rules/orders.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

class UnclaimedRules : public SandboxTest {
 protected:
  using enum EnumItemType;

  // How many of an item came for rewards that weren't received in time.
  std::uint32_t Sent(EnumItemType type, const char* id) {
    std::uint32_t amount = 0;
    for (auto& present : player.presents)
      if (present->Message == sandbox::UnclaimedMessage && present->ItemId == id &&
          present->ItemType == sandbox::Number(type))
        amount += present->Amount;
    return amount;
  }
  void PassToTurnOf(sandbox::Period period) {
    LetPass(static_cast<std::int64_t>(sandbox::Current(period).end + 60 - sandbox::Now()));
    Reload();
  }
};

TEST_F(UnclaimedRules, WhatWasEarnedWaitsInThePresentBoxOnceItsTimeIsOver) {
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) {
    who.presents.Clear();
    who.counters.Clear();
    who.exp = 0;
    sandbox::NoteLogin(who);  // a daily mission's
    const sandbox::Order& order = *who.orders[0];
    sandbox::AdvanceOrder(who, *QuestFamily::Of(order.category).GetQuest(order.questId), order.goal);
    who.Give({{EVENT_POINT, "dragon_scale", 3000}});  // of the monthly disaster, with its egg
  });
  PassToTurnOf(sandbox::Period::DAY);
  EXPECT_EQ(Sent(STAMINA, "stamina_bread"), 1u) << "the mission's";
  EXPECT_EQ(Sent(CURRENCY, "クレル"), 500u) << "the order's";
  EXPECT_EQ(Sent(TAVRIN_EGG, "★5_yoru"), 0u) << "it is still to be received";
  PassToTurnOf(sandbox::Period::DAY);
  EXPECT_EQ(Sent(STAMINA, "stamina_bread"), 1u) << "nothing comes twice";
  EXPECT_EQ(Sent(CURRENCY, "クレル"), 500u);

  PassToTurnOf(sandbox::Period::MONTH);
  EXPECT_EQ(Sent(TAVRIN_EGG, "★5_yoru"), 1u);
  EXPECT_EQ(Sent(SUBJUGATION_REQUEST, "subjugation_dragon"), 0u) << "those end with the disaster";
}

TEST_F(UnclaimedRules, WhatEndsWithinAMonthPaysAtItsEnd) {
  using namespace sandbox;
  LogIn(SeasonedPlayer());
  auto weekly = std::ranges::find_if(
      Disasters(), [](auto& each) { return each.id != "dragon_awake" && DatesOf(each).open.Contains(Now()); });
  server.game.Change([&](SandboxPlayer& who) {
    who.presents.Clear();
    who.counters.Clear();
    who.Give({{EVENT_POINT, weekly->certificateId, 250}});
    NoteDeed(who, Deed::BATTLE_ARENA_PLAY, 10);
  });
  for (auto [days, orbs] :
       {std::pair(5, 0u), {1, 50u}, {1, 50u + 30}, {6, 50u + 30}, {1, 50u + 30 + 10 + 20}, {7, 110u}}) {
    LetPass(days * Day);
    Reload();
    EXPECT_EQ(Sent(ORB, "1"), orbs) << "the tournament's, the week's, then the disaster's";
  }
}

TEST_F(UnclaimedRules, AMissionBehindAnUnclaimedOneWasEarnedAsWell) {
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) {
    who.presents.Clear();
    who.counters.Clear();
    sandbox::NoteDeed(who, sandbox::Deed::QUEST_CLEAR, 150);
  });
  PassToTurnOf(sandbox::Period::MONTH);
  EXPECT_EQ(Sent(GACHA_TICKET, "gacha_ticket"), 2u + 5u) << "for 50 quests and for 150, behind that for 5";
}

}  // namespace
}  // namespace velden
