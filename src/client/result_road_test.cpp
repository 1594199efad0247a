// What follows a battle: a first clear, a loss, a skip, an event's drops, and servers that fail meanwhile.
#include <gmock/gmock.h>

#include <filesystem>

#include "api/quest/battle_rewards.h"
#include "api/quest/quest_list.h"
#include "client/testing/belongings.h"
#include "client/testing/quest_ways.h"
#include "combat/core/kinds.h"
#include "engine/ui/text_element.h"
#include "frame/scenes/fade.h"
#include "frame/sprites/atlas_image.h"
#include "master/battle/blocks.h"
#include "master/quests/challenge_quests.h"
#include "master/quests/event_quests.h"
#include "master/quests/orders.h"
#include "master/quests/quest_rows.h"
#include "master/quests/story_quests.h"
#include "master/system/user.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "quest/tickets/ticket_modals.h"
#include "sandbox/player/clock.h"
#include "sandbox/player/progress.h"
#include "sandbox/rules/orders.h"
#include "state/content_release.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_skip_info.h"
#include "state/quests_state.h"
#include "state/roster/growth_rules.h"
#include "state/stamina.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

class ResultRoad : public QuestWays {
 protected:
  using enum EnumQuestCategory;
  static constexpr auto Hard1 = "第1章_バトルクエスト_1_H", Hard2 = "第1章_バトルクエスト_2_H";
  static constexpr auto SkipButton = "BattleResult/_skipButton";
  static constexpr auto Boss = "第2章_バトルクエスト_2_N";
  static constexpr auto Normal1 = "第1章_バトルクエスト_1_N", Vault = "ruins_silence_vault";

  static void NearNextLevel(SandboxPlayer& player) {
    std::uint32_t next = 0;
    for (std::uint32_t level = 1; level <= player.Level(); ++level)
      next += MasterUserLevelExp::Instance().Get(level)->Exp;
    player.exp = next - 25;
  }
  static void Weaken(SandboxPlayer& player) {
    for (auto& rider : player.riders) rider->level = 1;
    for (auto& tavrin : player.tavrins) tavrin->level = 1;
    for (int i : {1, 2}) *player.parties[0]->tags[i] = {};
  }
  static void Master(SandboxPlayer& player, EnumQuestCategory category, const char* questId) {
    player.quests.Add(New<sandbox::ClearedQuest>(category, questId, 1u, 0b111u));
  }

  void StartWith(const std::function<void(SandboxPlayer&)>& change) {
    StartAs(SeasonedPlayer);
    app->server.game.Change(change);
    ArriveAtHome();
  }
  void Fight(EnumQuestCategory category, const char* questId) {
    TouchQuest(category, questId);
    StartOpenedQuest();
    FightBattle();
  }
  void Skip(EnumQuestCategory category, const char* questId) {
    TouchQuest(category, questId);
    Touch("スキップ");
    Touch("_decideButton");
  }

  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }
  String SceneName() const { return app->stage.world.activeScene().name; }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
};

TEST_F(ResultRoad, NewsThatCannotComeHoldNobodyOnHisWay) {
  StartWith([](SandboxPlayer&) {});
  auto leaveBy = [this](const char* button) {
    VeldenManager::state->rewardsAreMissing.Mark();  // of missions: they are fetched on the way out
    BreakCall("user/resource");
    Touch(button);
    Touch("OK");
    MendCall("user/resource");
  };
  TouchQuest(STORY_QUEST, Normal1);
  WaitFor("出撃準備");
  app->stage.Wait(2);  // a touch on the start doesn't count before the parties have come
  leaveBy("_staminaStartButton");
  FightBattle();
  PageThroughResult();
  leaveBy("クエスト一覧");
  WaitForList();
}

TEST_F(ResultRoad, AFirstClearLevelsUpAndOpensTheNextQuest) {
  StartWith(NearNextLevel);
  std::uint32_t exp = PlayerOnServer().exp;
  Fight(STORY_QUEST, Hard1);

  WaitFor(SkipButton);
  EXPECT_EQ(TextOf("_lvText"), "30");
  EXPECT_EQ(TextOf("_nextLvupExpText"), "25");
  WaitUntil([&] { return app->stage.IsShown("_lvupPopup"); });
  Look("result_level_up");
  EXPECT_EQ(TextOf("_newLvText"), "31");
  EXPECT_EQ(TextOf("_afterStaminaText"), ToText(PlayerOnServer().stamina));
  app->stage.PressBack();  // goes on, as a tap does
  WaitFor("_okButton");
  Look("result_experience");
  EXPECT_EQ(TextOf("_expGauge/_getExpText"), Format("+{0}", PlayerOnServer().exp - exp));
  EXPECT_THAT(Texts(), IsSupersetOf({"草原のぷるり", "Hard", "ミッションリスト"}));

  app->stage.PressBack();  // pages on, as OK does
  WaitUntil([&] { return app->stage.IsShown("タヴリン熟練度") && IsTouchable("_okButton"); });
  Look("result_proficiency");
  EXPECT_THAT(Texts(), IsSupersetOf({"ホムラ", "+60"}));

  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("初回クリア報酬") && IsTouchable("_okButton"); });
  Look("result_first_rewards");
  EXPECT_THAT(Texts(), Contains("ミッション１クリア報酬"));

  Touch("_okButton");
  WaitFor("クエスト一覧");
  Look("result_drops");
  EXPECT_THAT(Texts(), IsSupersetOf({"クレル報酬", "ランダムドロップ報酬"}));
  EXPECT_THAT(Texts(), Not(Contains("初回クリア報酬")));
  EXPECT_EQ(TextOf("_afterStamina"), ToText(PlayerOnServer().stamina - 10));

  Touch("クエスト一覧");
  WaitForList();
  EXPECT_FALSE(PlayerOnServer().run);
  Touch("ふくらむ群れ");
  WaitFor("出撃準備");
}

TEST_F(ResultRoad, ADailyQuestLeadsBackToItsListAndTheMapThenAnnouncesTheNewChapter) {
  StartWith(
      [](SandboxPlayer& player) { player.quests.RemoveAll([](auto& quest) { return quest->id.Contains("第2章"); }); });
  Fight(DAILY_QUEST, "daily_book_normal");
  PageThroughResult();
  ForgetStoryNews();
  Touch("クエスト一覧");
  WaitForList();
  EXPECT_THAT(Texts(), Contains("修練の書をさがせ"));
  for (int list = 0; list < 3; ++list) {
    app->stage.PressBack();
    app->stage.Wait(0.6);
  }
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains("第2章が解放されました。"));
}

TEST_F(ResultRoad, NewsComeInTurnFromProficiencyToAnEggToAFeature) {
  StartWith([](SandboxPlayer& player) {
    player.quests.Add(New<sandbox::ClearedQuest>(STORY_QUEST, Hard1, 1u));
    player.items.RemoveAll([](auto& item) { return item->type == EnumItemType::TAVRIN_EGG && item->id == "★4_iwao"; });
    for (auto& kind : player.proficiencies)
      kind->exp = kind->category == "hayate" ? 0 : GrowthRules::ExpForProficiency(kind->category, 10) - 10;
  });
  app->server.game.Change([](SandboxPlayer&) {
    auto& gifts = MasterQuestStoryRewardFix::Instance();
    for (auto& gift :
         gifts.AllWhere([](auto& row) { return row.Id == "feathers" && row.ItemId == "tavrin_feather"; })) {
      gift->ItemType = static_cast<std::uint32_t>(EnumItemType::TAVRIN_EGG);
      gift->Amount = 1;
      SetRowText(gift->ItemId, "★4_iwao");
    }
  });
  ContentRelease::SetStage("チャレンジクエスト", 0);  // not yet announced
  Fight(STORY_QUEST, Hard2);
  Touch(SkipButton);
  Touch("_okButton");
  for (const char* name : {"ホムラ", "シズク"}) {
    WaitUntil([&] { return app->stage.IsShown("タヴリン譲渡フリー"); });
    EXPECT_THAT(Texts(), Contains(HasSubstr(Format("熟練度Lvが10に到達したため、\n{0}を", name).str())));
    Touch("閉じる");
    app->stage.Wait(0.3);
  }
  WaitFor("閉じる");
  EXPECT_THAT(Texts(),
              Contains("2種のタヴリンが\nタヴリン熟練度Lv.10に到達したため\n熟練度Lvの上限が\n「15」に上がりました。"));
  Look("result_proficiency_cap");
  Touch("閉じる");
  Touch("_okButton");
  EXPECT_EQ(CountCalls("api/proficiency/tavrin_proficiency/view_limit_release"), 1);
  WaitUntil([&] { return app->stage.IsShown("解放！") && IsTouchable("_okButton"); });
  Look("result_true_limit_break");

  Touch("_okButton");
  Touch("_btnSkip");
  WaitUntil([&] { return app->stage.IsShown("_tapHint"); });
  Look("result_egg");
  EXPECT_THAT(Texts(), IsSupersetOf({"イワオ", "4"}));
  Touch("_btnSkip");
  Touch("_okButton");

  WaitUntil([&] { return app->stage.IsShown("クエスト一覧") && !app->stage.IsShown(SkipButton); });
  app->stage.PressBack();  // does nothing before an announcement
  WaitUntil([&] { return app->stage.IsShown("チャレンジクエスト解放！"); });
  Touch("いいえ");
  WaitFor("クエスト一覧");
  EXPECT_EQ(CountCalls("api/quest/battle/result_end"), 0);
}

TEST_F(ResultRoad, AnEventAddsDropsAndTheQuestIsPlayedAgain) {
  StartWith([](SandboxPlayer& player) {
    for (auto* id : {"kazami_story_1", "kazami_story_2", "kazami_story_3"})
      player.quests.Add(New<sandbox::ClearedQuest>(EVENT_QUEST, id, 1u));
    sandbox::PlaceOrders(player,
                         {{static_cast<std::uint32_t>(EnumOrderType::EVENT), EVENT_QUEST, "kazami_hunt_normal"}});
  });
  auto snacks = [&] { return PlayerOnServer().AmountOf(EnumItemType::MISC, "tavrin_snack"); };
  std::uint32_t snacksBefore = snacks();
  Fight(EVENT_QUEST, "kazami_hunt_normal");
  WaitFor(SkipButton);
  // Two effects name the feathers, and the servers may list them more than once.
  auto ofTheWind = QuestFamily::Of(EVENT_QUEST).EventDrops("kazami")[2];
  ofTheWind->ItemType = static_cast<std::uint32_t>(EnumItemType::EVENT_POINT);
  SetRowText(ofTheWind->ItemId, "kazami_feather");
  auto added = QuestManager::Current()->AdditionalRewardList;
  auto addedFeathers = *added.Find([](auto& drop) { return drop->ItemId == "kazami_feather"; });
  std::uint32_t amount = addedFeathers->Amount;
  added.Add(New<CommonQuestRewardListContent>(addedFeathers->ItemType, "kazami_feather", 100u));
  PageThroughResult();
  Look("result_event_drops");
  EXPECT_THAT(Texts(), IsSupersetOf({"特性：祭りのおすそわけ", "特性：追い風の恵み"}));
  EXPECT_THAT(Texts(), Contains(HasSubstr(Format("×{0}", amount + 100).str())).Times(2));
  EXPECT_EQ(addedFeathers->Amount, amount);
  std::uint32_t orderedSnacks = (*QuestManager::Current()->OrderAdditionalRewardList.Find([](auto& drop) {
                                  return drop->ItemId == "tavrin_snack";
                                }))->Amount;
  EXPECT_EQ(snacks(), snacksBefore + 1 + orderedSnacks);
  EXPECT_THAT(Texts(), Contains(Format("×{0}", orderedSnacks).str()).Times(1));
  EXPECT_THAT(Texts(), Contains("スタミナ半減中！"));
  auto feathers = QuestManager::Current()->RandomRewardList[0];
  EXPECT_TRUE(feathers->IsSpecial);
  EXPECT_THAT(Texts(), Contains(HasSubstr(ToText(feathers->Amount).str())));

  Touch("スキップ");  // one mission isn't cleared yet
  Look("skip_locked");
  EXPECT_THAT(Texts(), Contains(HasSubstr("スキップを使えるようになります")));
  Touch("OK");

  BreakCall("quest/battle/start");
  Touch("もう一度挑戦");
  Touch("OK");
  app->stage.Wait(1);
  EXPECT_EQ(SceneName(), "QuestResult");
  MendCall("quest/battle/start");
  Touch("もう一度挑戦");
  WaitForScene("Battle");
  EXPECT_EQ(CountCalls("api/quest/battle/result_end"), 1);
  EXPECT_EQ(PlayerOnServer().run->questId, "kazami_hunt_normal");
}

TEST_F(ResultRoad, WhatAQuestOpensInAnExchangeIsOpenAtOnce) {
  StartWith(
      [](SandboxPlayer& player) { player.quests.RemoveAll([](auto& quest) { return quest->id == "tavrin_get_1"; }); });
  Fight(EVENT_QUEST, "tavrin_get_1");
  PageThroughResult();
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(ResultRoad, APassAddsProficiencyKurelAndDropsAndABossIsRewarded) {
  StartWith([](SandboxPlayer& player) {
    player.passes.Add(New<sandbox::SpecialPass>("kazami", sandbox::Now() + 10 * sandbox::Day));
  });
  std::uint32_t kurel = PlayerOnServer().AmountOf(EnumItemType::CURRENCY, "クレル");
  Skip(STORY_QUEST, Boss);
  Touch(SkipButton);
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("タヴリン熟練度") && IsTouchable("_okButton"); });
  Look("result_pass_proficiency");
  EXPECT_THAT(TextOf("_specialPassEffectText").str(), HasSubstr("1.5"));
  PageThroughResult();
  Look("result_pass_drops");
  std::uint32_t extra = QuestManager::Current()->SpecialPassKurelAmount;
  EXPECT_GT(extra, 0u);
  EXPECT_NEAR(PlayerOnServer().AmountOf(EnumItemType::CURRENCY, "クレル") - kurel, 3 * extra, 1);
  EXPECT_THAT(Texts(), IsSupersetOf({Format("×{0}", extra).str(), std::string("撃破報酬")}));
}

TEST_F(ResultRoad, ProficiencyCountsOnceTheFacesHaveCome) {
  StartWith([](SandboxPlayer&) {});
  Fight(STORY_QUEST, Hard1);
  Touch(SkipButton);
  WaitFor("_okButton");
  ResourceManager::Instance()->ReleaseWholeAssetCache();
  Touch("_okButton");
  auto arrivals = std::exchange(app->stage.world.atInput, {});  // holds back workers' results, too
  app->stage.Wait(4);
  EXPECT_THAT(Texts(), Not(Contains("+60")));
  app->stage.world.atInput = arrivals;
  WaitFor("_okButton");
  EXPECT_THAT(Texts(), Contains("+60"));
}

TEST_F(ResultRoad, ANewDayIsToldBeforeItsOwnPlaysAreSold) {
  StartWith([](SandboxPlayer& player) {
    auto node = QuestFamily::Of(DAILY_QUEST).GetNode("daily_book");
    sandbox::TakePlays(player, DAILY_QUEST, *node, sandbox::PlaysOf(player, DAILY_QUEST, *node).remaining - 1);
  });
  Fight(DAILY_QUEST, "daily_book_normal");
  PageThroughResult();
  Touch("もう一度挑戦");
  Touch("はい");
  Touch("_orbUseButton");
  WaitFor("追加する");
  app->stage.world.startedAt += std::int64_t{sandbox::Day} * 1000;
  Touch("追加する");
  Touch("タイトル");
  WaitForScene("Title");
  EXPECT_EQ(CountCalls("api/quest/buildup/add"), 0);
}

TEST_F(ResultRoad, ANewDayIsToldBeforeThePassForItsOwnSkipsIsOffered) {
  StartWith([](SandboxPlayer& player) { player.AddCount("skips", sandbox::Period::DAY, 30); });
  TouchQuest(STORY_QUEST, Normal1);
  WaitFor("スキップ");
  app->stage.world.startedAt += std::int64_t{sandbox::Day} * 1000;
  Touch("スキップ");
  Touch("タイトル");
  WaitForScene("Title");
}

TEST_F(ResultRoad, ANewDayIsToldBeforeASkipWhoseResultNobodyWouldSee) {
  for (bool isWindowOpen : {false, true}) {
    SCOPED_TRACE(isWindowOpen);
    StartWith([](SandboxPlayer&) {});
    TouchQuest(STORY_QUEST, Normal1);
    WaitFor("スキップ");
    if (isWindowOpen) {
      Touch("スキップ");
      WaitFor("_decideButton");
    }
    app->stage.world.startedAt += std::int64_t{sandbox::Day} * 1000;
    Touch(isWindowOpen ? "_decideButton" : "スキップ");
    Touch("タイトル");
    WaitForScene("Title");
    EXPECT_EQ(CountCalls("api/quest/battle/skip"), 0);
  }
}

TEST_F(ResultRoad, ANewDayIsToldBeforeAQuestCostsMoreThanItsOrderHadPromised) {
  for (bool isAgain : {false, true}) {
    SCOPED_TRACE(isAgain);
    StartWith(
        [](SandboxPlayer& player) { sandbox::PlaceOrders(player, {{player.orders[0]->type, STORY_QUEST, Normal1}}); });
    TouchQuest(STORY_QUEST, Normal1);
    if (isAgain) {
      StartOpenedQuest();
      FightBattle();
      PageThroughResult();
    }
    const char* start = isAgain ? "もう一度挑戦" : "バトル開始";
    WaitFor(start);
    app->stage.Wait(1);  // the detail becomes ready
    app->stage.world.startedAt += std::int64_t{sandbox::Day} * 1000;
    Touch(start);
    Touch("タイトル");
    WaitForScene("Title");
    EXPECT_EQ(CountCalls("api/quest/battle/start"), isAgain);
  }
}

TEST_F(ResultRoad, ALostBattleIsTriedAgainOnceTheServersAnswer) {
  StartWith([](SandboxPlayer& player) {
    Weaken(player);
    player.TakeStamina(player.Stamina().amount - 15);
  });
  ShowBattles();
  Fight(STORY_QUEST, Hard1);
  WaitFor("もう一度挑戦");
  Look("result_lost");
  EXPECT_FALSE(PlayerOnServer().run);
  EXPECT_EQ(TextOf("_afterStamina"), "不足 5");
  EXPECT_TRUE(app->stage.IsShown("_powerBlock"));

  Touch("もう一度挑戦");
  Touch("はい");
  for (const char* step : {"_itemUseButton", "回復する", "OK"}) Touch(step);
  WaitFor("_itemUseButton");
  Touch("閉じる");
  WaitFor("もう一度挑戦");
  std::uint32_t stamina = PlayerOnServer().stamina;
  EXPECT_EQ(TextOf("_afterStamina"), ToText(stamina - 10));

  BreakCall("quest/battle/start");
  Touch("もう一度挑戦");
  Touch("OK");
  WaitFor("もう一度挑戦");
  app->stage.Wait(1);
  EXPECT_THAT(Texts(), Contains("QUEST FAILED"));
  EXPECT_EQ(CountCalls("api/kpi/hint"), 0);

  MendCall("quest/battle/start");
  Touch("もう一度挑戦");
  WaitUntil([&] { return CountCalls("api/kpi/hint") == 1; });
  ASSERT_TRUE(PlayerOnServer().run);
  EXPECT_EQ(PlayerOnServer().stamina, stamina - 10);
}

TEST_F(ResultRoad, WhatAQuestOpensAtAnExchangeIsTold) {
  StartWith([](SandboxPlayer&) {});
  Fight(EVENT_QUEST, "tavrin_get_1");
  WaitUntil([this] {
    for (const char* way : {SkipButton, "_btnSkip", "_okButton"})
      if (IsTouchable(way)) app->stage.Tap(way);
    return app->stage.IsShown("ExchangeReleaseModal");
  });
  Look("result_exchange_offer");
  EXPECT_THAT(Texts(), Contains("「★3シズクのタマゴ」"));
  Touch("閉じる");
  WaitUntil([this] { return IsTouchable("クエスト一覧"); });
  EXPECT_FALSE(app->stage.IsShown("ExchangeReleaseModal"));
}

// Books alone can't raise anybody.
TEST_F(ResultRoad, ADefeatAdvisesWhatThePartyCanPay) {
  for (bool hasKurel : {true, false}) {
    StartWith([=](SandboxPlayer& player) {
      Weaken(player);
      if (!hasKurel) player.items.RemoveAll([](auto& item) { return item->type == EnumItemType::CURRENCY; });
    });
    Fight(STORY_QUEST, Hard1);
    WaitFor("もう一度挑戦");
    Look(hasKurel ? "result_lost_with_books" : "result_lost_without_kurel");
    EXPECT_THAT(TextOf("_growthText").str(), HasSubstr(hasKurel ? "「修練の書」" : "クレルが足りません。"));
  }
}

TEST_F(ResultRoad, WhoLostOnTheAutoWithoutSkillsHearsOfTheOther) {
  for (auto type : {AUTO_TYPE::AUTO_ATTACK, AUTO_TYPE::AUTO_SKILL}) {
    StartWith(Weaken);
    auto settings = UserLocalData::Load();
    settings->AutoType = static_cast<std::uint32_t>(type);
    UserLocalData::Save(settings);
    Fight(STORY_QUEST, Hard1);
    WaitFor("もう一度挑戦");
    if (type == AUTO_TYPE::AUTO_ATTACK) Look("result_lost_without_skills");
    EXPECT_EQ(app->stage.IsShown("_skillAutoAdvice"), type == AUTO_TYPE::AUTO_ATTACK);
  }
}

TEST_F(ResultRoad, WhoGrowsAfterADefeatComesBackToTheLostFight) {
  StartWith(Weaken);
  Fight(STORY_QUEST, Hard1);
  WaitFor("もう一度挑戦");
  Touch("_buildupButton");
  WaitForScene("Buildup");
  WaitFor("_breedBuildupButton");
  app->stage.PressBack();
  WaitForList();
  EXPECT_THAT(Texts(), Contains("草原のぷるり"));
}

TEST_F(ResultRoad, ALentPartyIsNotMeasuredByThePlayersOwn) {
  constexpr auto Trial = "kazami_trial";
  auto showsRedPower = [this](const String& below) {
    return std::ranges::any_of(app->stage.Find(below).GetInChildren<TextElement>(), [](auto* text) {
      return text->gameObject().name == "_combatPowerText" && !(text->color == Color{1, 1, 1, 1});
    });
  };
  StartWith(Weaken);
  String banner = GoToQuest(EVENT_QUEST, Trial);
  EXPECT_FALSE(showsRedPower(banner));
  Touch(banner.str().c_str());
  WaitFor("バトル開始");
  Look("quest_detail_lent_party_of_the_weak");
  EXPECT_FALSE(showsRedPower("BattleQuestDetail/_partyScroll"));

  app->server.game.Change([](SandboxPlayer&) {
    for (auto& wave : MasterBattleBlockSet::Instance().AllWhere([](auto& row) { return row.Id == Trial; }))
      wave->ParamRate = wave->HpRate = 10'000'000;
  });
  ShowBattles();  // it stays in sight behind its result
  StartOpenedQuest();
  EXPECT_EQ(QuestManager::Current()->NameOfPrice(), "") << "a retreat would lose nothing";
  FightBattle();
  WaitFor("もう一度挑戦");
  Look("result_lost_with_lent_party");
  EXPECT_THAT(Texts(), Contains("QUEST FAILED"));
  EXPECT_FALSE(app->stage.IsShown("_powerBlock"));
  EXPECT_FALSE(app->stage.IsShown("_partyButton")) << "it would change nothing";
}

TEST_F(ResultRoad, AWonBattleWithALentPartySpeaksOnlyOfRewards) {
  StartWith([](SandboxPlayer&) {});
  Fight(EVENT_QUEST, "kazami_trial");
  WaitFor("クエスト一覧");
  Look("result_won_with_lent_party");
  EXPECT_THAT(Texts(), Contains("初回クリア報酬"));
}

TEST_F(ResultRoad, ALentPartyIsPromisedNoBonusOfAnEventAndStandsInTheResult) {
  constexpr auto Trial = "kazami_trial";
  StartWith([](SandboxPlayer& player) {
    Master(player, EVENT_QUEST, Trial);
    std::swap(player.parties[0]->tags[0], player.parties[0]->tags[1]);  // the lent one is led by Aoi, too
  });
  auto row = MasterQuestEventQuest::Instance().Get(Trial);
  SetRowText(row->MasterAddDropRewardId, "kazami");
  SetRowText(row->MasterRewardRandomGroupId1, "feathers");
  auto expectNoBonus = [this] {
    EXPECT_THAT(Texts(), Not(Contains(testing::AnyOf(HasSubstr("特性："), HasSubstr("特攻"), HasSubstr("増量")))));
  };
  TouchQuest(EVENT_QUEST, Trial);
  Touch("報酬");
  Look("quest_detail_lent_party_rewards");
  EXPECT_THAT(Texts(), Contains("ランダムドロップ報酬"));
  expectNoBonus();

  Touch("スキップ");
  Touch("_decideButton");
  PageThroughResult();
  Look("result_skipped_with_lent_party");
  expectNoBonus();
  EXPECT_THAT(app->stage.Get<AtlasImage>("_leaderRiderImg").sprite->name.str(), HasSubstr("pl_001_001"));
}

TEST_F(ResultRoad, ALostTicketQuestOffersStaminaWhereOnlyThatIsShort) {
  StartWith(Weaken);
  TouchQuest(CHALLENGE_QUEST, Vault);
  StartOpenedQuest();
  FightBattle();
  WaitFor("もう一度挑戦");
  MasterQuestChallengeQuest::Instance().Get(Vault)->StaminaCost = 900;  // as at a campaign's end
  Touch("もう一度挑戦");
  WaitUntil([&] { return app->stage.IsShown("スタミナ不足"); });
  Touch("はい");
  WaitFor("_itemUseButton");
  Touch("閉じる");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);

  WaitFor("クエスト一覧");
  app->stage.Wait(0.5);
  app->stage.PressBack();
  WaitForList();
}

TEST_F(ResultRoad, ALostDailyQuestOffersPlaysWhereItTookTheLast) {
  StartWith([](SandboxPlayer& player) {
    Weaken(player);
    for (const char* easier : {"daily_book_normal", "daily_book_normal_2", "daily_book_hard"})
      Master(player, DAILY_QUEST, easier);
    auto node = QuestFamily::Of(DAILY_QUEST).GetNode("daily_book");
    sandbox::TakePlays(player, DAILY_QUEST, *node, sandbox::PlaysOf(player, DAILY_QUEST, *node).remaining - 1);
  });
  Fight(DAILY_QUEST, "daily_book_maniac");
  Touch("もう一度挑戦");
  WaitUntil([&] { return app->stage.IsShown("受注可能回数不足"); });
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
}

TEST_F(ResultRoad, TheLastTicketIsSkippedInACampaignAndFindsAShakingEgg) {
  StartWith([](SandboxPlayer& player) {
    NearNextLevel(player);
    Master(player, CHALLENGE_QUEST, Vault);
    constexpr auto Ticket = EnumItemType::QUEST_TICKET;
    player.Take({{Ticket, "ruins_key", player.AmountOf(Ticket, "ruins_key") - 1}});
  });
  Skip(CHALLENGE_QUEST, Vault);
  WaitUntil([&] { return app->stage.IsShown("_lvupPopup"); });
  EXPECT_EQ(TextOf("_newLvText"), "31");
  SetRowText(MasterTavrinCategory::Instance().Get("yoru")->UiDisplayType, "shake");
  QuestManager::Current()->NewEggIdRandomRewardList = {"★5_yoru"};
  app->stage.Wait(3);
  Touch(SkipButton);
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("タヴリン熟練度") && IsTouchable("_okButton"); });
  Look("result_proficiency_campaign");
  EXPECT_EQ(TextOf("_proficiencyEffectText"), "期間限定！タヴリン熟練度が<color=raised>1.5</color>倍");
  EXPECT_THAT(Texts(), Contains("+120"));

  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("_tapHint"); });
  Look("result_shaking_egg");
  EXPECT_THAT(Texts(), Contains("笛をもらった！"));
  PageThroughResult();
  Touch("もう一度挑戦");
  Look("result_no_ticket");
  EXPECT_TRUE(app->stage.world.FindAll<TicketShortageModal>().size());
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 0);
}

TEST_F(ResultRoad, TheLastPlayAndTheLastSkipAreSpent) {
  constexpr auto Daily = "daily_book_normal";
  StartWith([](SandboxPlayer& player) {
    Master(player, DAILY_QUEST, Daily);
    auto node = QuestFamily::Of(DAILY_QUEST).GetNode("daily_book");
    sandbox::TakePlays(player, DAILY_QUEST, *node, sandbox::PlaysOf(player, DAILY_QUEST, *node).remaining - 1);
    player.AddCount("skips", sandbox::Period::DAY, 29);
  });
  Skip(DAILY_QUEST, Daily);
  PageThroughResult();
  EXPECT_EQ(TextOf("_questSkipNumMaxText"), "0");
  Touch("スキップ");  // leads to the pass that brings more
  WaitFor("_activeEffectButton");
  Touch("閉じる");
  Touch("もう一度挑戦");
  WaitUntil([&] { return app->stage.IsShown("受注可能回数不足"); });
  Touch("はい");
  WaitUntil([&] { return app->stage.IsShown("受注可能回数についての注意") && IsTouchable("閉じる"); });
  app->stage.PressBack();  // closes the modal, not the result
  app->stage.Wait(1);
  EXPECT_EQ(SceneName(), "QuestResult");
  EXPECT_FALSE(app->stage.IsShown("受注可能回数についての注意"));
  app->stage.PressBack();
  WaitForList();
}

TEST_F(ResultRoad, NoSkipIsPromisedWithoutAPlay) {
  constexpr auto Daily = "daily_book_normal";
  StartWith([](SandboxPlayer& player) {
    Master(player, DAILY_QUEST, Daily);
    auto node = QuestFamily::Of(DAILY_QUEST).GetNode("daily_book");
    sandbox::TakePlays(player, DAILY_QUEST, *node, sandbox::PlaysOf(player, DAILY_QUEST, *node).remaining - 1);
  });
  Skip(DAILY_QUEST, Daily);
  PageThroughResult();
  Touch("スキップ");
  WaitFor("_decideButton");
  Look("skip_without_plays");
  EXPECT_THAT(Texts(), Contains("受注可能回数がなくなるまでスキップ"));
  EXPECT_EQ(TextOf("_maxCountText"), "1");
  Touch("_decideButton");
  WaitUntil([&] { return app->stage.IsShown("受注可能回数不足"); });
}

TEST_F(ResultRoad, AReleaseLeadsToItsSceneOnceTheResultIsReported) {
  StartWith([](SandboxPlayer&) {});
  *VeldenManager::state->quests->questSkipInfo = {.IsUnlimited = true, .UnlimitedUntil = 1'791'000'000};
  Fight(STORY_QUEST, Normal1);
  WaitForScene("QuestResult");
  ContentRelease::SetStage("デイリークエスト", 0);  // not yet announced
  WaitUntil([&] {
    if (IsTouchable("_okButton")) app->stage.Tap("_okButton");
    return IsTouchable("はい");
  });
  EXPECT_EQ(TextOf("_limitText"), "10/2") << "it ends at four in the morning";
  Touch("はい");
  WaitForScene("QuestStorySelect");
  WaitUntil([&] { return !FadeInOut::Instance()->IsFadingOrCovered(); });
  EXPECT_EQ(CountCalls("api/quest/battle/result_end"), 1);
}

// How many downloaded bundles are open.
static std::ptrdiff_t OpenBundles() {
  return std::ranges::count_if(std::filesystem::directory_iterator("/proc/self/fd"), [](auto& file) {
    std::error_code isGone;
    return read_symlink(file, isGone).string().find("/DL_Asset/") != std::string::npos;
  });
}

TEST_F(ResultRoad, TheBattlesLastPictureStaysBehindItAndItsFilesCloseAfterwards) {
  StartWith([](SandboxPlayer&) {});
  std::ptrdiff_t openBefore = OpenBundles();
  ShowBattles();
  Fight(STORY_QUEST, Normal1);
  WaitFor("_okButton");
  EXPECT_TRUE(app->stage.IsShown("ScreenShotBg"));
  EXPECT_FALSE(app->stage.IsShown("_generalBGObj"));
  Look("result_after_battle");
  PageThroughResult();
  Look("result_after_battle_drops");
  Touch("もう一度挑戦");
  WaitForScene("Battle");
  EXPECT_FALSE(app->stage.IsShown("ScreenShotBg"));
  FightBattle();
  WaitForScene("QuestResult");
  EXPECT_GT(OpenBundles(), openBefore + 50);
  PageThroughResult();
  Touch("クエスト一覧");
  WaitForList();
  EXPECT_LT(OpenBundles(), openBefore + 50);
}

TEST_F(ResultRoad, ASkipShowsItsResultThoughEarlierRewardsStillCannotBeFetched) {
  StartWith([](SandboxPlayer&) {});
  TouchQuest(STORY_QUEST, Normal1);
  Touch("スキップ");
  VeldenManager::state->rewardsAreMissing.Mark();  // as after a failed request for missions' rewards
  BreakCall("user/resource");
  Touch("_decideButton");
  Touch("OK");  // for the skip's own refresh
  Touch("OK");  // for the missions' rewards
  PageThroughResult();
}

TEST_F(ResultRoad, ASkipShowsItsResultAlsoWhenOnlyTheRefreshFails) {
  StartWith([](SandboxPlayer&) {});
  TouchQuest(STORY_QUEST, Normal1);
  Touch("スキップ");
  Touch("_decideButton");
  PageThroughResult();
  EXPECT_EQ(TextOf("_questSkipNumMaxText"), "29");
  std::uint32_t stamina = PlayerOnServer().stamina, exp = PlayerOnServer().exp;

  BreakCall("quest/battle/skip");
  Touch("スキップ");
  Touch("_decideButton");
  Touch("OK");
  EXPECT_EQ(PlayerOnServer().stamina, stamina);

  Touch("スキップ");
  LoseAnswerAndCancel("quest/battle/skip", [this] { Touch("_decideButton"); });
  Touch("OK");  // what it has brought
  WaitUntil([&] { return TextOf("_questSkipNumMaxText") == "28"; });
  exp = PlayerOnServer().exp;
  EXPECT_EQ(QuestStamina::Now().amount, stamina -= 5);

  BreakCall("quest/skip_info");
  Touch("スキップ");
  Touch("_plusButton");
  Touch("_plusButton");
  Look("skip_count");
  EXPECT_EQ(TextOf("_staminaAfterText"), ToText(stamina - 15));
  Touch("_decideButton");
  Touch("OK");
  WaitFor("_okButton");
  Look("skip_result");
  EXPECT_EQ(TextOf("_expGauge/_getExpText"), "+60");
  EXPECT_THAT(Texts(), Not(Contains("ミッションリスト")));
  EXPECT_EQ(PlayerOnServer().exp, exp + 60);
  EXPECT_EQ(PlayerOnServer().stamina, stamina - 15);
  EXPECT_EQ(CountCalls("api/quest/battle/result_end"), 0);
}

TEST_F(ResultRoad, TheCostIsFullOnceALostSkipHasFulfilledTheOrder) {
  for (bool isResult : {false, true}) {
    SCOPED_TRACE(isResult);
    StartWith([&](SandboxPlayer& player) {
      sandbox::PlaceOrders(player, {{player.orders[0]->type, STORY_QUEST, Normal1}});
      player.orders[0]->clears = player.orders[0]->goal - (isResult ? 2 : 1);
    });
    TouchQuest(STORY_QUEST, Normal1);
    if (isResult) {
      Touch("スキップ");
      Touch("_minusButton");  // it has proposed all that the order still needs
      Touch("_decideButton");
      PageThroughResult();
    }
    const char* rest = isResult ? "_afterStamina" : "_staminaAfterText";
    WaitFor("スキップ");
    EXPECT_EQ(TextOf(rest), ToText(PlayerOnServer().Stamina().amount - 2));
    Touch("スキップ");
    LoseAnswerAndCancel("quest/battle/skip", [this] { Touch("_decideButton"); });
    Touch("OK");  // what it has brought
    WaitUntil([&] { return TextOf(rest) == ToText(PlayerOnServer().Stamina().amount - 5); });
  }
}

TEST_F(ResultRoad, AQuestThatHasClosedIsNotStartedAgain) {
  StartWith([](SandboxPlayer&) {});
  Fight(DAILY_QUEST, "daily_snack_normal");  // on weekdays
  PageThroughResult();
  WaitFor("もう一度挑戦");
  app->stage.world.startedAt += std::int64_t{5 * sandbox::Day} * 1000;  // Saturday
  Touch("もう一度挑戦");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催期間が終了しているため")));
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
  EXPECT_FALSE(PlayerOnServer().run) << "its result has been seen";
}

TEST_F(ResultRoad, AQuestThatHasClosedSinceItWasLostIsNotTriedAgain) {
  StartWith([](SandboxPlayer& player) {
    Weaken(player);
    for (const char* easier : {"daily_snack_normal", "daily_snack_normal_2", "daily_snack_hard"})
      Master(player, DAILY_QUEST, easier);
  });
  Fight(DAILY_QUEST, "daily_snack_maniac");
  WaitFor("もう一度挑戦");
  QuestManager::Current()->CurrentNode()->NodeInfo->EndDate = sandbox::Now() - 1;
  Touch("もう一度挑戦");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催期間が終了しているため")));
  Touch("OK");
  WaitForScene("QuestStorySelect");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
}

TEST_F(ResultRoad, ACommissionOfYesterdayIsNotStarted) {
  StartWith([](SandboxPlayer&) {});
  String ofToday;
  for (auto& quest : QuestFamily::Of(COMMISSION_QUEST).GetQuestsOfNode("kazeno_easy"))
    if (TimeWindow open = sandbox::WindowOf(*quest);
        open.Contains(sandbox::Now()) && open.end < sandbox::Now() + sandbox::Day)
      ofToday = quest->Id;
  TouchQuest(COMMISSION_QUEST, ofToday);
  WaitFor("バトル開始");
  app->stage.Wait(1);  // until the parties rest
  app->stage.world.startedAt += std::int64_t{sandbox::Day} * 1000;
  Touch("バトル開始");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催期間が終了しているため")));
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 0);
}

}  // namespace
}  // namespace velden
