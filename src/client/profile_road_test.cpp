// A seasoned player changes his name, his comment and his emblem, also with servers that fail.
#include "api/box/items.h"
#include "client/testing/road.h"
#include "engine/platform/platform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/input_field.h"
#include "frame/lists/list_cell.h"
#include "frame/menu/game_header.h"
#include "frame/screens/open_list.h"
#include "players/emblems/emblem_list_modal.h"
#include "players/profile/open_profile.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

class ProfileRoad : public Road {
 protected:
  ProfileRoad() { StartAs(SeasonedPlayer); }
  void OpenProfile() {
    Touch("_userProfileButton");
    WaitFor("_userNameEditButton");
  }
  void Change(const char* editButton, const std::string& text) {
    Touch(editButton);
    Write("_inputField", text);
    Touch("_changeButton");
  }
  void WaitForText(const char* element, const String& text) {
    WaitUntil([&] { return app->stage.TextOf(element) == text; }, 10);
  }
  static String NameOn(ListCell& cell) { return cell.gameObject().FindDeep("_emblemText")->Get<TextElement>()->text; }
  std::vector<std::string> ListedEmblems() {
    auto cells = app->stage.Find("_verticalController").GetInChildren<ListCell>();
    std::ranges::sort(cells, {}, &ListCell::_dataIndex);
    std::vector<std::string> names;
    for (auto* cell : cells)
      if (cell->IsActive()) names.push_back(NameOn(*cell).str());
    return names;
  }
  void TouchEmblem(const char* name) {
    WaitFor("_sortButton");
    for (auto* cell : app->stage.Find("_verticalController").GetInChildren<ListCell>())
      if (cell->IsActive() && NameOn(*cell) == name) return app->stage.Tap(*cell);
    FAIL() << name << " is not listed";
  }
  std::ptrdiff_t NewMarks() { return std::ranges::count(app->stage.Texts(), "NEW"); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
};

TEST_F(ProfileRoad, NameAndCommentAreChanged) {
  ArriveAtHome();
  OpenMenu();
  OpenProfile();
  Look("profile");
  EXPECT_EQ(app->stage.TextOf("_userNameText"), "カザミ");
  EXPECT_FALSE(GameHeader::Instance()->IsShown());

  Touch("_gameIdViewButton");
  Touch("Buttons/_gameIdCopyButton");
  Look("profile_game_id");
  EXPECT_EQ(Platform::Current().ClipboardText(), "100000001");
  Touch("閉じる");

  Touch("_userNameEditButton");
  WaitFor("_changeButton");
  Look("profile_name");
  Touch("_inputField");
  app->stage.Type("Nagi of the V");
  EXPECT_EQ(app->stage.Get<InputField>("_inputField").Text(), "カザミNagi of") << "while he types, not afterwards";
  for (auto [typed, kept] : {std::pair{"あいうえおかきくけこさし", "あいうえおかきくけこ"},
                             {"♪①😀１風", "１風"},
                             {"<B>風</b>", "風"},
                             {"a<QUAD>b>c", "ac"},
                             {"\u2764\uFE0F風👨\u200D👩", "風"},  // with what emoji are made of
                             {" 　風の 子　", "風の 子"},
                             {" 　", ""}}) {
    Write("_inputField", typed);
    EXPECT_EQ(app->stage.Get<InputField>("_inputField").Text(), kept);
  }
  EXPECT_FALSE(IsTouchable("_changeButton"));
  app->stage.PressBack();

  Change("_userNameEditButton", "ソラ");
  WaitForText("_userNameText", "ソラ");
  EXPECT_EQ(PlayerOnServer().name, "ソラ");
  EXPECT_EQ(CountCalls("api/user/set/name"), 1);

  Change("_userNameEditButton", "<size=999>");
  WaitUntil([&] { return app->stage.IsShown("禁則文字の使用"); });
  Touch("OK");
  WaitForText("_userNameText", "*size=999*");

  std::string longest;
  for (int i = 0; i < 60; ++i) longest += "風";
  Touch("_messageEditButton");
  Write("_inputField", longest + "谷");
  Look("profile_comment");
  EXPECT_EQ(app->stage.TextOf("counter"), "60/60");
  Touch("_changeButton");
  WaitForText("_messageText", longest);
  Look("profile_longest");

  app->stage.PressBack();
  WaitFor("_userProfileButton");
  OpenProfile();
  Touch("_closeButton");
  Touch("_backButton");
  WaitForScene("Home");
}

TEST_F(ProfileRoad, ACommentOfManyLinesIsScrolledInItsPlace) {
  for (int line = 0; line < 30; ++line) PlayerOnServer().comment += "風\n";
  ArriveAtHome();
  OpenMenu();
  OpenProfile();
  Look("profile_many_lines");
  float before = app->stage.MiddleOf("_messageText").y;
  app->stage.PressAt(app->stage.MiddleOf("Lines"));
  app->stage.Move({0, 60}, 10);
  EXPECT_NE(app->stage.MiddleOf("_messageText").y, before);
  app->stage.Release();
}

TEST_F(ProfileRoad, FailuresChangeNothingAndMarkupIsShownAsWritten) {
  ArriveAtHome();
  PlayerOnServer().comment = "<size=999>大</size>";
  BreakCall("user/emblem");
  Touch("CanvasHeader/_emblemCtrl");  // without its page of emblems, the menu is the usual one
  Touch("OK");
  WaitFor("_userProfileButton");
  BreakCall("user/profile");
  Touch("_userProfileButton");
  Touch("OK");
  WaitFor("_userProfileButton");
  EXPECT_FALSE(app->stage.IsShown("_userNameText"));
  MendCall("user/profile");

  OpenProfile();
  EXPECT_LT(app->stage.Get<TextElement>("_messageText").PreferredHeight(), 100);

  BreakCall("user/set/name");
  Change("_userNameEditButton", "ソラ");
  Touch("OK");

  // Each touch comes in the first frame that takes one, and each request reports its own failure.
  for (int tries = 2; tries <= 3; ++tries) {
    Touch("_titleEditButton");
    Touch("OK");
    EXPECT_EQ(CountCalls("api/user/emblem"), tries);
  }
  MendCall("user/emblem");
  app->stage.Wait(0.5);
  EXPECT_EQ(app->stage.TextOf("_userNameText"), "カザミ");
  EXPECT_FALSE(app->stage.IsShown("_sortButton"));

  BreakCall("user/set/emblem");
  Touch("_titleEditButton");
  TouchEmblem("千里の旅人");
  Touch("_changeBtn");
  Touch("OK");
  WaitFor("_changeBtn");
  EXPECT_EQ(app->stage.TextOf("_equipEmblemCtrl"), "駆け出しの旅人");
  LoseAnswerAndCancel("user/set/emblem", [this] { Touch("_changeBtn"); });  // it is worn all the same
  WaitUntil([&] { return app->stage.IsShown("称号変更"); });
  Touch("OK");
  EXPECT_EQ(app->stage.TextOf("_equipEmblemCtrl"), "千里の旅人");
  Touch("閉じる");
  LoseAnswerAndCancel("user/set/name", [this] { Change("_userNameEditButton", "ソラ"); });
  EXPECT_EQ(app->stage.TextOf("_userNameText"), "ソラ");

  BreakCall("user/set/comment_message");
  Change("_messageEditButton", "谷の風が好きです。");
  Touch("OK");
  Touch("_messageEditButton");
  WaitFor("_changeButton");
  EXPECT_EQ(app->stage.Get<InputField>("_inputField").Text(), "谷の風が好きです。") << "it need not be written again";
}

TEST_F(ProfileRoad, AnEmblemIsChosenFromTheHeader) {
  ArriveAtHome();
  Touch("CanvasHeader/_emblemCtrl");
  WaitFor("_sortButton");
  Look("emblems_new");
  EXPECT_EQ(NewMarks(), PlayerOnServer().emblems.Count());
  EXPECT_EQ(ListedEmblems().back(), "星見の案内人") << "unique ones come last";
  EXPECT_FALSE(IsTouchable("_changeBtn"));

  TouchEmblem("嵐を駆ける者");
  Look("emblems_selected");
  EXPECT_EQ(NewMarks(), PlayerOnServer().emblems.Count() - 1);
  Touch("_changeBtn");
  Touch("OK");
  EXPECT_EQ(PlayerOnServer().emblem, "storm_rider");
  Touch("閉じる");
  WaitForScene("Home");
  SettleAtHome();
  EXPECT_EQ(app->stage.TextOf("CanvasHeader/_emblemCtrl"), "嵐を駆ける者");

  app->server.game.Change([](SandboxPlayer& player) { player.Give({{EnumItemType::EMBLEM, "kazami"}}); });
  OpenMenu();
  OpenProfile();
  Touch("_titleEditButton");
  WaitFor("_sortButton");
  app->stage.Wait(0.3);
  EXPECT_EQ(NewMarks(), 1);
  EXPECT_EQ(ListedEmblems().front(), "風見祭の主役");
  TouchEmblem("風見祭の主役");
  Touch("_changeBtn");
  Touch("OK");
  Touch("閉じる");
  WaitForText("Player/_emblemCtrl", "風見祭の主役");
}

TEST_F(ProfileRoad, TheFilterOfEmblemsIsKept) {
  ArriveAtHome();
  OpenMenu();
  OpenProfile();
  Touch("_titleEditButton");
  TouchEmblem("千里の旅人");
  Touch("_sortButton");
  Touch("金");
  Touch("ユニーク");
  Look("emblems_filter");
  app->stage.PressBack();
  WaitForText("_textFilter", "ON");
  EXPECT_FALSE(IsTouchable("_changeBtn"));
  Touch("閉じる");

  Touch("_titleEditButton");
  WaitFor("_sortButton");
  EXPECT_EQ(ListedEmblems(), (std::vector<std::string>{"嵐を駆ける者", "星見の案内人"}));
  EXPECT_EQ(app->stage.TextOf("_totalAmountTxt/value"), ToText(PlayerOnServer().emblems.Count()));
  Touch("閉じる");

  // An emblem that the filter hides stays new until it has been seen.
  app->server.game.Change([](SandboxPlayer& player) { player.Give({{EnumItemType::EMBLEM, "forest_friend"}}); });
  Touch("_titleEditButton");
  WaitFor("_sortButton");
  app->stage.Wait(0.3);
  EXPECT_EQ(NewMarks(), 0);
  Touch("_sortButton");
  Touch("_btnReset");
  app->stage.PressBack();
  WaitForText("_textFilter", "OFF");
  EXPECT_EQ(NewMarks(), 1);
  Touch("閉じる");
  Touch("_titleEditButton");
  WaitFor("_sortButton");
  app->stage.Wait(0.3);
  EXPECT_EQ(NewMarks(), 0);
}

TEST_F(ProfileRoad, TheEmblemsOfAnotherPlayerAreOnlyShown) {
  ArriveAtHome();
  auto* list = Templates::Create<EmblemListModal>(*ResourceLoading::LoadNow<TemplateFile>(EmblemListModal::PREFAB));
  list->OpenOther(PlayerOnServer().id, "storm_rider");
  TouchEmblem("千里の旅人");
  EXPECT_EQ(app->stage.TextOf("_equipEmblemCtrl"), "嵐を駆ける者");
  EXPECT_EQ(NewMarks(), 0);
  EXPECT_FALSE(app->stage.IsShown("_changeBtn") || app->stage.IsShown("_selectedObj"));
}

TEST_F(ProfileRoad, NewEmblemsAreAnnouncedAtHome) {
  app->server.game.Change([](SandboxPlayer& player) {
    for (const char* id : {"kazami", "wind_reader", "tamer"}) player.Give({{EnumItemType::EMBLEM, id}});
  });
  EnterHome();
  WaitFor("_goEmblemBtn");
  Look("emblems_gained");
  EXPECT_EQ(ListedEmblems(), (std::vector<std::string>{"竜をなだめし者", "谷の恩人", "風見祭の主役"}));
  Touch("_goEmblemBtn");
  WaitFor("_sortButton");
  Touch("閉じる");
  WaitForScene("Home");
}

TEST_F(ProfileRoad, AnEmblemAmongThePresentsShowsItsDetails) {
  ArriveAtHome();
  app->server.game.Change([](SandboxPlayer& player) {
    player.presents.Clear();
    player.SendPresent({{EnumItemType::EMBLEM, "tamer"}}, "おくりものです。");
  });
  Touch("_presentButton");
  WaitFor("受け取り履歴");
  app->stage.Wait(0.5);
  app->stage.Hold("_allThumbnail", 1.2);
  WaitFor("称号詳細");
  Look("emblem_detail");
  EXPECT_EQ(app->stage.TextOf("_emblemNameTxt"), "竜をなだめし者");
  Touch("閉じる");
  WaitFor("受け取り履歴");
}

TEST_F(ProfileRoad, ItsPagesAreLeftByTouchAlsoWhereNoFooterIs) {
  ArriveAtHome();
  auto* result = app->stage.world.Create<Canvas>("Result");
  OpenList::EntryOf(result->gameObject()).footer = false;
  OpenList::Instance()->StartTask(velden::OpenProfile(VeldenManager::state->userId));
  Touch("_favoriteTagButton");
  WaitFor("SafeArea/Header/_backButton");
  Touch("SafeArea/Header/_backButton");
  Touch("Header/_closeButton");
  WaitUntil([this] { return !app->stage.IsShown("_favoriteTagButton"); });
}

}  // namespace
}  // namespace velden
