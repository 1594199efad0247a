// Tavrins hatch, go to the stable and come back, and change their riders; also with servers that fail.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "api/shared/content_release.h"
#include "client/testing/belongings.h"
#include "client/testing/buildup_ways.h"
#include "frame/screens/open_list.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "sandbox/player/roster.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Aoi has Homura (at home and in parties), Shizuku and Hayate in her slots, and Iwao in her stable.
class StableRoad : public BuildupWays {
 protected:
  static constexpr auto Eggs = "_eggThumbnailDataListController", Stable = "_tavrinThumbnailListController";
  static constexpr auto Riders = "_riderThumbnailList", Tavrins = "_tavrinThumbnailList";

  void StartWith(const std::function<void(SandboxPlayer&)>& change = [](SandboxPlayer&) {}) {
    StartAs(SeasonedPlayer);
    app->server.game.Change(change);
    ArriveAtHome();
  }
  void TouchAndWait(const char* button) {  // and waits until the window has gone
    Touch(button);
    app->stage.Wait(0.4);
  }
  void Filter(std::initializer_list<const char*> switches) {
    Touch("_sortButton");
    for (const char* label : switches) Touch(Format("Window/{0}", label).str().c_str());
    TouchAndWait("OK");
    WaitFor("_sortButton");
  }
  void ChooseGift(const char* rider, const char* tavrin) {
    ChooseInGrid(Riders, rider);
    Touch("決定");
    ChooseInGrid(Tavrins, tavrin);
  }

  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  int CountIn(const char* grid) const { return GridNamed(grid).Count(); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t EggsOf(const char* id) { return PlayerOnServer().AmountOf(EnumItemType::TAVRIN_EGG, id); }
  int EggsFor(const char* rider) {  // of tavrins that the rider doesn't have
    int count = 0;
    for (auto& item : PlayerOnServer().items)
      count += item->type == EnumItemType::TAVRIN_EGG && SlotOf(rider, item->id.str().c_str()) < 0;
    return count;
  }
  std::uint32_t Tickets() { return PlayerOnServer().AmountOf(EnumItemType::CURRENCY, "tavrin_feather"); }
  int SlotOf(const char* rider, const char* id) {  // 0: the stable; -1: the rider has no such tavrin
    auto tavrin = sandbox::FindTavrin(PlayerOnServer(), rider, id);
    return tavrin ? static_cast<int>(tavrin->slot) : -1;
  }
};

TEST_F(StableRoad, AnEggHatchesIntoTheTouchedSlot) {
  StartWith();
  OpenLevelBuildupOf("アオイ");
  TouchSlot(7);
  WaitFor(Eggs);
  Look("eggs");
  EXPECT_EQ(CountIn(Eggs), EggsFor("aoi"));
  EXPECT_FALSE(IsTouchable("孵化する"));
  ChooseInGrid(Eggs, "ヨル");
  Look("eggs_chosen");
  Touch("孵化する");
  WaitFor("はい");
  Look("egg_confirmation");
  EXPECT_THAT(Texts(), Contains("アオイの\nタヴリンとして孵化させますか？"));
  EXPECT_THAT(Texts(), Contains("所持数：2"));
  TouchAndWait("いいえ");
  Touch("孵化する");
  EXPECT_EQ(CountCalls("api/box/egg/hatch"), 0);

  Touch("はい");
  Film("hatching", [this] { return app->stage.IsShown("Born/_nameText"); });
  app->stage.Wait(0.5);
  EXPECT_EQ(app->stage.TextOf("Born/_nameText"), "ヨル");
  WaitFor("_stableButton");
  EXPECT_EQ(SlotOf("aoi", "★5_yoru"), 7);
  EXPECT_EQ(EggsOf("★5_yoru"), 1u);
  TouchSlot(7);
  EXPECT_THAT(Texts(), Contains(HasSubstr("ヨル")));
  EXPECT_EQ(WrongBelongings(app->server.game), "");

  Touch("_welcomeButton");
  WaitFor(Eggs);
  EXPECT_EQ(CountIn(Eggs), EggsFor("aoi"));
  ChooseInGrid(Eggs, "ヒカリ");
  Filter({"★2"});
  EXPECT_TRUE(app->stage.IsShown("フィルターの条件に\n合うものがありません")) << "he has eggs";
  Look("eggs_none");
  EXPECT_FALSE(IsTouchable("孵化する"));
  Filter({"★5"});
  EXPECT_EQ(CountIn(Eggs), 1);
}

TEST_F(StableRoad, AWhistleCallsItsTavrinWithAShowOfItsOwn) {
  StartWith();
  OpenLevelBuildupOf("アオイ");
  TouchSlot(7);
  ChooseInGrid(Eggs, "コダマ");
  Look("whistle_chosen");
  Touch("呼ぶ");
  WaitFor("はい");
  Look("whistle_asked");
  Touch("はい");
  Film("whistle", [this] { return app->stage.IsShown("Born/_nameText"); });
  EXPECT_TRUE(app->stage.IsShown("タヴリン登場！"));
  WaitFor("_stableButton");
  EXPECT_EQ(SlotOf("aoi", "★3_kodama"), 7);
}

TEST_F(StableRoad, AFailedHatchLeavesTheWayBackOpenAndAFailedRefreshCostsOneEgg) {
  StartWith();
  OpenLevelBuildupOf("アオイ");
  auto hatch = [this] {
    Touch("_welcomeButton");
    ChooseInGrid(Eggs, "ヨル");
    Touch("孵化する");
    Touch("はい");
    TouchAndWait("OK");
  };
  BreakCall("box/egg/hatch");
  hatch();
  WaitFor("孵化する");
  EXPECT_EQ(EggsOf("★5_yoru"), 2u);
  app->stage.Wait(0.5);
  app->stage.PressBack();
  WaitFor("_stableButton");
  MendCall("box/egg/hatch");

  BreakCall("user/resource");
  hatch();
  WaitUntil([this] { return app->stage.IsShown("Nest"); });
  Touch("_staging");
  WaitUntil([this] { return IsTouchable("_stableButton"); }, 0.5);
  EXPECT_EQ(EggsOf("★5_yoru"), 1u);
  EXPECT_TRUE(Owned::Tavrin("aoi", "★5_yoru"));
}

TEST_F(StableRoad, ATavrinGoesToTheStableAndAnotherComesOut) {
  StartWith([](SandboxPlayer& player) {
    sandbox::Tavrin& iwao = sandbox::TavrinOf(player, "aoi", "★4_iwao");
    iwao.level = iwao.maxLevel = 60;  // with him the player is stronger than ever
  });
  OpenLevelBuildupOf("アオイ");
  Touch("_stableButton");
  TouchSlot(1);
  EXPECT_FALSE(IsTouchable("_sendButton"));
  TouchSlot(3);
  Look("buildup_target_sending");
  BreakCall("party/get");
  Touch("_sendButton");
  TouchAndWait("OK");
  EXPECT_EQ(SlotOf("aoi", "★4_hayate"), 3) << "who isn't told of a party mustn't leave it";
  MendCall("party/get");
  Touch("_sendButton");
  WaitUntil([] { return !Owned::Tavrin("aoi", "★4_hayate"); });
  EXPECT_EQ(SlotOf("aoi", "★4_hayate"), 0);
  Touch("_backButton");

  Touch("_welcomeButton");
  Touch("預り所");
  ChooseInGrid(Stable, "イワオ");
  Look("stable");
  EXPECT_EQ(CountIn(Stable), 2);
  BreakCall("box/rider/tavrin/set_stock");
  Touch("引き出す");
  TouchAndWait("OK");
  MendCall("box/rider/tavrin/set_stock");
  Touch("引き出す");
  WaitFor("_stableButton");
  EXPECT_EQ(SlotOf("aoi", "★4_iwao"), 3);
  TouchSlot(3);
  EXPECT_THAT(Texts(), Contains(HasSubstr("イワオ")));
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(StableRoad, ATavrinIsTransferredForOneTicket) {
  StartWith([](SandboxPlayer& player) { player.proficiencies.Clear(); });  // no kind is free
  std::uint32_t tickets = Tickets();
  OpenBuildupEntry("_tavrinTransferButton");
  WaitFor(Riders);
  Look("transfer_givers");
  int everybody = CountIn(Riders);
  Touch("_helpButton");
  WaitUntil([this] { return app->stage.IsShown("タヴリンを託す"); });
  TouchAndWait("_buttonClose");

  ChooseGift("アオイ", "ホームタッグ設定中です");
  Look("transfer_tavrins");
  EXPECT_FALSE(IsTouchable("決定"));
  EXPECT_EQ(CountIn(Tavrins), 4);
  ChooseInGrid(Tavrins, "イワオ");
  Touch("決定");
  ChooseInGrid(Riders, "譲渡元のライダーは選べません");
  Look("transfer_receivers");
  EXPECT_FALSE(IsTouchable("決定"));
  Filter({"ミナモ"});
  EXPECT_EQ(CountIn(Riders), 2);
  ChooseInGrid(Riders, "レン");

  Touch("決定");
  WaitFor("はい");
  Look("transfer_question");
  EXPECT_THAT(Texts(),
              Contains(AllOf(HasSubstr("アオイのイワオ Lv."), HasSubstr("レンに"), HasSubstr("「渡りの羽」"))));
  TouchAndWait("いいえ");
  EXPECT_EQ(CountCalls("api/box/rider/tavrin/transplant"), 0);
  for (const char* broken : {"box/rider/tavrin/stable", "box/rider/tavrin/transplant"}) {
    BreakCall(broken);
    Touch("決定");
    if (broken == std::string("box/rider/tavrin/transplant")) Touch("はい");
    TouchAndWait("OK");
    WaitFor("決定");
    EXPECT_EQ(Tickets(), tickets);
    MendCall(broken);
  }
  Touch("決定");
  Touch("はい");
  WaitFor("閉じる");
  Look("transfer_done");
  EXPECT_THAT(Texts(), Contains("譲渡が完了しました。"));
  EXPECT_THAT(Texts(), Contains(ToText(tickets - 1).str())) << "behind the notice";
  TouchAndWait("閉じる");
  WaitFor("_sortButton");
  EXPECT_EQ(SlotOf("aoi", "★4_iwao"), -1);
  EXPECT_TRUE(Owned::Tavrin("ren", "★4_iwao"));
  EXPECT_EQ(Tickets(), tickets - 1);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  EXPECT_THAT(Texts(), Contains(ToText(tickets - 1).str()));
  EXPECT_EQ(CountIn(Riders), everybody) << "the receivers' filter isn't kept";
  EXPECT_FALSE(IsTouchable("決定"));
  app->stage.PressBack();
  WaitFor("_breedBuildupButton");
  EXPECT_EQ(OpenList::Names(), "");
}

TEST_F(StableRoad, AnExchangeIsAskedForAndPaidOnceAndWithoutTicketsOnlyAMasteredKindMoves) {
  StartWith(
      [this](SandboxPlayer& player) { player.Take({{EnumItemType::CURRENCY, "tavrin_feather", Tickets() - 1}}); });
  OpenBuildupEntry("_tavrinTransferButton");
  ChooseGift("ミオ", "風");
  EXPECT_THAT(Texts(), Not(Contains(HasSubstr("<b>")))) << "a nickname is no markup";
  Touch("決定");
  ChooseInGrid(Riders, "アオイ");
  Touch("決定");
  WaitFor("いいえ");
  Look("transfer_exchange");
  EXPECT_THAT(Texts(), Contains(AllOf(HasSubstr("ミオの"), HasSubstr("Lv.25\n⇔ アオイの"))));
  TouchAndWait("いいえ");
  Touch("決定");
  BreakCall("party/list");
  Touch("はい");
  TouchAndWait("OK");
  MendCall("party/list");
  WaitUntil([this] { return std::ranges::count(Texts(), "入れ替えが完了しました。") > 0; });
  TouchAndWait("閉じる");
  EXPECT_EQ(CountCalls("api/box/rider/tavrin/transplant"), 1);
  EXPECT_EQ(sandbox::TavrinInSlot(PlayerOnServer(), "aoi", 3)->level, 25u);
  EXPECT_EQ(SlotOf("mio", "★4_hayate"), 0);

  ChooseGift("アオイ", "渡りの羽がありません");
  EXPECT_FALSE(IsTouchable("決定"));

  // A kind that the player has mastered needs no feathers.
  ChooseInGrid(Tavrins, "イワオ");
  Touch("決定");
  ChooseInGrid(Riders, "レン");
  Touch("決定");
  WaitFor("はい");
  EXPECT_THAT(Texts(), Not(Contains(HasSubstr("「渡りの羽」"))));
  Touch("はい");
  TouchAndWait("閉じる");
  EXPECT_GT(SlotOf("ren", "★4_iwao"), 0);
}

TEST_F(StableRoad, AnExchangeWhoseRefreshFailsShowsTheNewPair) {
  StartWith();
  std::uint32_t tickets = Tickets(), before = Owned::Tavrin("aoi", "★4_hayate")->Level;
  ASSERT_NE(before, 25u);
  OpenBuildupEntry("_tavrinTransferButton");
  ChooseGift("ミオ", "風");
  Touch("決定");
  ChooseInGrid(Riders, "アオイ");
  Touch("決定");
  BreakCall("user/resource");
  Touch("はい");
  TouchAndWait("OK");
  WaitUntil([this] { return std::ranges::count(Texts(), "入れ替えが完了しました。") > 0; });
  TouchAndWait("閉じる");
  EXPECT_EQ(Owned::Tavrin("aoi", "★4_hayate")->Level, 25u);
  EXPECT_EQ(Tickets(), tickets - 1);
  EXPECT_THAT(Texts(), Contains(ToText(tickets - 1).str()));
}

TEST_F(StableRoad, WhatWasDoneWithoutAnAnswerIsNotDoneAgain) {
  StartWith();
  std::uint32_t tickets = Tickets();
  OpenLevelBuildupOf("アオイ");
  TouchSlot(7);
  ChooseInGrid(Eggs, "ヨル");
  Touch("孵化する");
  LoseAnswerAndCancel("box/egg/hatch", [this] { Touch("はい"); });
  WaitUntil([this] { return app->stage.IsShown("Nest"); });
  Touch("_staging");
  WaitFor("_stableButton");
  EXPECT_EQ(EggsOf("★5_yoru"), 1u);
  EXPECT_EQ(WrongBelongings(app->server.game), "");

  Touch("_stableButton");
  TouchSlot(3);
  LoseAnswerAndCancel("box/rider/tavrin/send_stable", [this] { Touch("_sendButton"); });
  EXPECT_FALSE(Owned::Tavrin("aoi", "★4_hayate"));
  Touch("_backButton");
  Touch("_welcomeButton");
  Touch("預り所");
  ChooseInGrid(Stable, "イワオ");
  LoseAnswerAndCancel("box/rider/tavrin/set_stock", [this] { Touch("引き出す"); });
  WaitFor("_stableButton");
  EXPECT_EQ(WrongBelongings(app->server.game), "");

  OpenBuildupEntry("_tavrinTransferButton");
  ChooseGift("ミオ", "風");
  Touch("決定");
  ChooseInGrid(Riders, "アオイ");
  Touch("決定");
  LoseAnswerAndCancel("box/rider/tavrin/transplant", [this] { Touch("はい"); });
  EXPECT_THAT(Texts(), Contains("入れ替えが完了しました。"));
  TouchAndWait("閉じる");
  WaitFor("_sortButton");
  EXPECT_EQ(Tickets(), tickets - 1);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(StableRoad, AnExchangeOutOfTheStableIsNotMadeTwice) {
  StartWith([](SandboxPlayer& player) {
    player.tavrins.Add(New<sandbox::Tavrin>(sandbox::Tavrin{"ren", "★4_iwao", 0, 3, 30}));
  });
  std::uint32_t level = sandbox::FindTavrin(PlayerOnServer(), "aoi", "★4_iwao")->level;
  ASSERT_NE(level, 3u);
  OpenBuildupEntry("_tavrinTransferButton");
  ChooseGift("アオイ", "イワオ");
  Touch("決定");
  ChooseInGrid(Riders, "レン");
  Touch("決定");
  LoseAnswerAndCancel("box/rider/tavrin/transplant", [this] { Touch("はい"); });
  EXPECT_THAT(Texts(), Contains("入れ替えが完了しました。"));
  TouchAndWait("閉じる");
  WaitFor("_sortButton");
  EXPECT_EQ(sandbox::FindTavrin(PlayerOnServer(), "ren", "★4_iwao")->level, level);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(StableRoad, TheFirstTransferIsExplainedAndAFullStockSendsTheTavrinToTheStable) {
  StartWith([](SandboxPlayer& player) {
    String own = sandbox::TavrinInSlot(player, "gaku", 1)->id;
    while (sandbox::FreeSlotOf(player, "gaku")) sandbox::AddTavrin(player, "gaku", own);
    FindById(player.contentViews, &CommonAllContentRelease::ContentReleaseId, "タヴリン譲渡")->ViewRelease = 1;
  });
  OpenBuildupEntry("_tavrinTransferButton");
  WaitUntil([this] { return app->stage.IsShown("タヴリンを託す"); });
  TouchAndWait("_buttonClose");
  ChooseGift("ナギ", "観測隊設定中です");
  EXPECT_FALSE(IsTouchable("決定"));
  app->stage.PressBack();
  WaitFor(Riders);
  ChooseGift("アオイ", "はやまる");
  Touch("決定");
  ChooseInGrid(Riders, "ガク");
  Touch("決定");
  Touch("はい");
  WaitUntil([this] { return app->stage.IsShown("ガクのタヴリン枠がいっぱいの為、\nガクの預り所に送りました。"); });
  EXPECT_EQ(SlotOf("gaku", "★4_hayate"), 0);
  TouchAndWait("閉じる");

  ChooseGift("レン", "シズク");
  Touch("決定");
  WaitUntil([this] { return app->stage.IsShown("編成中のパーティからは外れます。\nよろしいですか？"); });
  TouchAndWait("はい");
  ChooseInGrid(Riders, "スズ");
  Touch("決定");
  Touch("はい");
  TouchAndWait("閉じる");
  for (auto& party : VeldenManager::state->roster->partyList)
    EXPECT_FALSE(party->TagListArray.Any([](auto& tag) { return tag->Rider->RiderId == "rider_ren"; }));
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(StableRoad, WhoStandsOnlyAgainstTheTowersDragonsIsAskedForAsWell) {
  StartWith([](SandboxPlayer& player) {
    for (auto& party : player.parties)
      for (auto& tag : party->tags)
        if (tag->rider == "rider_ren") *tag = {};
    auto* dragons = player.parties.Find(
        [](auto& party) { return party->type == static_cast<std::uint32_t>(EnumPartyType::TOWER); });
    *(*dragons)->tags[0] = {.rider = "rider_ren", .tavrin = "★3_shizuku"};
  });
  OpenBuildupEntry("_tavrinTransferButton");
  ChooseGift("レン", "シズク");
  BreakCall("party/get");
  Touch("決定");
  TouchAndWait("OK");
  MendCall("party/get");
  Touch("決定");
  WaitUntil([this] { return app->stage.IsShown("編成中のパーティからは外れます。\nよろしいですか？"); });
  TouchAndWait("いいえ");
  EXPECT_EQ(PlayerOnServer().Count("party/against_dragons"), 0) << "it is formed where the player enters the tower";
}

}  // namespace
}  // namespace velden
