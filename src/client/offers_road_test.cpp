// Time passes while a screen that sells or hands out something is open. The player must not pay for what has ended,
// lose what he has earned, or be left with an offer that the servers would refuse.
#include <gmock/gmock.h>

#include "api/box/presents.h"
#include "api/gacha/gacha.h"
#include "api/home/home.h"
#include "api/mission/missions.h"
#include "api/quest/quest_list.h"
#include "basics/date_time.h"
#include "client/testing/shop_ways.h"
#include "economy/gacha/gacha_common.h"
#include "frame/platform/web_view_manager.h"
#include "master/items/tickets.h"
#include "master/missions/campaign_missions.h"
#include "master/shop/shops.h"
#include "master/tower/towers.h"
#include "quest/orders/order_screen.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/rules/orders.h"
#include "sandbox/rules/unclaimed.h"
#include "sandbox/server_side.h"
#include "state/economy/shop_info.h"
#include "state/economy/special_pass_common.h"
#include "state/home/mission_info.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_nodes.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;

class OffersRoad : public ShopWays {
 protected:
  using enum EnumItemType;

  void ArriveInTower() {
    StartAs([] {
      SandboxPlayer who = PlayerInTower(12);
      sandbox::ServerSide side;
      MeetGroupBoss(who, *who.towers[0]);
      who.towers[0]->exploration->amount = 20;
      return who;
    });
    MarkTowerAsVisited();
    ArriveAtHome();
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
    WaitFor("_towerBreakPowerRecoveryButton");
  }
  void ArriveInArena() {
    StartAtHome([](SandboxPlayer& player) {
      constexpr auto Arena = EnumQuestCategory::BATTLE_ARENA_QUEST;
      sandbox::TakePlays(player, Arena, *QuestFamily::Of(Arena).GetNode("first_wind"), 5);
      sandbox::FindOrAddRun(player, sandbox::TournamentOf("first_wind")).passExp = 5200;
    });
    Touch("_presentButton");
    WaitFor("_backButton");
    GoByFooter("_battleArenaButton");
    WaitForScene("BattleArena");
    Touch("閉じる");  // it explains itself
    WaitFor("Quest0");
  }
  void TouchAll(std::initializer_list<const char*> targets) {
    for (const char* target : targets) Touch(target);
  }

  void PassUntil(std::uint64_t time) {
    app->stage.world.startedAt += (static_cast<std::int64_t>(time) - DateTime::Now().unixSeconds) * 1000;
    app->stage.Wait(1.1);  // gives countdowns time to update
  }
  void PassToTurnOf(sandbox::Period period) { PassUntil(sandbox::Current(period).end + 5 * 60); }

  void CountRefusals(const std::string& call) {
    app->server.On("api/" + call, [this](const FakeCall& sent) {
      FakeAnswer answer = app->server.Answer(sent);
      _refusals += answer.status != 200;
      return answer;
    });
  }
  static void EndTower() {
    auto end = static_cast<std::uint32_t>(DateTime::Now().unixSeconds) - 1;
    MasterTower::Instance().Get("hoshimi")->End = end;
    sandbox::ServerSide side;
    MasterTower::Instance().Get("hoshimi")->End = end;
  }
  static void LoseOrbs() {  // only in the client
    VeldenManager::state->items->amountsByType[ORB].Clear();
    VeldenManager::state->onBelongings.Invoke();
  }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t Orbs() { return PlayerOnServer().AmountOf(ORB, "1") + PlayerOnServer().AmountOf(ORB, "2"); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }

  static constexpr std::uint64_t EndsIn = 3600;
  int _refusals = 0;

  // ---- the screens, up to the touch that pays or receives
 public:
  void OpenShopOffer() { OpenOffer("期間限定ショップ", "修練の書"); }
  void OpenPack() { OpenOffer("豪華パック", "毎日オーブ便"); }
  void OpenExchange() { OpenOffer("Zuveポイント交換所", "ガチャチケット"); }
  void OpenDraw() {
    StartAtHome();
    WebViewManager::OpenLink("varnholt-r://gacha?id=gacha_travel");  // it is held for ever
    WaitForScene("Gacha");
    Touch("_drawButton0/_gachaExButton");
  }
  void OpenPasses() {
    StartAtHome();
    Touch("_specialPassButton");
  }
  void OpenPass() {
    OpenPasses();
    Touch("_purchaseButton0");
  }
  void OpenRecovery() {
    StartAtHome();
    Touch("_staminaButton");
  }
  void OpenStamina() {
    OpenRecovery();
    Touch("_orbUseButton");
  }
  void OpenStaminaItem() {
    OpenRecovery();
    Touch("_itemUseButton");
  }
  void OpenTowerStamina() {
    ArriveInTower();
    TouchAll({"_towerBreakPowerRecoveryButton", "_orbUseButton"});
  }
  void OpenPlays() {
    ArriveInArena();
    TouchAll({"_plusButton", "_orbUseButton"});
  }
  void OpenPremium() {
    ArriveInArena();
    TouchAll({"_seasonPassButton", "閉じる", "プレミアムパス購入"});
  }
  void OpenSeasonPass() {
    OpenPremium();
    Touch("購入");
  }
  void OpenOrders() {
    StartAtHome([](SandboxPlayer& player) {
      const sandbox::Order& order = *player.orders[0];
      sandbox::AdvanceOrder(player, *QuestFamily::Of(order.category).GetQuest(order.questId), order.goal);
    });
    Touch("_questOrderButton");
  }
  void ChooseDifficultyForTomorrow() {
    OpenOrders();
    WaitFor("遊び方");
    app->stage.Find("遊び方").GetInParents<QuestOrderScreen>()->OnClickChangeDifficultyButton();
    Touch("_nextToggle2");
  }
  void OpenMissions() {
    StartAtHome();
    Touch("_missionButton");
  }
  void OpenPresents() {
    StartAtHome();
    Touch("_presentButton");
  }
  void OpenObservation() {
    StartAtHome();
    TouchAll({"_buildupButton", "_observationButton"});
  }
  void OpenEndingShop() {  // the shop ends before the offer
    StartAtHome([](SandboxPlayer&) {
      for (auto& shop : MasterShop::Instance().AllWhere([](auto& shop) { return shop.ShopId == "zuve"; }))
        shop->EndDate = sandbox::Now() + EndsIn;
    });
    OpenShop();
    OpenShopSection("Zuveポイント交換所");
    TouchOffer("★5ミオの宝珠");
  }
  void OpenLimitedMissions() {
    OpenMissions();
    TouchAll({"期間限定", "_limitedToggleRight", "すくすく"});
  }
  void OpenLikes() {
    ArriveInTower();
    TouchAll({"_towerBreakPowerRecoveryButton", "回復する"});
  }
  void OpenDisasters() {
    StartAtHome([](SandboxPlayer& player) { player.Give({{EVENT_POINT, "dragon_scale", 3000}}); });
    GoByFooter("クエスト");
    WaitForScene("QuestStorySelect");
  }

 private:
  void OpenOffer(const char* corner, const char* offer) {
    StartAtHome();
    OpenShop();
    OpenShopSection(corner);
    TouchOffer(offer);
    WaitFor("_btnConfirm");
  }
};

// ---- the day, the week and the month

struct Screen {
  enum Then { TELLS, GOES_ON };
  const char* name;
  const char* call;  // the call that pays or hands out
  const char* last;  // the touch that sends it
  Then then;
  void (OffersRoad::*open)();
  const char* owed = nullptr;  // what waits in the present box afterwards
  bool lacksOrbs = false;

  friend void PrintTo(const Screen& screen, std::ostream* out) { *out << screen.name; }
};

const Screen Screens[] = {
    {"Shop", "shop/purchase/item", "_btnConfirm", Screen::TELLS, &OffersRoad::OpenShopOffer},
    {"Pack", "shop/purchase/item", "_btnConfirm", Screen::TELLS, &OffersRoad::OpenPack},
    {"Zuve", "shop/purchase/item", "_btnConfirm", Screen::TELLS, &OffersRoad::OpenExchange},
    {"Draw", "gacha/execute", "ガチャを引く", Screen::GOES_ON, &OffersRoad::OpenDraw},
    {"Pass", "special_pass/buy", "購入する", Screen::TELLS, &OffersRoad::OpenPass},
    {"Stamina", "user/stamina_buy", "回復する", Screen::TELLS, &OffersRoad::OpenStamina},
    {"TowerStamina", "tower/stamina/buy", "_useButton", Screen::TELLS, &OffersRoad::OpenTowerStamina},
    {"Plays", "quest/buildup/add", "_useButton", Screen::TELLS, &OffersRoad::OpenPlays},
    {"SeasonPass", "season_pass/premium_buy", "購入する", Screen::TELLS, &OffersRoad::OpenSeasonPass},
    {"Orders", "order/recieve", "一括受け取り", Screen::TELLS, &OffersRoad::OpenOrders, "クレル"},
    {"Difficulty", "order/difficulty", "保存", Screen::TELLS, &OffersRoad::ChooseDifficultyForTomorrow},
    {"Missions", "game_mission/receive_multi", "一括受け取り", Screen::TELLS, &OffersRoad::OpenMissions,
     "stamina_bread"},
    {"Presents", "box/present/full_open", "一括受け取り", Screen::GOES_ON, &OffersRoad::OpenPresents},
    {"Observation", "observation/all_end", "_btnAllEnd", Screen::GOES_ON, &OffersRoad::OpenObservation},
    {"Disaster", "event/dhd/point_reward_receive", "龍天災", Screen::TELLS, &OffersRoad::OpenDisasters},
};

class TurningRoad : public OffersRoad, public testing::WithParamInterface<std::tuple<Screen, sandbox::Period>> {};

TEST_P(TurningRoad, NothingIsPaidForWhatHasEndedNorLost) {
  auto [screen, period] = GetParam();
  (this->*screen.open)();
  WaitFor(screen.last);
  CountRefusals(screen.call);
  if (screen.lacksOrbs) LoseOrbs();
  PassToTurnOf(period);
  std::uint32_t orbs = Orbs(), points = PlayerOnServer().AmountOf(ZUVE_POINT, "通常");
  std::string call = std::string("api/") + screen.call;
  Touch(screen.last);
  if (screen.then == Screen::GOES_ON) {
    WaitUntil([&] { return CountCalls(call) == 1; });
    app->stage.Wait(1);
  } else {
    WaitFor("タイトル");
    EXPECT_THAT(Texts(), Contains("日付が変わりました。\nタイトルに戻ります。"));
    EXPECT_EQ(CountCalls(call), 0);
    EXPECT_EQ(std::pair(Orbs(), PlayerOnServer().AmountOf(ZUVE_POINT, "通常")), std::pair(orbs, points));
    Touch("タイトル");
    WaitForScene("Title");
  }
  EXPECT_EQ(_refusals, 0);
  if (!screen.owed) return;
  EXPECT_TRUE(PlayerOnServer().presents.Any(
      [&](auto& present) { return present->Message == sandbox::UnclaimedMessage && present->ItemId == screen.owed; }));
}

INSTANTIATE_TEST_SUITE_P(Screens, TurningRoad,
                         testing::Combine(testing::ValuesIn(Screens),
                                          testing::Values(sandbox::Period::DAY, sandbox::Period::MONTH)),
                         [](auto& info) {
                           bool isDay = std::get<1>(info.param) == sandbox::Period::DAY;
                           return std::string(std::get<0>(info.param).name) + (isDay ? "Day" : "Month");
                         });

// Nor are orbs sold for an offer that has ended.
const Screen WithoutOrbs[] = {
    {.name = "Pass",
     .call = "special_pass/buy",
     .last = "_purchaseButton0",
     .open = &OffersRoad::OpenPasses,
     .lacksOrbs = true},
    {.name = "Stamina",
     .call = "user/stamina_buy",
     .last = "_orbUseButton",
     .open = &OffersRoad::OpenRecovery,
     .lacksOrbs = true},
    {.name = "SeasonPass",
     .call = "season_pass/premium_buy",
     .last = "購入",
     .open = &OffersRoad::OpenPremium,
     .lacksOrbs = true},
};

INSTANTIATE_TEST_SUITE_P(WithoutOrbs, TurningRoad,
                         testing::Combine(testing::ValuesIn(WithoutOrbs), testing::Values(sandbox::Period::DAY)),
                         [](auto& info) { return std::string(std::get<0>(info.param).name); });

TEST_F(OffersRoad, NoOrbsAreSoldForYesterdaysOffer) {
  StartAtHome();
  OpenShop();
  OpenShopSection("期間限定ショップ");
  LoseOrbs();
  PassToTurnOf(sandbox::Period::DAY);
  TouchOffer("旅人のパン");
  WaitFor("タイトル");
}

// ---- terms

// The client knows when the offer ends. That happens while the last question is open.
struct Term {
  const char* name;
  const char* call;
  const char* last;
  void (OffersRoad::*open)();
  void (*endAt)(std::uint64_t end) = nullptr;  // none: `open` has set an end

  friend void PrintTo(const Term& term, std::ostream* out) { *out << term.name; }
};

void EndTournamentAt(std::uint64_t end) { BattleArenaCommon::FindTournament("first_wind")->NodeInfo->EndDate = end; }
void EndTowerAt(std::uint64_t end) { MasterTower::Instance().Get("hoshimi")->End = static_cast<std::uint32_t>(end); }
void EndPassesAt(std::uint64_t end) {
  for (auto& sale : SpecialPassCommon::state->onSaleSpecialPassesList) sale->EndAt = end;
}
void EndDrawAt(std::uint64_t end) { GachaCommon::FindOrCreate()->LastOption->term.end = end; }
void EndRemediesAt(std::uint64_t end) {
  for (auto& row : MasterItemStamina::Instance().Records())
    MasterItemStamina::Instance().Get(row.Id)->End = static_cast<std::uint32_t>(end);
}
void WithdrawPasses(std::uint64_t) { SpecialPassCommon::state->onSaleSpecialPassesList.Clear(); }
void EndMissionsAt(std::uint64_t end) {
  for (auto& term : VeldenManager::state->missions->limitedMissions->LimitedMissionInfoList) term->End = end;
  sandbox::ServerSide side;
  for (auto& row : MasterGameMissionLimitedTerm::Instance().Records())
    MasterGameMissionLimitedTerm::Instance().Get(row.Id)->End = static_cast<std::uint32_t>(end);
}

const Term Terms[] = {
    {"Shop", "shop/purchase/item", "_btnConfirm", &OffersRoad::OpenEndingShop},
    {"Draw", "gacha/execute", "ガチャを引く", &OffersRoad::OpenDraw, EndDrawAt},
    {"Pass", "special_pass/buy", "購入する", &OffersRoad::OpenPass, EndPassesAt},
    {"WithdrawnPass", "special_pass/buy", "購入する", &OffersRoad::OpenPass, WithdrawPasses},
    {"SeasonPass", "season_pass/premium_buy", "購入する", &OffersRoad::OpenSeasonPass, EndTournamentAt},
    {"Plays", "quest/buildup/add", "_useButton", &OffersRoad::OpenPlays, EndTournamentAt},
    {"Missions", "game_mission/receive_multi", "一括受け取り", &OffersRoad::OpenLimitedMissions, EndMissionsAt},
    {"StaminaItem", "user/stamina_item_use", "_useButton", &OffersRoad::OpenStaminaItem, EndRemediesAt},
    {"Likes", "tower/support/execute", "_recoveryButton", &OffersRoad::OpenLikes, EndTowerAt},
};

class EndingRoad : public OffersRoad, public testing::WithParamInterface<Term> {};

TEST_P(EndingRoad, NothingIsSentForItAndItIsOfferedNoLonger) {
  const Term& term = GetParam();
  (this->*term.open)();
  WaitFor(term.last);
  std::uint64_t end = DateTime::Now().unixSeconds + EndsIn;
  if (term.endAt) term.endAt(end);
  PassUntil(end + 1);
  std::uint32_t orbs = Orbs();
  Touch(term.last);
  WaitToRead("期間が終了しました。");
  Touch("閉じる");
  app->stage.Wait(1);
  EXPECT_FALSE(IsTouchable(term.last));
  EXPECT_EQ(CountCalls(std::string("api/") + term.call), 0);
  EXPECT_EQ(Orbs(), orbs);
}

INSTANTIATE_TEST_SUITE_P(Terms, EndingRoad, testing::ValuesIn(Terms),
                         [](auto& info) { return std::string(info.param.name); });

TEST_F(OffersRoad, APriceWithoutThePassIsAskedAnew) {
  std::uint64_t end = 0;
  StartAtHome([&](SandboxPlayer& player) {
    end = sandbox::Now() + 3600;
    player.passes.Add(New<sandbox::SpecialPass>("kazami", end));
  });
  OpenShop();
  OpenShopSection("Zuveポイント交換所");
  TouchOffer("ガチャチケット");
  WaitFor("_btnConfirm");
  std::uint32_t points = PlayerOnServer().AmountOf(ZUVE_POINT, "通常");
  PassUntil(end + 1);
  Touch("_btnConfirm");
  WaitToRead("価格が変わりました。\nもう一度ご確認ください。");
  EXPECT_EQ(CountCalls("api/shop/purchase/item"), 0);
  TouchFrontmost("閉じる");
  WaitForOffers();
  TouchOffer("ガチャチケット");
  ConfirmPurchase();
  EXPECT_EQ(PlayerOnServer().AmountOf(ZUVE_POINT, "通常"), points - 30);
}

TEST_F(OffersRoad, NoStaminaIsSoldAfterTheTowersEnd) {
  ArriveInTower();
  Touch("_towerBreakPowerRecoveryButton");
  Touch("_orbUseButton");
  WaitFor("_useButton");
  std::uint32_t orbs = Orbs();
  EndTower();
  Touch("_useButton");
  WaitToRead("期間が終了しました。");
  Touch("閉じる");
  WaitUntil([this] { return !app->stage.IsShown("_useButton"); });
  WaitUntil([this] { return app->stage.IsShown("_orbUseButton") && !IsTouchable("_orbUseButton"); });
  Look("tower_stamina_over");
  app->stage.PressBack();
  WaitFor("_towerBreakPowerRecoveryButton");
  Touch("_towerBreakPowerRecoveryButton");
  Touch("OK");
  EXPECT_EQ(CountCalls("api/tower/stamina/buy"), 0);
  EXPECT_EQ(Orbs(), orbs);

  Touch("_raidButton");  // nor for its dragons
  WaitForScene("Raid");
  Touch("_battleButton");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains(HasSubstr("イベントが終了しているため")));
  Touch("OK");
  WaitForScene("Tower");
  EXPECT_EQ(CountCalls("api/raid/battle/start"), 0);
}

TEST_F(OffersRoad, NoDragonIsFoughtWhereTheTowerHasEndedMeanwhile) {
  ArriveInTower();
  Touch("_raidButton");
  WaitForScene("Raid");
  WaitFor("_battleButton");
  TowerCommon::state->ChosenSupportParty = nullptr;
  TowerCommon::state->IsSupportPartyChosen = true;
  Touch("_battleButton");
  WaitFor("いいえ");
  EndTower();
  TouchFrontmost("バトル開始");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains(HasSubstr("イベントが終了しているため")));
  Touch("OK");
  WaitForScene("Tower");
  EXPECT_EQ(CountCalls("api/raid/battle/start"), 0);
}

TEST_F(OffersRoad, EveryScreenCountsDownWhileItIsOpen) {
  StartAtHome();
  VeldenState& state = *VeldenManager::state;
  std::uint64_t end = DateTime::Now().unixSeconds + 4 * EndsIn + EndsIn / 2;
  auto expectToGoOn = [&](const char* text) {
    app->stage.Wait(0.5);
    auto shown = [&] { return app->stage.TextOf(*FindShown(app->stage.world, text).front()); };
    String before = shown();
    EXPECT_THAT(before.str(), HasSubstr("まで")) << text;
    PassUntil(DateTime::Now().unixSeconds + EndsIn);
    EXPECT_NE(shown(), before);
  };
  EndPassesAt(end);
  Touch("_specialPassButton");
  WaitFor("_activeEffectButton");
  expectToGoOn("_remainingSalesTimeText");
  TouchFrontmost("閉じる");

  for (auto& shop : state.shops->shopList) shop->EndDate = end;
  OpenShop();
  Touch("_itemButtonList3");
  WaitForFrontmost("ExchangeShopBanner");
  expectToGoOn("_blockRemainingTimeText");
  app->stage.PressBack();
  WaitFor("期間限定ショップ");

  GoByFooter("ガチャ");
  WaitForScene("Gacha");
  WaitFor("_emissionRateInfoButton");
  for (auto& banner : state.shops->gachaBanners) banner->EndDate = end;
  app->stage.Wait(1);
  expectToGoOn("_timeLimitText");
}

TEST_F(OffersRoad, TheTimeLeftGoesOnAndEnds) {
  StartAtHome();
  OpenShop();
  OpenShopSection("期間限定ショップ");
  std::uint64_t end = sandbox::Current(sandbox::Period::DAY).end + 1;
  for (auto [left, text] : {std::pair{7500, "更新まで2時間"}, {150, "更新まで2分"}, {-5, "更新まで0分"}}) {
    PassUntil(end - left);
    EXPECT_EQ(app->stage.TextOf("_remainingTimeText"), text);
  }
}

}  // namespace
}  // namespace velden
