// A seasoned player raises, changes, protects and sells accessories, also with servers that fail.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "client/testing/accessory_ways.h"
#include "client/testing/belongings.h"
#include "engine/ui/input/toggle.h"
#include "master/loading.h"
#include "state/holdings.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

class AccessoryRoad : public AccessoryWays {
 protected:
  using enum EnumItemType;

  void OpenFor(const char* menuButton, const String& accessoryId) {
    OpenAccessoryMenu(menuButton);
    Choose(accessoryId);
    Touch("決定");
  }
  void Confirm(const char* button) {
    Touch(button);
    Touch("_okButton");
  }
  void TouchInRow(int row, const char* button) {
    app->stage.Wait(0.3);
    app->stage.Tap(*OnTop("_blockItemObj").FindDeep("content")->Child(row)->FindDeep(button));
  }
  void TouchAccessoryTab() { app->stage.Tap(*OnTop("_tabs").Find("装飾品")); }
  void BackTo(const char* target) {
    app->stage.PressBack();
    WaitFor(target);
  }
  std::uint32_t Kurel() { return PlayerOnServer().AmountOf(CURRENCY, "クレル"); }
  String IdOf(const char* kind, int nth = 0) {
    for (auto& accessory : PlayerOnServer().accessories)
      if (accessory->masterId == kind && nth-- == 0) return accessory->id;
    return "";
  }
  static void WearOnFirstTag(SandboxPlayer& player, const char* id) {
    player.parties[0]->tags[0]->accessories.Add(New<CommonBoxAccessorySlot>(id, 1u));
  }
};

TEST_F(AccessoryRoad, TheSeasonedPlayerLooksAround) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  OpenAccessoryMenu();
  Look("accessory_menu");
  EXPECT_TRUE(IsTextShown("47/100"));
  Touch("_levelupButton");
  Look("accessory_select_none");
  EXPECT_FALSE(IsTouchable("決定"));
  Choose(IdOf("lullaby_bell", 2));
  Look("accessory_select");
  Touch("決定");
  WaitFor("強化する");
  Look("accessory_levelup_items");
  Touch("_helpButton");
  Look("accessory_help");
  BackTo("強化する");
  BackTo("決定");
  BackTo("_sellButton");
  Touch("_sellButton");
  for (const char* kind : {"ember_ring", "moon_mantle", "star_compass", "thunder_horn"}) Choose(IdOf(kind));
  Look("accessory_sell");
  for (const char* kind : {"ember_ring", "lullaby_bell", "star_compass"}) Choose(IdOf(kind, 1));
  Touch("売却する");
  Look("accessory_sell_confirm_many");
  BackTo("売却する");
  BackTo("_skillChangeButton");
  BackTo("_accessoryButton");
}

TEST_F(AccessoryRoad, ASkillThatHasLeftTheTablesHoldsNobodyUp) {
  StartWith({{"acc_pin", "feather_pin", 2}}, [](SandboxPlayer& player) {
    player.accessories[0]->passiveSkill = "last_years";
    WearOnFirstTag(player, "acc_pin");
  });
  OpenFor("_levelupButton", "acc_pin");
  WaitFor("強化する");
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

TEST_F(AccessoryRoad, ItemsRaiseAnAccessoryToItsHighestLevel) {
  StartWith({{"acc_pin", "feather_pin", 2}});
  std::uint32_t kurel = Kurel();
  OpenFor("_levelupButton", "acc_pin");
  WaitFor("強化する");
  EXPECT_TRUE(app->stage.IsShown("_rateMaxText")) << "as much is put in as makes it certain";
  EXPECT_EQ(TextOnTop("_costText"), "200") << "one large piece, in place of four small ones";
  TouchInRow(1, "_resetButton");
  TouchInRow(0, "_plusButton");
  EXPECT_EQ(TextOnTop("_rateText"), "25%");
  Touch("強化する");
  Look("accessory_levelup_confirm");
  EXPECT_TRUE(IsTextShown("以下の素材を消費して強化しますか？\n成功率：25%"));
  EXPECT_THAT(TextOnTop("_itemAmountsText").str(), testing::EndsWith("クレル ×200"));
  BackTo("強化する");
  TouchInRow(0, "_maxButton");
  EXPECT_TRUE(app->stage.IsShown("_rateMaxText"));
  EXPECT_EQ(TextOnTop("_costText"), "800");
  EXPECT_EQ(TextOnTop("_kurelAfterText"), ToText(kurel - 800));
  Touch("強化する");
  Look("accessory_levelup_confirm_items");
  Touch("_okButton");
  WaitUntil([this] { return app->stage.IsShown("_staging"); });
  app->stage.PressBack();
  bool hasToldLevel = false;
  Film("accessory_levelup", [&] {
    hasToldLevel |= app->stage.IsShown("_levelGains") && app->stage.TextOf("_levelGains/_afterText") == "3";
    return !app->stage.IsShown("_staging");
  });
  EXPECT_TRUE(hasToldLevel);
  EXPECT_EQ(AccessoryOnServer("acc_pin")->level, 3u);
  EXPECT_EQ(Kurel(), kurel - 800);
  EXPECT_EQ(PlayerOnServer().AmountOf(ACCESSORY_LEVEL_UP_ITEM, "polish_small"), 96u);
  EXPECT_EQ(TextOnTop("_levelText"), "Lv.3 / 4");
  EXPECT_TRUE(app->stage.IsShown("_rateMaxText"));

  TouchInRow(1, "_resetButton");
  EXPECT_FALSE(IsTouchable("強化する"));
  TouchInRow(1, "_plusButton");
  Confirm("強化する");
  SkipStaging();
  WaitUntil([this] { return IsTextShown("装飾品が選択されていません"); });
  EXPECT_EQ(AccessoryOnServer("acc_pin")->level, 4u);
  EXPECT_FALSE(IsTouchable("決定"));
  BackTo("_sellButton");
}

TEST_F(AccessoryRoad, AccessoriesAreUsedUpAfterWarnings) {
  StartWith({{"acc_ring", "ember_ring", 2},
             {"acc_boots", "gale_boots"},
             {"acc_fang", "wolf_fang"},
             {"acc_pin", "feather_pin"}},
            [](SandboxPlayer& player) { WearOnFirstTag(player, "acc_boots"); });
  OpenFor("_levelupButton", "acc_ring");
  WaitFor("強化する");
  TouchAccessoryTab();
  Look("accessory_levelup_other_tab");
  Touch("いいえ");
  WaitFor("強化する");
  EXPECT_TRUE(app->stage.IsShown("_rateMaxText"));
  TouchAccessoryTab();
  Touch("はい");
  for (const char* id : {"acc_boots", "acc_fang", "acc_pin"}) Choose(id);
  Look("accessory_levelup_accessories");
  EXPECT_EQ(TextOnTop("_nowSelectAmountText"), "2") << "at 100% no more can be chosen";

  Touch("強化する");
  Look("accessory_levelup_confirm");
  EXPECT_TRUE(app->stage.IsShown("_alertTextObj"));
  EXPECT_TRUE(IsTouchable("AccessoryThumbnail")) << "the materials are in view";
  Touch("_okButton");
  Touch("いいえ");
  Confirm("強化する");
  Touch("はい");
  SkipStaging();
  EXPECT_EQ(CountCalls("api/box/accessory/levelup"), 1);
  EXPECT_EQ(AccessoryOnServer("acc_ring")->level, 3u);
  EXPECT_EQ(PlayerOnServer().accessories.Count(), 2);
  EXPECT_EQ(VeldenManager::state->roster->partyList[0]->TagListArray[0]->AccessoryArray[0]->AccessoryId, "なし");
  BackTo("決定");
  EXPECT_EQ(TextOnTop("_levelText"), "Lv.3 / 10");
  EXPECT_EQ(TextOnTop("_nowPossessionAmountText"), "2");
}

TEST_F(AccessoryRoad, ALevelUpThatFailsCostsItsMaterialAndTheLastKurel) {
  StartWith({{"acc_ring", "ember_ring", 9}, {"acc_scarf", "red_scarf"}, {"acc_pin", "feather_pin"}},
            [](SandboxPlayer& player) {
              for (const char* id : {"polish_small", "polish_large"})
                player.Take({{ACCESSORY_LEVEL_UP_ITEM, id, player.AmountOf(ACCESSORY_LEVEL_UP_ITEM, id)}});
              player.Take({sandbox::Kurel(player.AmountOf(CURRENCY, "クレル") - 16000)});
            });
  OpenFor("_levelupButton", "acc_ring");
  WaitUntil([this] { return IsTextShown("強化アイテムがありません"); });
  app->stage.Wait(0.3);
  TouchAccessoryTab();
  Choose("acc_scarf");
  EXPECT_EQ(TextOnTop("_rateText"), "0%");
  Confirm("強化する");
  Film("accessory_levelup_failure", [this] { return IsTextShown("強化失敗…") && IsTextShown("総戦力"); });
  WaitUntil([this] { return !app->stage.IsShown("_staging"); });
  EXPECT_EQ(AccessoryOnServer("acc_ring")->level, 9u);
  EXPECT_FALSE(AccessoryOnServer("acc_scarf"));
  Choose("acc_pin");
  Look("accessory_levelup_short");
  EXPECT_TRUE(app->stage.IsShown("_costShortageText"));
  EXPECT_FALSE(IsTouchable("強化する"));
}

TEST_F(AccessoryRoad, ALevelUpIsPaidOnceWhateverFails) {
  StartWith({{"acc_pin", "feather_pin"}, {"acc_fang", "wolf_fang"}});
  std::uint32_t kurel = Kurel();
  OpenFor("_levelupButton", "acc_pin");
  WaitFor("強化する");
  TouchInRow(1, "_resetButton");
  TouchAccessoryTab();
  Choose("acc_fang");
  BreakCall("box/accessory/levelup");
  Confirm("強化する");
  CloseError();
  EXPECT_EQ(TextOnTop("_nowSelectAmountText"), "1");
  BackTo("決定");

  MendCall("box/accessory/levelup");
  BreakCall("user/resource");
  Touch("決定");
  WaitFor("強化する");
  TouchInRow(1, "_resetButton");
  TouchAccessoryTab();
  Choose("acc_fang");
  Confirm("強化する");
  CloseError();
  SkipStaging();
  app->stage.Wait(0.3);
  EXPECT_EQ(TextOnTop("_levelText"), "Lv.2 / 4");
  EXPECT_EQ(TextOnTop("_kurelNowText"), ToText(kurel - 100));
  EXPECT_TRUE(IsTextShown("選べる装飾品がありません"));
  EXPECT_FALSE(IsTouchable("強化する"));
  BackTo("決定");
}

TEST_F(AccessoryRoad, ASkillIsChangedUntilItIsTheBest) {
  StartWith({{"acc_fang", "wolf_fang"}, {"acc_scarf", "red_scarf"}});
  OpenAccessoryMenu("_skillChangeButton");
  Choose("acc_fang");
  Touch("_skillListButton");
  Look("accessory_skill_list");
  EXPECT_TRUE(IsTextShown("5.00%") && IsTextShown("30.00%") && !IsTextShown("50.00%"));
  BackTo("決定");
  Touch("決定");
  WaitFor("_changeBtn");
  app->stage.Drag(*OnTop("_sliderController").FindDeep("handle"), {900, 0});
  EXPECT_EQ(TextOnTop("_nowCountText"), "99");
  Look("accessory_skill_change");
  EXPECT_TRUE(IsTextShown("変異薬1個につき50.00%の確率で、特性は変わりません。"));

  for (int batch = 0; batch < 3 && AccessoryOnServer("acc_fang")->passiveSkill != "attack_4"; ++batch) {
    int held = static_cast<int>(PlayerOnServer().AmountOf(ACCESSORY_PASSIVE_CHANGE, "elixir_3"));
    Touch("_changeBtn");
    if (batch == 0) Look("accessory_skill_confirm");
    WaitUntil([this] { return IsTextShown("特性変化の確認"); }, 5);
    Touch("_okButton");
    Film("accessory_skill_change", [this] { return IsTouchable("OK") && IsTextShown("装飾品特性が変化しました"); });
    if (batch == 0) Look("accessory_skill_changed");
    int left = static_cast<int>(PlayerOnServer().AmountOf(ACCESSORY_PASSIVE_CHANGE, "elixir_3"));
    EXPECT_EQ(app->stage.TextOf("_costNum/value"), ToText(held - left));
    EXPECT_EQ(app->stage.TextOf("_returnNum/value"), ToText(std::min(held, 99) - (held - left)));
    BackTo("_helpButton");
  }
  Look("accessory_skill_top");
  EXPECT_EQ(TextOnTop("_cantChangeText"), "最上位の特性に達しました");
  EXPECT_FALSE(IsTouchable("_changeBtn"));
  BackTo("決定");
  EXPECT_EQ(TextOnTop("_passiveSkillText"), "与ダメ+6%");
}

TEST_F(AccessoryRoad, TheLastItemIsSpentOnceWhateverFails) {
  StartWith({{"acc_fang", "wolf_fang"}}, [](SandboxPlayer& player) {
    player.accessories[0]->passiveSkill = "attack_3";
    player.Take({{ACCESSORY_PASSIVE_CHANGE, "elixir_3", 99}});
    player.seed = 1;
  });
  OpenFor("_skillChangeButton", "acc_fang");
  BreakCall("box/accessory/skill_bulk");
  Confirm("_changeBtn");
  CloseError();
  BackTo("決定");

  MendCall("box/accessory/skill_bulk");
  BreakCall("user/resource");
  Touch("決定");
  Confirm("_changeBtn");
  CloseError();
  SkipStaging();
  Look("accessory_skill_unchanged");
  EXPECT_TRUE(IsTextShown("装飾品特性 変化なし"));
  BackTo("_helpButton");
  app->stage.Step(3);
  EXPECT_EQ(TextOnTop("_cantChangeText"), "★3秘石変異薬がありません");
  EXPECT_FALSE(IsTouchable("_changeBtn"));
}

TEST_F(AccessoryRoad, WhatIsProtectedLeavesTheSale) {
  StartWith({{"acc_ring", "ember_ring"}, {"acc_fang", "wolf_fang"}, {"acc_scarf", "red_scarf"}},
            [](SandboxPlayer& player) { WearOnFirstTag(player, "acc_fang"); });
  std::uint32_t kurel = Kurel();
  OpenAccessoryMenu("_sellButton");
  Choose("acc_ring");
  Choose("acc_fang");
  EXPECT_EQ(TextOnTop("_textNum"), "3400");

  OpenDetail(ThumbnailOf("acc_ring"));
  BreakCall("box/accessory/protect");
  Touch("_protectionToggle");
  CloseError();
  EXPECT_FALSE(app->stage.Get<Toggle>("_protectionToggle").IsOn());
  MendCall("box/accessory/protect");
  Touch("_protectionToggle");
  WaitUntil([this] { return IsTextShown("保護しました"); });
  Look("accessory_detail_protected");
  EXPECT_TRUE(AccessoryOnServer("acc_ring")->isProtected);
  BackTo("売却する");
  Choose("acc_ring");
  EXPECT_EQ(TextOnTop("_textNum"), "900");

  Touch("アイテム");
  TouchInRow(1, "_maxButton");
  Look("accessory_sell_items");
  EXPECT_EQ(TextOnTop("_nowSelectAmountText"), "50");
  Touch("売却する");
  Look("accessory_sell_confirm");
  EXPECT_FALSE(app->stage.IsShown("_alertTextObj"));
  Touch("_okButton");
  Touch("はい");
  Touch("閉じる");
  EXPECT_EQ(Kurel(), kurel + 900 + 49 * 100);
  EXPECT_EQ(PlayerOnServer().accessories.Count(), 2);
  app->stage.Wait(0.5);
  BackTo("_skillChangeButton");
  app->stage.Step(3);
  EXPECT_TRUE(IsTextShown("2/100"));
}

TEST_F(AccessoryRoad, ASaleIsMadeOnceWhateverFails) {
  constexpr std::uint32_t MostKurel = 999'999'999;
  StartWith({{"acc_fang", "wolf_fang"}}, [](SandboxPlayer& player) {
    WearOnFirstTag(player, "acc_fang");
    player.Give({{CURRENCY, "クレル", MostKurel - 1 - player.AmountOf(CURRENCY, "クレル")}});
  });
  OpenAccessoryMenu("_sellButton");
  Choose("acc_fang");
  BreakCall("box/accessory/sell");
  Confirm("売却する");
  Touch("はい");
  CloseError();
  EXPECT_FALSE(IsTextShown("売却しました。"));
  EXPECT_EQ(TextOnTop("_nowSelectAmountText"), "1");
  BackTo("_skillChangeButton");

  MendCall("box/accessory/sell");
  BreakCall("user/resource");
  Touch("_sellButton");
  Choose("acc_fang");
  Confirm("売却する");
  Touch("はい");
  CloseError();
  Touch("閉じる");
  app->stage.Wait(0.5);
  EXPECT_EQ(TextOnTop("_nowPossessionAmountText"), "0");
  EXPECT_FALSE(IsTouchable("売却する"));
  EXPECT_EQ(Holdings::GetItemAmount(CURRENCY, "クレル"), MostKurel);
  EXPECT_EQ(VeldenManager::state->roster->partyList[0]->TagListArray[0]->AccessoryArray[0]->AccessoryId, "なし");
}

TEST_F(AccessoryRoad, WhatWasSpentWithoutAnAnswerIsGone) {
  StartWith({{"acc_pin", "feather_pin"}, {"acc_fang", "wolf_fang"}, {"acc_scarf", "red_scarf"}},
            [](SandboxPlayer& player) { player.seed = 1; });
  OpenFor("_levelupButton", "acc_pin");
  WaitFor("強化する");
  TouchInRow(0, "_maxButton");
  Touch("強化する");
  LoseAnswerAndCancel("box/accessory/levelup", [this] { Touch("_okButton"); });
  EXPECT_EQ(AccessoryOnServer("acc_pin")->level, 2u);
  EXPECT_EQ(TextOnTop("_levelText"), "Lv.2 / 4");
  EXPECT_EQ(TextOnTop("_kurelNowText"), ToText(Kurel()));
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  BackTo("決定");
  BackTo("_skillChangeButton");

  OpenFor("_skillChangeButton", "acc_fang");
  Touch("_changeBtn");
  LoseAnswerAndCancel("box/accessory/skill_bulk", [this] { Touch("_okButton"); });
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  BackTo("決定");
  BackTo("_sellButton");

  Touch("_sellButton");
  Choose("acc_scarf");
  Touch("売却する");
  LoseAnswerAndCancel("box/accessory/sell", [this] { Touch("_okButton"); });
  EXPECT_TRUE(IsTextShown("売却しました。"));
  Touch("閉じる");
  WaitFor("アイテム");
  EXPECT_FALSE(IsTouchable("売却する"));
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(AccessoryRoad, AScreenExplainsItselfOnce) {
  StartWith({{"acc_fang", "wolf_fang"}});
  LocalSaveManager::Delete("contentFirstViewTutorial.dat");
  OpenFor("_skillChangeButton", "acc_fang");
  WaitFor("PopupWithImage/_buttonClose");
  WaitUntil([this] { return IsTextShown("特性を変える"); }, 5);
  Touch("PopupWithImage/_buttonClose");
  WaitFor("_changeBtn");
  BackTo("決定");
  Touch("決定");
  app->stage.Wait(1);
  EXPECT_TRUE(IsTouchable("_changeBtn"));
}

TEST_F(AccessoryRoad, ThePanelProtectsTheChosenOneWhichStaysChosen) {
  StartWith({{"acc_fang", "wolf_fang"}, {"acc_ring", "ember_ring"}});
  OpenAccessoryMenu("_levelupButton");
  Choose("acc_fang");
  for (bool isProtected : {true, false}) {
    Touch("_protectionToggle");
    WaitUntil([&] { return IsTextShown(isProtected ? "保護しました" : "解除しました"); });
    app->stage.Wait(0.4);
    EXPECT_EQ(AccessoryOnServer("acc_fang")->isProtected, isProtected);
    EXPECT_EQ(ThumbnailOf("acc_fang").FindDeep("_protectionObj")->activeSelf(), isProtected);
    EXPECT_TRUE(IsTouchable("決定"));
  }
  Film("accessory_protection", [this] { return !IsTextShown("解除しました"); });
}

}  // namespace
}  // namespace velden
