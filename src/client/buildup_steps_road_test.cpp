// A seasoned player raises a rider and a tavrin in every way: with plenty, with too little, and with failing servers.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "client/testing/belongings.h"
#include "client/testing/step_ways.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/popups/popup.h"
#include "frame/screens/open_list.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "roster/build_up/parts/stat_panels.h"
#include "state/holdings.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;

class BuildupStepsRoad : public StepWays {
 protected:
  using enum EnumItemType;

  void StartWith(const std::function<void(SandboxPlayer&)>& change = [](SandboxPlayer&) {}) {
    StartAs(SeasonedPlayer);
    app->server.game.Change([&](SandboxPlayer& player) {
      sandbox::Rider& aoi = *player.riders[0];
      aoi = {.id = aoi.id, .level = 30, .maxLevel = 40};
      player.tavrins[0]->level = 30;
      player.tavrins[0]->maxLevel = 40;
      change(player);
    });
    ArriveAtHome();
  }
  static void TakeAllBut(SandboxPlayer& player, EnumItemType type, const char* id, std::uint32_t amount) {
    player.Take({{type, id, player.AmountOf(type, id) - amount}});
  }
  static void ForgetExplanations() { LocalSaveManager::Delete("contentFirstViewTutorial.dat"); }
  void OpenByMenu(const char* door) {
    Touch("_partyButton");
    WaitFor("_autoEditButton");
    auto party = app->stage.Get<HorizontalScrollView>("PartyEdit/_scrollView").GetCurrentNodeObject();
    app->stage.Hold(*party->FindDeep("_controllers0")->FindDeep("_riderLongPressButton"), 1);
    WaitFor(door);
    Look("buildup_menu");
    Touch(door);
  }
  void OpenByList(const char* entry) {
    OpenBuildupEntry(entry);
    ChooseInGrid("_riderThumbnailListController", "アオイ");
    Look(Format("steps_riders{0}", entry).str());
    Touch("決定");
  }
  // The panel's numbers, as they are or as they will be.
  std::vector<std::string> PanelValues(const char* name) const {
    std::vector<std::string> values;
    for (auto* row : app->stage.Find("BuildupBreedLevelBreakSelect/_parameterCanvas").GetInChildren<StatChangeRow>()) {
      GameObject* text = row->gameObject().FindDeep(name);
      values.push_back(
          app->stage.TextOf(text->activeSelf() ? *text : *row->gameObject().FindDeep("_currentText")).str());
    }
    return values;
  }
  std::vector<std::string> ValuesAfterwards() const { return PanelValues("_afterText"); }
  std::vector<std::string> ValuesNow() const { return PanelValues("_currentText"); }
  std::string MaterialsIn(int slot) const {
    auto textOf = [&](const char* name) { return app->stage.TextOf(Format("_haveItemList{0}/{1}", slot, name)); };
    return Format("{0} of {1}", textOf("_needText"), textOf("_numText")).str();
  }

  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  sandbox::Rider& Aoi() { return *PlayerOnServer().riders[0]; }
  sandbox::Tavrin& Homura() { return *PlayerOnServer().tavrins[0]; }
  std::uint32_t AmountHeld(EnumItemType type, const char* id) {
    EXPECT_EQ(Holdings::GetItemAmount(type, id), PlayerOnServer().AmountOf(type, id)) << id;
    return PlayerOnServer().AmountOf(type, id);
  }
};

TEST_F(BuildupStepsRoad, ARiderRisesToHisCapAndBreaksIt) {
  StartWith([](SandboxPlayer& player) {
    player.riders[0]->level = 8;
    TakeAllBut(player, RIDER_GEM, "rider_aoi", 3);
  });
  std::uint32_t books = AmountHeld(MISC, "rider_book"), kurel = AmountHeld(CURRENCY, "クレル");
  OpenLevelBuildupOf("アオイ");
  Touch("_riderThumbnailController");
  Touch("決定");
  WaitForSteps();
  Look("steps_rider_level");
  EXPECT_FALSE(IsTouchable("強化する"));
  TouchStep(41);
  EXPECT_FALSE(IsTouchable("強化する")) << "it lies above the cap";

  TouchStep(10);
  Look("steps_rider_level_chosen");
  EXPECT_EQ(MaterialsIn(1), Format("4 of {0}", books).str());
  EXPECT_EQ(MaterialsIn(2), Format("1850 of {0}", kurel).str());
  auto before = ValuesNow(), promised = ValuesAfterwards();
  EXPECT_NE(promised, before);
  Touch("強化する");
  WaitFor("OK");
  Look("steps_confirm_level");
  EXPECT_THAT(Texts(), IsSupersetOf({ToText(books - 4).str(), ToText(kurel - 1850).str()}));
  app->stage.PressBack();
  WaitFor("強化する");
  EXPECT_EQ(CountCalls("api/box/rider/levelup"), 0);

  app->server.game.Change([](SandboxPlayer& player) { player.SendPresent({{STAMINA, "stamina_bread", 1}}, "贈り物"); });
  auto said = Raise("強化する");
  EXPECT_THAT(said, Contains("クレル")) << "the reward of level 10";
  EXPECT_THAT(said, testing::Not(Contains(HasSubstr("プレゼントボックス")))) << "another gift has come there meanwhile";
  EXPECT_EQ(Aoi().level, 10u);
  EXPECT_EQ(ValuesNow(), promised);
  EXPECT_EQ(AmountHeld(MISC, "rider_book"), books - 4);
  EXPECT_EQ(AmountHeld(CURRENCY, "クレル"), kurel - 1850 + 1000);
  EXPECT_EQ(VeldenManager::state->roster->partyList[0]->TagListArray[0]->Rider->Level, 10u);
  EXPECT_FALSE(IsTouchable("強化する"));
  Look("steps_rider_level_done");

  Touch("_limitBreakToggle");
  TouchStep(45);
  Look("steps_rider_cap");
  EXPECT_EQ(MaterialsIn(0), "2 of 100");
  EXPECT_EQ(MaterialsIn(1), "3 of 3");
  Touch("限界突破する");
  WaitFor("OK");
  Look("steps_confirm_cap");
  EXPECT_THAT(Texts(), Contains("宝珠不足分は、★3ライダー汎用宝珠から使用しています。"));
  Touch("キャンセル");
  Raise("限界突破する");
  EXPECT_EQ(Aoi().maxLevel, 45u);
  EXPECT_EQ(AmountHeld(RIDER_GEM, "rider_aoi"), 0u);
  EXPECT_EQ(AmountHeld(RIDER_COMMON_GEM, "rider_common_gem_3"), 98u);
  EXPECT_EQ(AmountHeld(MISC, "rider_book"), books - 14);

  Touch("_levelupToggle");
  TouchStep(45);
  promised = ValuesAfterwards();
  Raise("強化する");
  EXPECT_EQ(Aoi().level, 45u);
  EXPECT_EQ(ValuesNow(), promised);
  EXPECT_EQ(WrongBelongings(app->server.game), "");

  for (const char* screenBefore : {"_stableButton", "_tavrinFilterButton", "_breedBuildupButton"}) {
    app->stage.PressBack();
    WaitFor(screenBefore);
    app->stage.Wait(0.3);
  }
  EXPECT_EQ(OpenList::Names(), "");
}

TEST_F(BuildupStepsRoad, ALevelsRewardThatDoesNotFitIsSaidToLieInThePresentBox) {
  StartWith([](SandboxPlayer& player) {
    player.riders[0]->level = 19;
    player.Give({{STAMINA, "stamina_bread", 999}});
  });
  OpenLevelBuildupOf("アオイ");
  Touch("_riderThumbnailController");
  Touch("決定");
  WaitForSteps();
  TouchStep(20);
  EXPECT_THAT(Raise("強化する"), Contains(HasSubstr("プレゼントボックスに送られました。")));
}

TEST_F(BuildupStepsRoad, ATrueLimitBreakRaisesTheCeiling) {
  StartWith([](SandboxPlayer& player) { player.riders[0]->maxLevel = 60; });
  ForgetExplanations();
  OpenByList("_trueLimitBreakButton");
  Touch("PopupWithImage/_buttonClose");
  TouchStep(65);
  Look("steps_true_limit_break");
  EXPECT_THAT(Raise("真・限界突破する"), Contains("限界突破上限Lv\n60 → 65"));
  EXPECT_EQ(Aoi().trueBreaks, 1u);
  Touch("_helpButton");
  Touch("PopupWithImage/_buttonClose");

  Touch("_limitBreakToggle");
  TouchStep(62);
  Look("steps_true_caps");
  Raise("限界突破する");
  EXPECT_EQ(Aoi().maxLevel, 62u);
  EXPECT_EQ(AmountHeld(RIDER_TRUE_GEM, "rider_aoi"), 46u);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(BuildupStepsRoad, WhoHasNoTrueLimitBreakIsNotKeptWaitingForIt) {
  StartWith();
  OpenLevelBuildupOf("ミオ");
  Touch("_riderThumbnailController");
  Touch("決定");
  WaitForSteps();
  Touch("_trueLimitBreakToggle/Lock");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains("このライダーは、\n真・限界突破できません。"));
  Touch("OK");
  WaitForSteps();
}

TEST_F(BuildupStepsRoad, ATavrinRisesAndBreaksItsCap) {
  StartWith([](SandboxPlayer& player) { player.tavrins[0]->nickName = "<b>ほむ"; });
  std::uint32_t snacks = AmountHeld(MISC, "tavrin_snack");
  OpenByMenu("タヴリン強化");
  TouchStep(20);
  Look("steps_tavrin_long_skill");
  TouchStep(40);
  Look("steps_tavrin_level");
  EXPECT_FALSE(app->stage.IsShown("_trueLimitBreakToggle"));
  auto promised = ValuesAfterwards();
  std::uint32_t needed = std::stoul(MaterialsIn(1));
  Raise("強化する");
  EXPECT_EQ(Homura().level, 40u);
  EXPECT_EQ(ValuesNow(), promised);
  EXPECT_EQ(AmountHeld(MISC, "tavrin_snack"), snacks - needed);

  Touch("_limitBreakToggle");
  TouchStep(43);
  Look("steps_tavrin_cap");
  Raise("限界突破する");
  EXPECT_EQ(Homura().maxLevel, 43u);
  EXPECT_EQ(AmountHeld(TAVRIN_GEM, "★3_homura"), 47u);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(BuildupStepsRoad, PotentialGoesAsFarAsTheScales) {
  StartWith([](SandboxPlayer& player) {
    TakeAllBut(player, RIDER_SCALE, "rider_aoi", 5);
    TakeAllBut(player, RIDER_COMMON_SCALE, "rider_common_scale_3", 14);
  });
  ForgetExplanations();
  OpenBuildupEntry("_riderPotentialButton");
  ChooseInGrid("_riderThumbnailListController", "アオイ");
  Look("steps_potential_riders");
  Touch("表示切替");
  Look("steps_potential_riders_common");
  Touch("決定");
  Touch("PopupWithImage/_buttonClose");
  TouchStep(5);
  EXPECT_FALSE(IsTouchable("開花する")) << "28 scales are needed";
  TouchStep(4);
  Look("steps_potential");
  EXPECT_THAT(Texts(), IsSupersetOf({"ここまでの素材が不足", "初期SPアップ"}));
  auto promised = ValuesAfterwards();
  Raise("開花する");
  EXPECT_EQ(Aoi().potential, 4u);
  EXPECT_EQ(ValuesNow(), promised);
  EXPECT_EQ(AmountHeld(RIDER_SCALE, "rider_aoi"), 0u);
  EXPECT_EQ(AmountHeld(RIDER_COMMON_SCALE, "rider_common_scale_3"), 1u);
  Look("steps_potential_done");
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  app->stage.PressBack();
  WaitFor("表示切替");
  Look("steps_potential_riders_after");
}

TEST_F(BuildupStepsRoad, TrustCostsWhatItsConfirmationLists) {
  StartWith();
  std::uint32_t books = AmountHeld(MISC, "rider_book");
  SetRowText(MasterRiderCategory::Instance().Get("ren")->TrustReferenceCategory, "aoi");
  OpenByList("_trustBuildupButton");
  TouchStep(7);
  Look("steps_trust");
  EXPECT_EQ(MaterialsIn(3), Format("27000 of {0}", AmountHeld(CURRENCY, "クレル")).str());
  Touch("_sharersButton");
  WaitFor("閉じる");
  Look("steps_trust_riders");
  Touch("閉じる");

  auto promised = ValuesAfterwards();
  Touch("贈り物を贈る");
  WaitFor("OK");
  Look("steps_confirm_trust");
  EXPECT_THAT(Texts(), IsSupersetOf({"×13", "×27", "×27000"}));
  Touch("キャンセル");
  Raise("贈り物を贈る");
  EXPECT_EQ(Aoi().trust, 7u);
  EXPECT_EQ(ValuesNow(), promised);
  EXPECT_EQ(AmountHeld(MISC, "rider_book"), books - 13);
  EXPECT_EQ(AmountHeld(TRUST_GIFT, "aoi"), 23u);
}

TEST_F(BuildupStepsRoad, TrustAboveItsFirstLimitAddsAVoice) {
  StartWith([](SandboxPlayer& player) {
    player.riders[0]->trust = 13;
    TakeAllBut(player, TRUST_GIFT, "aoi", 20);
    TakeAllBut(player, COMMON_TRUST_GIFT, "common_trust_gift", 10);
  });
  OpenByMenu("信頼度");
  TouchStep(15);
  Look("steps_trust_voice");
  EXPECT_EQ(std::ranges::count(Texts(), "特別なボイス"), 1);
  Touch("贈り物を贈る");
  WaitFor("OK");
  Look("steps_confirm_common_gift");
  EXPECT_THAT(Texts(), Contains("不足分は、みんなへの花束から使用しています。"));
  Touch("キャンセル");
  Raise("贈り物を贈る");
  EXPECT_EQ(Aoi().trust, 15u);
  EXPECT_EQ(AmountHeld(COMMON_TRUST_GIFT, "common_trust_gift"), 1u);
}

TEST_F(BuildupStepsRoad, ALongListOfMaterialsScrollsAboveItsButtons) {
  StartWith();
  for (auto [cap, type, id] : {std::tuple(41u, MISC, "tavrin_snack"),
                               {42u, TRUST_GIFT, "aoi"},
                               {43u, TRUST_GIFT, "ren"},
                               {44u, RIDER_SCALE, "rider_aoi"}}) {
    auto row = MasterRiderLimitBreak::Instance().Get("stars_3", cap);
    row->ItemType1 = static_cast<std::uint32_t>(type);
    SetRowText(row->ItemId1, id);
    row->Amount1 = 1;
  }
  OpenByMenu("ライダー強化");
  TouchStep(50);
  Look("steps_rider_level_locked_skill");
  TouchStep(70);
  Look("steps_rider_level_beyond");
  Touch("_limitBreakToggle");
  TouchStep(45);
  Touch("限界突破する");
  WaitFor("OK");
  Look("steps_confirm_many");
  Touch("OK");
  SkipBuildupShow();
  EXPECT_EQ(Aoi().maxLevel, 45u);
}

TEST_F(BuildupStepsRoad, AFailureLeavesEveryWayOpenAndNothingIsPaidTwice) {
  StartWith();
  OpenByMenu("ライダー強化");
  Touch("_limitBreakToggle");
  TouchStep(42);
  BreakCall("box/rider/limit_break");
  Touch("限界突破する");
  Touch("_okButton");
  WaitUntil([&] { return Popup::IsAnyOpen(); });
  Touch("OK");
  WaitFor("限界突破する");
  EXPECT_EQ(Aoi().maxLevel, 40u);

  app->server.On("api/box/rider/limit_break", [this](const FakeCall& sent) {  // done, but the answer is lost
    app->server.Answer(sent);
    return FakeAnswer{.fault = FakeAnswer::DROPPED};
  });
  Touch("限界突破する");
  WaitFor("_okButton");
  Vector2 ok = app->stage.MiddleOf("_okButton");
  for (int tap = 0; tap < 3; ++tap) {
    app->stage.PressAt(ok);
    app->stage.Release();
  }
  WaitFor("リトライ");
  MendCall("box/rider/limit_break");
  Touch("リトライ");
  SkipBuildupShow();
  EXPECT_EQ(Aoi().maxLevel, 42u);
  EXPECT_EQ(AmountHeld(RIDER_GEM, "rider_aoi"), 48u);
  app->stage.PressBack();
  WaitForScene("Party");
}

TEST_F(BuildupStepsRoad, AStepIsReachedAlsoWithoutItsAnswerOrItsRefresh) {
  StartWith([](SandboxPlayer& player) { player.riders[0]->maxLevel = 60; });
  const struct {
    const char *door, *tab;
    std::uint32_t step;
    const char *decide, *call;
  } steps[] = {{"ライダー強化", "_levelupToggle", 32, "強化する", "box/rider/levelup"},
               {"ライダー強化", "_trueLimitBreakToggle", 65, "真・限界突破する", "box/rider/true_limit_break"},
               {"ライダー強化", "_limitBreakToggle", 61, "限界突破する", "box/rider/limit_break"},
               {"潜在能力", nullptr, 2, "開花する", "box/rider/potential_levelup"},
               {"信頼度", nullptr, 2, "贈り物を贈る", "box/rider/trust_levelup"},
               {"タヴリン強化", "_levelupToggle", 31, "強化する", "box/rider/tavrin/levelup"},
               {"タヴリン強化", "_limitBreakToggle", 41, "限界突破する", "box/rider/tavrin/limit_break"}};
  for (auto& each : steps) {
    SCOPED_TRACE(each.call);
    OpenByMenu(each.door);
    if (each.tab) Touch(each.tab);
    TouchStep(each.step);
    Touch(each.decide);
    LoseAnswerAndCancel(each.call, [this] { Touch("_okButton"); });
    SkipBuildupShow();
    app->stage.Wait(0.5);
    if (!IsTouchable("_itemTableController")) Touch(IsTouchable("OK") ? "OK" : "閉じる");
    WaitForSteps();
    EXPECT_EQ(WrongBelongings(app->server.game), "");
    TouchStep(each.step);
    EXPECT_FALSE(IsTouchable(each.decide));
    EXPECT_EQ(CountCalls(std::string("api/") + each.call), 1);

    if (each.step != 65) {
      BreakCall("user/resource");
      TouchStep(each.step + 1);
      Touch(each.decide);
      Touch("_okButton");
      Touch("OK");
      SkipBuildupShow();
      app->stage.Wait(0.5);
      if (!IsTouchable("_itemTableController")) Touch(IsTouchable("OK") ? "OK" : "閉じる");
      TouchStep(each.step + 1);
      EXPECT_FALSE(IsTouchable(each.decide));
      MendCall("user/resource");
    }
    app->stage.PressBack();
    WaitForScene("Party");
    app->stage.Wait(0.5);
    GoByFooter("_homeButton");
    SettleAtHome();
  }
}

TEST_F(BuildupStepsRoad, TheShownPowerIsThatOfThisBuildUp) {
  StartWith([](SandboxPlayer& player) { player.riders[0]->maxLevel = 60; });
  OpenByMenu("ライダー強化");
  Touch("_levelupToggle");
  for (bool isAnswered : {true, false}) {
    TouchStep(isAnswered ? 31 : 32);
    Touch("強化する");
    if (isAnswered)
      Touch("_okButton");
    else
      LoseAnswerAndCancel("box/rider/levelup", [this] { Touch("_okButton"); });
    WaitUntil([this] { return app->stage.IsShown("Sigil"); });
    Touch("_staging");
    WaitUntil([this] { return app->stage.IsShown("_levelupTextAnim"); });
    EXPECT_EQ(app->stage.IsShown("_beforePowerText"), isAnswered) << "what a lost answer has told, nobody knows";
    if (isAnswered) EXPECT_EQ(app->stage.TextOf("_maxPowerText"), ToText(PlayerOnServer().bestPower));
    WaitForSteps();
  }
}

TEST_F(BuildupStepsRoad, EditionsOfAPersonGrowInTrustTogether) {
  StartWith([](SandboxPlayer& player) { player.Give({{RIDER, "rider_aoi_5"}}); });
  OpenByList("_trustBuildupButton");
  TouchStep(3);
  Raise("贈り物を贈る");
  for (const char* edition : {"rider_aoi", "rider_aoi_5"}) EXPECT_EQ(Owned::Rider(edition)->Trust, 3u) << edition;
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  app->stage.PressBack();
  WaitFor("決定");
  app->stage.PressBack();
  Touch("_breedBuildupButton");
  ChooseInGrid("_riderThumbnailListController", "アオイ");
  Look("steps_editions");
}

TEST_F(BuildupStepsRoad, TrustIsNotOfferedAgainWhenOnlyTheRefreshFails) {
  StartWith([](SandboxPlayer& player) { player.Give({{RIDER, "rider_aoi_5"}}); });
  OpenByMenu("信頼度");
  TouchStep(2);
  BreakCall("user/resource");
  Touch("贈り物を贈る");
  Touch("_okButton");
  WaitUntil([&] { return Popup::IsAnyOpen(); });
  Touch("OK");
  SkipBuildupShow();
  EXPECT_EQ(Aoi().trust, 2u);
  EXPECT_EQ(Owned::Rider("rider_aoi_5")->Trust, 2u);
  TouchStep(2);
  EXPECT_FALSE(IsTouchable("贈り物を贈る"));
}

}  // namespace
}  // namespace velden
