#include "api/box/items.h"
#include "api/box/present_box_request.h"
#include "sandbox/player/limits.h"
#include "sandbox/rules/unclaimed.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/home/present_box_info.h"
#include "state/missions_state.h"

namespace velden {
namespace {

using PresentRules = SandboxTest;

TEST_F(PresentRules, APresentIsReceivedOnceAndOnlyInTime) {
  LogIn(SeasonedPlayer());
  const PresentBoxListInfo& box = *state.missions->presentBoxListInfo;
  auto open = [](List<String> ids) { return PresentBoxRequest::Open(ids); };
  String first = player.presents[0]->BoxPresentId, second = player.presents[1]->BoxPresentId;

  EXPECT_EQ(RefusalOf(open({first, first})), 400);
  EXPECT_EQ(RefusalOf(open({first})), 0);
  EXPECT_EQ(RefusalOf(open({first})), 400);

  LetPass(31 * sandbox::Day);
  EXPECT_EQ(RefusalOf(open({second})), 400);
  auto rest = PresentBoxRequest::OpenAll();
  ASSERT_TRUE(Send({rest}));
  auto& received = rest.Answer()->ResultItemsArray;
  EXPECT_TRUE(received.All([](auto& item) { return item->Message == sandbox::UnclaimedMessage; })) << "new ones";
  EXPECT_EQ(box.ReceivablesArray.Count(), 0);
  EXPECT_EQ(box.HistoriesArray.Count(), 1 + received.Count());
  LetPass(sandbox::Day);
  Reload();
  EXPECT_EQ(player.presents.Count(), 0) << "those that have expired pile up";
}

TEST_F(PresentRules, WhatHasNoRoomKeepsNothingElseOutOfReach) {
  using enum EnumItemType;
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) {
    constexpr auto Scarf = "red_scarf";
    who.presents.Clear();
    who.SendPresent({sandbox::Kurel(100), sandbox::Kurel(50)}, "");
    who.Give({{ACCESSORY, Scarf, sandbox::RoomFor(who, ACCESSORY, Scarf)}});
    who.SendPresent(sandbox::Items(100, {ACCESSORY, Scarf}), "");
  });
  const auto& listed = state.missions->presentBoxListInfo->ReceivablesArray;
  ASSERT_TRUE(Send({PresentBoxRequest::Presents()}));
  ASSERT_EQ(listed.Count(), 100);
  EXPECT_EQ(listed[0]->Amount, 100u);
  EXPECT_EQ(RefusalOf(PresentBoxRequest::Open({listed[0]->BoxPresentId})), 0);

  auto all = PresentBoxRequest::OpenAll();
  ASSERT_TRUE(Send({all}));
  EXPECT_TRUE(all.Answer()->LeftSomeBehind);
  ASSERT_EQ(all.Answer()->ResultItemsArray.Count(), 1);
  EXPECT_EQ(all.Answer()->ResultItemsArray[0]->ItemInfo->Amount, 50u);
  EXPECT_EQ(player.presents.Count(), 100);
}

TEST_F(PresentRules, WhatExpiresFirstIsListedAndReceivedFirstAsFarAsItFits) {
  using enum EnumItemType;
  constexpr auto Scarf = "red_scarf", Ring = "ember_ring";
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) {
    who.presents.Clear();
    who.SendPresent({{ACCESSORY, Ring}, {ACCESSORY, Scarf, 5}}, "");
    for (auto& present : who.presents) present->ExpireAt -= sandbox::Day;
    who.SendPresent(sandbox::Items(100, {ACCESSORY, Scarf}), "");
    who.Give({{ACCESSORY, Scarf, sandbox::RoomFor(who, ACCESSORY, Scarf) - 3}});
  });
  const auto& listed = state.missions->presentBoxListInfo->ReceivablesArray;
  ASSERT_TRUE(Send({PresentBoxRequest::Presents()}));
  EXPECT_EQ(listed[0]->ItemId, Ring);
  auto all = PresentBoxRequest::OpenAll();
  ASSERT_TRUE(Send({all}));
  EXPECT_TRUE(all.Answer()->LeftSomeBehind);
  ASSERT_EQ(all.Answer()->ResultItemsArray.Count(), 2);
  EXPECT_EQ(all.Answer()->ResultItemsArray[0]->ItemInfo->ItemId, Ring);
  EXPECT_EQ(all.Answer()->ResultItemsArray[1]->ItemInfo->Amount, 2u);
  EXPECT_EQ(state.missions->presentBoxListInfo->HistoriesArray[0]->Amount, 2u);
  EXPECT_EQ(listed[0]->Amount, 3u) << "the rest waits on";
  EXPECT_EQ(player.presents.Count(), 101);
}

}  // namespace
}  // namespace velden
