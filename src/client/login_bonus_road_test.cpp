// The boards between "Loading" and home on a player's next mornings, and the modals of the shop's bonus packs.
#include <gmock/gmock.h>

#include "client/testing/road.h"
#include "engine/app/finder.h"
#include "frame/scenes/scene_history.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "home/login_bonus/login_bonus_manager.h"
#include "home/login_bonus/login_bonus_pack_modals.h"
#include "sandbox/rules/login_bonuses.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;

class LoginBonusRoad : public Road {
 protected:
  void StartNextMorning() {
    StartDaysLater(1);
    Touch("画面をタッチしてスタート");
  }
  void CloseRewards(const char* title, const char* look = nullptr) {
    WaitFor("閉じる");
    if (look) Look(look);
    WaitUntil([&] { return app->stage.IsShown(title); });
    Touch("閉じる");
    WaitFor("_loginConfirmButton");
  }
  void PassBoard(const char* name, const char* title, const char* look) {
    CloseRewards(title);
    Look(look);
    EXPECT_EQ(app->stage.TextOf("_nameText"), name);
    Touch("_loginConfirmButton");
  }
  int Stamps() const { return static_cast<int>(FindShown(app->stage.world, "DayCell/_getObj").size()); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }

  static Ref<ShopItem> Pack(EnumShopPurchaseExpansionType effect, const char* id, ShopPrice price) {
    auto pack = New<ShopItem>(ShopItem{.DisplayName = "毎日オーブ便", .ExpansionType = effect, .ExpansionMaster = id});
    pack->Contents.Add(New<ShopContent>(EnumItemType::STAMINA, "stamina_stew", 3u));
    pack->PriceRows.Add(New<ShopPrice>(price));
    return pack;
  }
  template <class Modal>
  static Modal* Create() {
    return Templates::Create<Modal>(Modal::PREFAB);
  }
};

TEST_F(LoginBonusRoad, EveryCalendarTakesAStepEachMorning) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.presents.Clear();
    player.AddCount(sandbox::LoginDays, sandbox::Period::EVER, 9);
    sandbox::StartShopLoginBonus(player, "orb_delivery");
  });
  StartNextMorning();
  CloseRewards("1回目ログインボーナス", "login_bonus_today");
  Look("login_bonus_beginner");
  EXPECT_EQ(Stamps(), 1);
  Touch("_loginConfirmButton");
  PassBoard("風見祭ログインボーナス", "1回目ログインボーナス", "login_bonus_event");
  PassBoard("今月のログインボーナス", "1回目ログインボーナス", "login_bonus_monthly");
  PassBoard("毎日オーブ便", "1回目ログインボーナス", "login_bonus_pack");
  PassBoard("累計10日", "10日目ログインボーナス", "login_bonus_total");
  WaitForScene("Home");
  constexpr int OfCalendars = 8, OfMissionsOfBefore = 2;
  EXPECT_EQ(app->server.game.player.presents.Count(), OfCalendars + OfMissionsOfBefore);

  StartNextMorning();
  CloseRewards("2回目ログインボーナス");
  EXPECT_EQ(Stamps(), 2);
  Touch("DayCell/_button");
  CloseRewards("1回目ログインボーナス", "login_bonus_day_received");
  Touch("_loginConfirmButton");
  CloseRewards("2回目ログインボーナス");
  Touch("_loginConfirmButton");
  CloseRewards("2回目ログインボーナス");
  Touch("_overItemController/_button");
  CloseRewards("26回目以降ログインボーナス");

  StartDaysLater(1);
  ArriveAtHome();
  EXPECT_EQ(SceneHistory::state->previousScene, SceneName::LoginBonus);
  int presents = app->server.game.player.presents.Count();
  Start();
  ArriveAtHome();
  EXPECT_NE(SceneHistory::state->previousScene, SceneName::LoginBonus);
  EXPECT_EQ(app->server.game.player.presents.Count(), presents);
}

// The servers grant and mention the bonuses only once.
TEST_F(LoginBonusRoad, WhoIsSentBackToTheTitleSeesThemAfterAll) {
  StartAs(SeasonedPlayer);
  StartDaysLater(1);
  app->server.On("api/quest/list",
                 {.status = 400, .body = R"({"code": 1, "name": "エラー", "message": "混雑", "action": 4})"});
  Touch("画面をタッチしてスタート");
  Touch("タイトル");
  WaitForScene("Title");
  MendCall("quest/list");
  Touch("画面をタッチしてスタート");
  WaitForScene("LoginBonus");
  CloseRewards("1回目ログインボーナス");
}

TEST_F(LoginBonusRoad, TheBackKeyHurriesThroughAndAFinishedPackIsRemembered) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) { sandbox::StartShopLoginBonus(player, "orb_delivery"); });
  StartDaysLater(7);
  app->server.game.Change(
      [](SandboxPlayer& player) { player.AddCount("login/steps/3/orb_delivery", sandbox::Period::EVER, 6); });
  Touch("画面をタッチしてスタート");
  WaitForScene("LoginBonus");
  WaitUntil([&] {
    app->stage.PressBack();
    return LoginBonusManager::HasEndedPack();
  });
  EXPECT_FALSE(LoginBonusManager::HasNext());
  WaitForScene("Home");
  WaitFor("ショップへ");
}

TEST_F(LoginBonusRoad, WithoutABonusTheSceneLeadsHome) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  LoadScene(nullptr, "LoginBonus");
  WaitForScene("LoginBonus");
  WaitForScene("Home");
  WaitFor("_partyButton");
}

TEST_F(LoginBonusRoad, APackShowsWhatItBringsAndIsOfferedAgain) {
  using enum EnumShopPurchaseExpansionType;
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  auto pack = Pack(LOGIN_BONUS, "orb_delivery", {EnumItemType::ORB, "2", 500});
  Create<PackDetailModal>()->Open(pack);
  WaitFor("確認");
  Look("bonus_pack_detail");
  EXPECT_THAT(Texts(), IsSupersetOf({"×350", "×7", "有償", "500"}));
  Touch("確認");
  WaitFor("_loginConfirmButton");
  Look("bonus_pack_preview");
  EXPECT_EQ(Stamps(), 0);
  Touch("_loginConfirmButton");
  Touch("閉じる");
  WaitFor("_partyButton");

  auto tooDear = Pack(PLAYER_LEVEL_UP, "long_growth_pack", {EnumItemType::CURRENCY, "クレル", 99'999'999});
  Create<PackDetailModal>()->Open(tooDear);
  WaitFor("閉じる");
  Look("level_pack_detail");
  EXPECT_THAT(Texts(), Contains("×500"));
  EXPECT_FALSE(IsTouchable("確認"));
  Touch("閉じる");
  WaitFor("_partyButton");

  Create<EndedPackOfferModal>()->Open(pack);
  WaitFor("ショップへ");
  Look("bonus_pack_offer");
  Touch("閉じる");
  WaitFor("_partyButton");
  EXPECT_EQ(OpenList::Names(), "HomeScene");
}

TEST_F(LoginBonusRoad, AnOfferThatClosesWithTheShopTakesNoOtherWayBack) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  Touch("_staminaButton");  // any window to lie below it
  WaitFor("_orbUseButton");
  String below = OpenList::Names();
  auto pack = Pack(EnumShopPurchaseExpansionType::LOGIN_BONUS, "orb_delivery", {});
  Ptr offer = Create<EndedPackOfferModal>();
  offer->Open(pack);
  WaitFor("ショップへ");
  app->stage.Wait(0.5);
  Touch("ショップへ");
  Touch("ShopMainModal/_buttonClose");
  WaitUntil([] { return !OpenList::Names().Contains("LoginBonusBuylModal"); });  // it fades
  app->stage.Get<Button>("LoginBonusBuylModal/_buttonClose").onClick.Invoke();
  WaitUntil([&] { return !offer; });
  EXPECT_EQ(OpenList::Names(), below);
}

}  // namespace
}  // namespace velden
