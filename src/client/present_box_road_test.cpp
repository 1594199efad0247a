// A seasoned player collects presents: from home and back, with full pockets, and with servers that fail.
#include <gmock/gmock.h>

#include "api/box/presents.h"
#include "client/testing/road.h"
#include "frame/lists/list_cell.h"
#include "frame/lists/unloaded_list.h"
#include "sandbox/rules/unclaimed.h"
#include "state/holdings.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class PresentBoxRoad : public Road {
 protected:
  using enum EnumItemType;

  // Starts with these presents instead of the seasoned player's own.
  void StartWith(const sandbox::Items& presents, const sandbox::Items& belongings = {}) {
    StartAs(SeasonedPlayer);
    app->server.game.Change([&](SandboxPlayer& player) {
      player.presents.Clear();
      player.SendPresent(presents, sandbox::UnclaimedMessage);
      player.Give(belongings);
    });
    ArriveAtHome();
  }
  void OpenBox() {
    Touch("_presentButton");
    WaitFor("受け取り履歴");
  }
  GameObject& FirstRow() const {
    auto isFirst = [](auto* cell) { return cell->_dataIndex == 0; };
    auto cells = app->stage.Find("_verticalController").GetInChildren<ListCell>();
    return (*std::ranges::find_if(cells, isFirst))->gameObject();
  }
  void TouchFirst() {
    WaitFor("受け取り履歴");
    app->stage.Tap(*FirstRow().FindDeep("_receiveButton"));
  }
  void ReceiveFirst() {
    TouchFirst();
    WaitFor("閉じる");
  }
  void Close() {
    Touch("閉じる");
    WaitFor("受け取り履歴");
  }

  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  String Count() const { return app->stage.TextOf("_bannerNumText/value"); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  static std::uint32_t AmountHeld(EnumItemType type, const char* id) { return Holdings::GetItemAmount(type, id); }
};

TEST_F(PresentBoxRoad, OneIsReceivedAndThenAll) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  EXPECT_EQ(app->stage.TextOf("_presentBadgeCtrl"), "6");
  Look("home_presents");
  std::uint32_t orbs = Holdings::AllOrbs(), gems = AmountHeld(RIDER_GEM, "rider_suzu");
  int accessories = VeldenManager::state->roster->accessoryList.Count();

  OpenBox();
  Look("present_box");
  EXPECT_EQ(Count(), "6");
  EXPECT_THAT(Texts(), IsSupersetOf({"オーブ", "×100", "旅の応援です。", "あと29日"}));
  Touch("受け取り履歴");
  Look("present_box_no_history");
  EXPECT_THAT(Texts(), Contains("受け取り済みプレゼントはありません"));
  Touch("受け取り");

  ReceiveFirst();
  Look("present_received");
  EXPECT_EQ(VeldenManager::state->roster->accessoryList.Count(), accessories + 1);
  EXPECT_EQ(PlayerOnServer().presents.Count(), 5);
  Close();
  EXPECT_EQ(Count(), "5");

  Touch("一括受け取り");
  WaitFor("閉じる");
  Look("present_received_all");
  EXPECT_THAT(Texts(), Contains("以下のアイテムに変換されました"));
  EXPECT_EQ(Holdings::AllOrbs(), orbs + 100);
  EXPECT_EQ(AmountHeld(RIDER_GEM, "rider_suzu"), gems + 10);
  EXPECT_EQ(PlayerOnServer().AmountOf(RIDER_GEM, "rider_suzu"), gems + 10);
  EXPECT_EQ(VeldenManager::state->roster->accessoryList.Count(), PlayerOnServer().accessories.Count());
  EXPECT_EQ(PlayerOnServer().presents.Count(), 0);
  app->stage.PressBack();
  WaitFor("受け取り履歴");
  EXPECT_THAT(Texts(), Contains("受け取れるプレゼントはありません"));
  EXPECT_FALSE(IsTouchable("一括受け取り"));

  Touch("受け取り履歴");
  Look("present_box_history");
  EXPECT_EQ(Count(), "6");
  app->stage.PressBack();
  WaitFor("_presentButton");
  EXPECT_FALSE(app->stage.IsShown("_presentBadgeCtrl"));
}

TEST_F(PresentBoxRoad, WhatHasNoRoomStays) {
  StartWith({{STAMINA, "stamina_bread", 3}, {STAMINA, "stamina_stew", 1}, {ACCESSORY, "red_scarf", 1000}},
            {{STAMINA, "stamina_bread", 979}});
  OpenBox();
  ReceiveFirst();
  Look("present_no_room");
  EXPECT_THAT(Texts(), Contains("所持数上限のため、\nプレゼントを受け取ることが\n出来ませんでした。"));
  Close();

  Touch("一括受け取り");
  WaitFor("閉じる");
  Look("present_received_some");
  EXPECT_THAT(app->stage.TextOf("_headerText").str(), testing::HasSubstr("一部プレゼントを受け取れませんでした。"));
  EXPECT_EQ(AmountHeld(STAMINA, "stamina_stew"), 21u);
  Close();
  EXPECT_EQ(Count(), "2");

  for (std::uint32_t room : {2, 1}) {  // for the three that wait
    app->server.game.Change([=](SandboxPlayer& player) { player.Take({{STAMINA, "stamina_bread", room}}); });
    ReceiveFirst();
    bool isAnyLeft = room == 2;
    EXPECT_EQ(app->stage.TextOf("_headerText").view().find("一部") != std::string_view::npos, isAnyLeft);
    EXPECT_EQ(AmountHeld(STAMINA, "stamina_bread"), 999u);
    Close();
    EXPECT_EQ(Count(), isAnyLeft ? "2" : "1");
  }
  TouchFirst();
  WaitFor("装飾品へ");
  Look("present_pouch_full");
  Close();
  Touch("一括受け取り");
  WaitFor("装飾品へ");
  EXPECT_EQ(PlayerOnServer().presents.Count(), 1);
}

TEST_F(PresentBoxRoad, AFailedRequestShowsNothingAsReceived) {
  StartWith({{STAMINA, "stamina_stew", 1}, {STAMINA, "stamina_bread", 3}, {GACHA_TICKET, "gacha_ticket", 1}});
  BreakCall("box/present/list");
  Touch("_presentButton");
  Touch("OK");
  WaitFor("受け取り履歴");
  EXPECT_THAT(Texts(), Contains(UnloadedListText)) << "nobody knows whether something waits";
  EXPECT_THAT(Texts(), Not(Contains("受け取れるプレゼントはありません")));
  EXPECT_EQ(Count(), "-");
  MendCall("box/present/list");
  Touch("_backButton");
  OpenBox();
  ReceiveFirst();
  Close();

  BreakCall("box/present/list/open");
  TouchFirst();
  Touch("OK");
  app->stage.Wait(1);
  EXPECT_THAT(Texts(), Not(Contains("以下のプレゼントを受け取りました。"))) << "the last result is still cached";
  EXPECT_EQ(Count(), "2");
  EXPECT_EQ(PlayerOnServer().presents.Count(), 2);
  MendCall("box/present/list/open");

  BreakCall("user/resource");  // the present has been received all the same, and isn't offered again
  TouchFirst();
  Touch("OK");
  Close();
  EXPECT_EQ(Count(), "1");
  EXPECT_EQ(PlayerOnServer().AmountOf(STAMINA, "stamina_bread"), 23u);
  MendCall("user/resource");

  app->server.On("api/box/present/list/open", [this](const FakeCall& sent) {  // done, but the answer is lost
    app->server.Answer(sent);
    return FakeAnswer{.fault = FakeAnswer::DROPPED};
  });
  TouchFirst();
  WaitFor("リトライ");
  MendCall("box/present/list/open");
  Touch("リトライ");
  Close();
  EXPECT_EQ(Count(), "0");
  EXPECT_EQ(AmountHeld(STAMINA, "stamina_bread"), 23u);
  EXPECT_EQ(AmountHeld(STAMINA, "stamina_stew"), 21u);
}

TEST_F(PresentBoxRoad, WhatWasReceivedWithoutAnAnswerIsNotOfferedAgain) {
  StartWith({{STAMINA, "stamina_bread", 3}, {STAMINA, "stamina_bread", 2}, {GACHA_TICKET, "gacha_ticket", 1}});
  OpenBox();
  LoseAnswerAndCancel("box/present/list/open", [this] { TouchFirst(); });
  Look("received_without_answer");
  Touch("OK");
  EXPECT_EQ(Count(), "2");
  LoseAnswerAndCancel("box/present/full_open", [this] { Touch("一括受け取り"); });
  Touch("OK");
  EXPECT_EQ(Count(), "0");
  EXPECT_EQ(AmountHeld(STAMINA, "stamina_bread"), 25u);
}

TEST_F(PresentBoxRoad, WhatExpiresInAnOpenBoxIsGoneWithoutAWord) {
  StartWith({{STAMINA, "stamina_bread", 3}});
  OpenBox();
  app->server.game.Change([](SandboxPlayer& player) { player.presents[0]->ExpireAt = sandbox::Now() - 1; });
  Touch("一括受け取り");
  WaitUntil([this] { return Count() == "0"; });
  app->stage.Wait(1);
  EXPECT_TRUE(IsTouchable("受け取り履歴")) << "no pouch is full";
  EXPECT_THAT(Texts(), Contains("受け取れるプレゼントはありません"));
}

TEST_F(PresentBoxRoad, ALongListCountsTo99) {
  StartWith(sandbox::Items(130, {STAMINA, "stamina_bread", 1}));
  OpenBox();
  EXPECT_EQ(Count(), "99+");
  app->stage.Wait(0.5);
  app->stage.Hold(*FirstRow().FindDeep("_allThumbnail"), 1.2);
  WaitFor("アイテム詳細");
  Close();
  Touch("一括受け取り");
  Close();
  EXPECT_EQ(Count(), "0");
  EXPECT_EQ(AmountHeld(STAMINA, "stamina_bread"), 150u);
}

}  // namespace
}  // namespace velden
