// A seasoned player looks at quests before starting them: parties, enemies, rewards, and all that can stop a start.
#include <gmock/gmock.h>

#include "api/home/home.h"
#include "api/party/party.h"
#include "client/testing/belongings.h"
#include "client/testing/quest_ways.h"
#include "economy/recovery/add_plays_modal.h"
#include "engine/ui/image.h"
#include "frame/menu/game_header.h"
#include "frame/screens/open_list.h"
#include "frame/tutorial/help_pages.h"
#include "master/arena/arena_quests.h"
#include "master/battle/blocks.h"
#include "master/items/tickets.h"
#include "master/loading.h"
#include "master/quests/commission_quests.h"
#include "master/quests/daily_quests.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/quest_families.h"
#include "master/testing/fill_table.h"
#include "quest/detail/quest_detail.h"
#include "quest/detail/scenario_detail.h"
#include "quest/tickets/ticket_modals.h"
#include "roster/cards/combat_power_icon.h"
#include "sound/audio_access.h"
#include "state/economy/special_pass_common.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_order.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/roster_state.h"
#include "state/stamina.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "talk/player/talk_script_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

class QuestDetailRoad : public QuestWays {
 protected:
  using enum EnumQuestCategory;
  static constexpr auto HardQuest = "第1章_バトルクエスト_1_H";

  void SetUp() override {
    StartAs(makePlayer);
    ArriveAtHome();
  }
  static Ref<QuestNodeInfo> NodeOf(EnumQuestCategory category, const String& questId) {
    String nodeId = QuestFamily::Of(category).GetQuest(questId)->MasterQuestNodeId;
    return QuestLookups::FindListedNode(QuestLookups::TabOfNode(category, nodeId), category, nodeId,
                                        /*onlyOpen=*/false);
  }
  static int IndexOf(const QuestNodeInfo& node, const String& questId) {
    return node.CommonQuestInfos.FindIndex([&](auto& quest) { return quest->MasterQuestId == questId; });
  }
  // Opens the detail as a list does, but directly, and for any quest.
  void Open(EnumQuestCategory category, const String& questId, Ref<MasterItemQuestTicketRecord> ticket = nullptr) {
    if (!detail) detail = Templates::Create<QuestDetailScreen>(QuestDetailScreen::PREFAB);
    auto node = NodeOf(category, questId);
    visit = GameHeader::Instance()->StartTask(detail->Show(node, IndexOf(*node, questId), ticket));
    WaitUntil([&] { return detail->IsReady(); });
    WaitToRead("出撃準備");
  }
  template <class SomeTable>
  void LoadTable() {  // as the list's scene does
    StartedTask load = GameHeader::Instance()->StartTask(std::move(*MasterLoading::LoadTasksOf<SomeTable>().begin()));
    WaitUntil([&] { return load.IsOver(); });
  }
  void WaitToRead(const char* button) {
    WaitFor(button);
    app->stage.Wait(0.3);
  }
  void TurnPage(const char* carousel) {
    auto& pages = app->stage.Get<HorizontalScrollView>(carousel);
    app->stage.Tap(*pages.gameObject().Find("RightButton"));
    WaitUntil([&] { return pages.State == HorizontalScrollView::SLIDE_STATE::STOP; });
  }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }

  Ptr<QuestDetailScreen> detail;
  void OfferPlays(Ref<QuestNodeInfo> node) {
    *addedPlays = {};
    GameHeader::Instance()->StartTask(NoteAddedPlays(node, addedPlays));
  }
  static Task NoteAddedPlays(Ref<QuestNodeInfo> node, Ref<std::optional<bool>> added) {
    *added = co_await OfferToAddPlays(node);
  }
  Ref<std::optional<bool>> addedPlays = New<std::optional<bool>>();  // none while the offer of plays is open
  StartedTask visit;                                                 // the visit to the detail
  SandboxPlayer (*makePlayer)() = SeasonedPlayer;
};

class DisasterDetailRoad : public QuestDetailRoad {
 protected:
  DisasterDetailRoad() { makePlayer = SeasonedPlayer; }
};

TEST_F(QuestDetailRoad, ShowsAQuestAndStartsItWithTheChosenParty) {
  std::uint32_t stamina = QuestStamina::Now().amount;
  Open(STORY_QUEST, HardQuest);
  EXPECT_EQ(TextOf("_questDifficultyText"), "Hard");
  EXPECT_EQ(TextOf("_staminaAfterText"), ToText(stamina - 10));
  EXPECT_THAT(std::string(TextOf("_conditionText").view()), HasSubstr("\n失敗条件２・・・50ターンが過ぎる"));
  Look("quest_detail");

  Touch("敵情報");
  Look("quest_detail_enemies");
  Touch("報酬");
  EXPECT_THAT(Texts(), IsSupersetOf({"全てのミッションをクリアする", "クレル報酬"}));
  Look("quest_detail_rewards");

  Touch("出撃準備");
  app->stage.Tap("_partyScroll/RightButton");
  EXPECT_FALSE(IsTouchable("Auto周回") || IsTouchable("_skipButton")) << "another party slides in";
  WaitFor("Auto周回");
  for (int page = 0; page < 2; ++page) TurnPage("_partyScroll");
  EXPECT_FALSE(app->stage.Get<Button>("_staminaStartButton").interactable) << "the fourth party is empty";
  Look("quest_detail_empty_party");
  while (VeldenManager::state->roster->selectedPartyNo != 2) TurnPage("_partyScroll");
  EXPECT_EQ(UserLocalData::Load()->PartySetNo, 2u);

  StartOpenedQuest();
  EXPECT_EQ(PlayerOnServer().run->questId, HardQuest);
  EXPECT_EQ(PlayerOnServer().run->partySetNo, 2u);
  EXPECT_EQ(PlayerOnServer().Stamina().amount, stamina - 10);
  EXPECT_FALSE(QuestManager::Current()->IsAutoLap);
}

TEST_F(QuestDetailRoad, ShowsWhatStrengthensThePartyAndLeadsToTheOrdersAndBack) {
  constexpr auto Ordered = "第1章_バトルクエスト_2_N";
  Ref<CommonPartyInfo> party = VeldenManager::SelectedParty();
  party->PartySkill = "morning_wind";
  party->TagListArray[0]->Rider->Level = 35;  // has learned a skill that needs the recommended power
  SpecialPassCommon::state->specialPassEffects->ProficiencyRate = 5000;
  SpecialPassCommon::state->specialPassEffects->RewardRate = 10000;
  HelpPages::MarkAsSeen(EnumTutorialFirstViewScene::QUEST_ORDER);
  TouchQuest(STORY_QUEST, Ordered);
  WaitToRead("出撃準備");
  EXPECT_EQ(TextOf("_specialPassText"),
            "タヴリン熟練度が<color=raised>1.5</color>倍\nドロップ報酬＆クレル報酬が<color=raised>2</color>倍");
  Look("quest_detail_bonuses");
  app->stage.Drag("Notes", {0, 200});
  app->stage.Wait(1);
  Look("quest_detail_pass");
  app->stage.Drag("Notes", {0, -200});

  auto card = app->stage.Get<HorizontalScrollView>("_partyScroll").GetCurrentNodeObject();
  EXPECT_EQ(card->FindDeep("_partySkillLevelText")->Get<TextElement>()->text.value, "Lv.1");
  auto* icon = card->GetInChildren<CombatPowerIcon>().at(0);
  auto looksOfIcon = [&] { return icon->gameObject().GetInChildren<Image>().size(); };
  EXPECT_GT(looksOfIcon(), 0u);
  icon->SetTag(party->TagListArray[1]);
  icon->ShowWhetherActive(/*isStrongEnough=*/true);
  EXPECT_EQ(looksOfIcon(), 0u) << "the second tag has no such skill";

  Touch("_orderButton");
  WaitFor("遊び方");
  app->stage.PressBack();
  WaitToRead("出撃準備");
  EXPECT_EQ(QuestManager::Current()->QuestId, Ordered);
  Touch("_detailBackButton");
  WaitForList();
  EXPECT_EQ(app->stage.world.activeScene().name, "QuestStorySelect");
}

TEST_F(QuestDetailRoad, EnemiesAreLeafedThroughAndTheScreenIsUsedAgain) {
  Open(STORY_QUEST, "第2章_バトルクエスト_3_N");
  Touch("敵情報");
  int waves = MasterBattleBlockSet::Instance()
                  .GetList(QuestFamily::Of(STORY_QUEST).GetQuest("第2章_バトルクエスト_3_N")->MasterBattleBlockSetId)
                  .Count();
  for (int wave = 1; wave < waves; ++wave) TurnPage("_enemyPartyScroll");
  Look("quest_detail_last_wave");
  auto row = app->stage.Get<HorizontalScrollView>("_enemyPartyScroll").GetCurrentNodeObject();
  app->stage.Tap(*row->GetInChildren<Button>().at(0));
  WaitToRead("攻撃属性");
  EXPECT_EQ(TextOf("_enemyDetailCon/_waveText"), Format("{0}/{0}", waves));
  Look("enemy_resistances");
  Touch("攻撃属性");
  Look("enemy_attributes");
  Touch("特性");
  Look("enemy_passives");
  app->stage.PressBack();
  WaitFor("出撃準備");

  app->stage.Tap(*row->GetInChildren<Button>().at(0));
  WaitToRead("攻撃属性");
  EXPECT_THAT(Texts(), Contains("属性耐性"));
  Touch("閉じる");
  Touch("_detailBackButton");
  WaitUntil([&] { return visit.IsOver(); });
  app->stage.Step();
  EXPECT_FALSE(QuestManager::Current());
  EXPECT_TRUE(GameHeader::Instance()->IsShown());

  Open(STORY_QUEST, HardQuest);
  EXPECT_THAT(Texts(), Contains("出撃パーティ"));
  EXPECT_EQ(QuestManager::Current()->QuestId, HardQuest);
  EXPECT_EQ(OpenList::Names(), "HomeScene BattleQuestDetail");
}

TEST_F(QuestDetailRoad, WhatIsOtherwiseThanInMostQuestsIsSaidBeforeTheBattle) {
  auto terms = [this] { return TextOf("_termsText").str(); };
  Open(EVENT_QUEST, "kazami_trial");
  EXPECT_EQ(terms(), "このクエストは、決まったパーティで戦います。");
  EXPECT_FALSE(IsTouchable("_partyEditButton"));
  Look("quest_detail_lent_party");
  Touch("_detailBackButton");
  WaitUntil([&] { return visit.IsOver(); });
  app->stage.Step();
  Open(STORY_QUEST, HardQuest);
  EXPECT_FALSE(app->stage.IsShown("_termsBlock"));
  EXPECT_TRUE(IsTouchable("_partyEditButton"));
  Touch("_detailBackButton");
  WaitUntil([&] { return visit.IsOver(); });
  app->stage.Step();

  Open(CHALLENGE_QUEST, "ruins_silence_1");
  EXPECT_EQ(terms(), "特別ルール\n・技の消費SPが5増える（味方全員）\n・回復量50%ダウン（敵味方全員）");
  Look("quest_detail_rules");
  Touch("バトル開始");
  Touch("はい");                                                 // though the party is weak
  WaitUntil([&] { return app->stage.IsShown("特別ルール2"); });  // while it loads
}

TEST_F(QuestDetailRoad, AWarningDeclinedAndAFailedStartLeaveTheWayBack) {
  auto blocks = QuestFamily::Of(STORY_QUEST).GetQuest(HardQuest)->MasterBattleBlockSetId;
  for (auto& wave : MasterBattleBlockSet::Instance().AllWhere([&](auto& row) { return row.Id == blocks; }))
    wave->RecomCombatPower = 999'999;
  Open(STORY_QUEST, HardQuest);
  Touch("バトル開始");
  Touch("いいえ");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 0);

  BreakCall("quest/battle/start");
  for (int attempt = 1; attempt <= 2; ++attempt) {
    Touch("バトル開始");
    Touch("はい");
    Touch("OK");
    EXPECT_EQ(CountCalls("api/quest/battle/start"), attempt);
  }
  Touch("_detailBackButton");
  WaitUntil([&] { return visit.IsOver(); });
}

TEST_F(QuestDetailRoad, AMasteredQuestIsSkippedAlsoAfterALockedOne) {
  Open(STORY_QUEST, HardQuest);
  Touch("_detailBackButton");
  WaitUntil([&] { return visit.IsOver(); });
  app->stage.Step();
  std::uint32_t stamina = PlayerOnServer().Stamina().amount;
  Open(STORY_QUEST, "第1章_バトルクエスト_1_N");
  Touch("スキップ");
  Touch("_plusButton");
  EXPECT_EQ(TextOf("_skipCountAfter"), "28");
  app->stage.Tap(*app->stage.Find("_plusButton").GetInParents<Canvas>()->gameObject().GetInChildren<Button>().back());
  WaitForScene("QuestResult");
  EXPECT_EQ(PlayerOnServer().Stamina().amount, stamina - 10);
}

TEST_F(QuestDetailRoad, WhatASkipHasSpentIsAskedForUntilItHasCome) {
  TouchQuest(STORY_QUEST, "第1章_バトルクエスト_1_N");
  WaitToRead("出撃準備");
  BreakCall("user/resource");
  Touch("スキップ");
  Touch("_plusButton");
  app->stage.Tap(*app->stage.Find("_plusButton").GetInParents<Canvas>()->gameObject().GetInChildren<Button>().back());
  Touch("OK");
  WaitForScene("QuestResult");
  MendCall("user/resource");
  PageThroughResult();  // with answers that bring other news
  Touch("_questListBackButton");
  WaitForScene("QuestStorySelect");
  WaitForList();
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(QuestDetailRoad, MissingTicketsComeBeforeMissingStaminaAndAnOrderHalvesIt) {
  auto row = MasterQuestDailyQuest::Instance().Get("daily_book_normal");
  SetRowText(row->MasterItemQuestTicketId, "ruins_key");
  row->QuestTicketCost = 21;
  row->StaminaCost = 901;
  VeldenManager::state->quests->questOrderList.Add(New<QuestOrder>(QuestOrder{.clearNum = 3,
                                                                              .targetClearNum = 10,
                                                                              .questCategory = 3,
                                                                              .questId = row->Id,
                                                                              .dropBonusRate = 20000,
                                                                              .proficiencyRate = 15000}));
  NodeOf(DAILY_QUEST, row->Id)->NodeInfo->StartDate = 0;
  SpecialPassCommon::state->specialPassEffects->RewardRate = 1000;
  Open(DAILY_QUEST, row->Id, MasterItemQuestTicket::Instance().Get("ruins_key"));
  EXPECT_EQ(TextOf("_specialPassText"), "ドロップ報酬＆クレル報酬が<color=raised>1.1</color>倍") << "for tickets, too";
  EXPECT_EQ(TextOf("_staminaCostText"), "450");
  EXPECT_EQ(TextOf("_ticketAfterText"), "不足 1");
  EXPECT_THAT(std::string(TextOf("_orderDescriptionText").view()),
              HasSubstr("<color=raised>1.5</color>倍(あと<color=stressed>7</color>回)"));
  Look("quest_detail_ticket");
  Touch("_ticketStartButton");
  WaitToRead("閉じる");
  EXPECT_EQ(TextOf("_ticketNumText/value"), "20");
  Look("ticket_shortage");
  Touch("閉じる");

  WaitFor("出撃準備");
  VeldenManager::state->items->amountsByType[EnumItemType::QUEST_TICKET]["ruins_key"] = 21;
  Touch("_ticketStartButton");
  Touch("はい");
  WaitToRead("閉じる");
  EXPECT_THAT(Texts(), Contains("スタミナ回復"));
  Touch("閉じる");

  WaitFor("出撃準備");
  NodeOf(DAILY_QUEST, row->Id)->NodeInfo->EndDate = 1;
  int lists = CountCalls("api/quest/list");
  Touch("_ticketStartButton");
  Touch("OK");
  WaitUntil([&] { return CountCalls("api/quest/list") > lists; });
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 0);
}

TEST_F(QuestDetailRoad, ACommissionShowsItsClientAndAnEventItsDrops) {
  LoadTable<MasterQuestCommissionStatement>();
  Open(COMMISSION_QUEST, "lost_slime");
  EXPECT_FALSE(app->stage.IsShown("_questDifficultyObj"));
  Look("quest_detail_commission");
  Touch("報酬");
  app->stage.Drag("_rewardPage", {0, 600});
  Look("quest_detail_certificates");  // of a running disaster
  Touch("_detailBackButton");
  WaitUntil([&] { return visit.IsOver(); });
  app->stage.Step();
  Open(EVENT_QUEST, "kazami_hunt_normal");
  TurnPage("_partyScroll");
  Touch("報酬");
  EXPECT_TRUE(app->stage.IsShown("_addDropNewsOn"));
  EXPECT_TRUE(app->stage.IsShown("特性：祭りのおすそわけ"));
  app->stage.Drag("_rewardPage", {0, 200});
  Look("quest_detail_event_rewards");

  Touch("出撃準備");
  for (int page = 0; page < 2; ++page) TurnPage("_partyScroll");  // to an empty party
  Touch("報酬");
  EXPECT_TRUE(app->stage.IsShown("_addDropNewsOff"));
  EXPECT_TRUE(app->stage.IsShown("_disableMask"));
  Look("quest_detail_event_out_of_reach");
}

TEST_F(DisasterDetailRoad, WhileItIsAnnouncedOnlyAQuestThatPreparesForItStarts) {
  LoadTable<MasterQuestDragonHeavenDisasterMission>();
  LoadTable<MasterQuestDragonHeavenDisasterMissionReward>();
  auto announce = [] {
    CommonQuestNode& node = *NodeOf(DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_shed")->NodeInfo;
    node.AnnouncedDate = 1;
    node.StartDate = node.EndDate - 1;
  };
  announce();
  Open(DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_shed");
  EXPECT_FALSE(app->stage.IsShown("_questDifficultyObj"));
  Look("quest_detail_disaster");
  BreakCall("quest/battle/start");  // so that the player stays
  Touch("バトル開始");
  Touch("OK");
  EXPECT_EQ(CountCalls("api/quest/battle/start"), 1);
  Touch("_detailBackButton");
  WaitUntil([&] { return visit.IsOver(); });
  app->stage.Step();

  announce();  // the failure has fetched the list anew
  Open(DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_1");
  Touch("バトル開始");
  WaitToRead("OK");
  Look("quest_period_ended");
  EXPECT_THAT(Texts(), Contains(HasSubstr("開催期間が終了")));
}

TEST_F(QuestDetailRoad, AStoryIsIntroducedAndStarted) {
  constexpr auto Story = "第1章_シナリオクエスト_第二話";
  auto node = NodeOf(STORY_QUEST, Story);
  Templates::Create<ScenarioDetailScreen>(ScenarioDetailScreen::PREFAB)->Set(node, IndexOf(*node, Story));
  WaitFor("ストーリーを読む");
  Look("scenario_detail");
  EXPECT_THAT(Texts(), Contains("スズ"));
  BreakCall("quest/scenario/start");
  Touch("ストーリーを読む");
  Touch("OK");
  WaitToRead("ストーリーを読む");
  EXPECT_FALSE(QuestManager::Current());

  MendCall("quest/scenario/start");
  Touch("ストーリーを読む");
  WaitUntil([] { return bool(QuestManager::Current()); });
  EXPECT_EQ(PlayerOnServer().scenario, Story);
  WaitUntil([] { return TalkScriptManager::Exists(); });
  EXPECT_EQ(TalkScriptManager::Instance()->FileName, "Talk/story/100/mainstory_000_001_0020");
}

TEST_F(QuestDetailRoad, PlaysAreAddedOnceAlsoWhenOnlyTheRefreshFails) {
  auto node = [] { return NodeOf(DAILY_QUEST, "daily_book_normal"); };
  auto tickets = [&] { return PlayerOnServer().AmountOf(EnumItemType::BUILDUP_ADD_ITEM, "training_pass"); };
  std::uint32_t plays = node()->NodeInfo->PlaysLeft, held = tickets(), orbs = Holdings::AllOrbs();
  OfferPlays(node());
  WaitFor("_itemUseButton");
  Look("plays_ways");
  Touch("_orbUseButton");
  Touch("_plusButton");
  Look("plays_for_orbs");
  String orbsAfter = ToText(orbs - 2 * node()->NodeInfo->AddPrice);
  EXPECT_EQ(TextOf("_heldAfterText"), orbsAfter);
  Touch("_useButton");
  WaitToRead("OK");
  EXPECT_THAT(Texts(), Contains("受注可能回数を2回追加しました。\n本日の残り追加回数は3回です。"));
  Look("plays_added");
  Touch("OK");
  WaitFor("_itemUseButton");
  EXPECT_EQ(TextOf("_playCountText"), ToText(plays + 2));
  EXPECT_EQ(ToText(Holdings::AllOrbs()), orbsAfter);

  BreakCall("quest/list");
  Touch("_itemUseButton");
  for (int more = 0; more < 2; ++more) Touch("_plusButton");
  Look("plays_for_tickets");
  EXPECT_EQ(TextOf("_heldAfterText"), ToText(held - 3));
  Touch("追加する");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown("_messageText"); });
  app->stage.Wait(0.5);
  Touch("OK");
  WaitToRead("閉じる");
  EXPECT_EQ(tickets(), held - 3);
  EXPECT_EQ(TextOf("_playCountText"), ToText(plays + 5));
  EXPECT_FALSE(app->stage.Get<Button>("_itemUseButton").interactable);
  Touch("閉じる");
  WaitUntil([&] { return addedPlays->has_value(); });
  EXPECT_TRUE(**addedPlays);
  EXPECT_EQ(OpenList::Names(), "HomeScene");

  OfferPlays(node());
  WaitToRead("閉じる");
  EXPECT_THAT(Texts(), Contains(HasSubstr("追加上限に達したため")));
  Look("plays_at_their_limit");
  Touch("閉じる");
  WaitUntil([&] { return addedPlays->has_value(); });
  EXPECT_FALSE(**addedPlays);
}

TEST_F(QuestDetailRoad, AfterARefusalTheOfferOfPlaysCanBeTakenOrClosedAsBefore) {
  OfferPlays(NodeOf(DAILY_QUEST, "daily_book_normal"));
  Touch("_orbUseButton");
  BreakCall("quest/buildup/add");
  Touch("_useButton");
  Touch("OK");
  WaitFor("_useButton");
  Audio::RequestedSounds().Clear();
  Touch("キャンセル");
  EXPECT_TRUE(Audio::RequestedSounds().Contains("SeSystemRequest 2"));
  WaitFor("_orbUseButton");
}

TEST_F(QuestDetailRoad, PlaysWhoseAnswerWasLostAreNotPaidForAgain) {
  auto node = [] { return NodeOf(DAILY_QUEST, "daily_book_normal"); };
  std::uint32_t plays = node()->NodeInfo->PlaysLeft, orbs = Holdings::AllOrbs();
  OfferPlays(node());
  Touch("_orbUseButton");
  LoseAnswer("quest/buildup/add");
  Touch("_useButton");
  WaitToRead("リトライ");
  Touch("キャンセル");
  WaitToRead("OK");
  Touch("OK");
  WaitFor("_itemUseButton");
  EXPECT_EQ(TextOf("_playCountText"), ToText(plays + 1));
  EXPECT_EQ(Holdings::AllOrbs(), orbs - node()->NodeInfo->AddPrice);
}

TEST_F(QuestDetailRoad, PlaysThatWerePaidForAndEndedWithTheDayAreNotOfferedForTheOldOrbs) {
  std::uint32_t orbs = Holdings::AllOrbs();
  OfferPlays(NodeOf(DAILY_QUEST, "daily_book_normal"));
  Touch("_orbUseButton");
  LoseAnswer("quest/buildup/add");
  Touch("_useButton");
  WaitToRead("リトライ");
  app->stage.world.startedAt += static_cast<std::int64_t>(sandbox::Day) * 1000;
  Touch("キャンセル");
  WaitFor("_orbUseButton");
  EXPECT_LT(Holdings::AllOrbs(), orbs);
  EXPECT_THAT(Texts(), Not(Contains(ToText(orbs).str())));
}

TEST_F(QuestDetailRoad, AnArenaSpeaksOfChallengesAndMayTakeNoOrbs) {
  auto node = New<QuestNodeInfo>();
  node->QuestCategory = BATTLE_ARENA_QUEST;
  node->NodeInfo->Id = "first_wind";
  node->NodeInfo->MaxPlays = node->NodeInfo->MaxAddedToday = 5;
  MasterQuestBattleArenaNode::Instance().Get("first_wind")->AddOrbEnable = 1;
  OfferPlays(node);
  WaitToRead("閉じる");
  EXPECT_THAT(Texts(), IsSupersetOf({"闘技大会挑戦回数　追加", "挑戦可能回数", "闘技大会挑戦回数についての注意"}));
  EXPECT_THAT(Texts(), Not(Contains(HasSubstr("オーブ"))));
  Look("challenges_ways");
  Touch("_itemUseButton");
  WaitToRead("追加する");
  EXPECT_THAT(Texts(), Contains("所持数"));
  Look("challenges_for_tickets");
  for (const char* window : {"キャンセル", "閉じる"}) Touch(window);

  node->NodeInfo->PlaysLeft = 4;
  OfferPlays(node);
  Touch("_itemUseButton");
  WaitToRead("追加する");
  EXPECT_EQ(TextOf("_maxCountText"), "1") << "no more fit";
  for (const char* window : {"キャンセル", "閉じる"}) Touch(window);
  node->NodeInfo->PlaysLeft = 5;
  OfferPlays(node);
  WaitToRead("閉じる");
  EXPECT_FALSE(IsTouchable("_itemUseButton"));
  EXPECT_THAT(Texts(), Contains(HasSubstr("いまは上限まで残っています。")));
  Look("challenges_full");
  node->NodeInfo->PlaysLeft = 4;
  WaitFor("_itemUseButton");
  EXPECT_THAT(Texts(), Not(Contains(HasSubstr("いまは上限まで残っています。"))));
}

TEST_F(QuestDetailRoad, TheDetailOpensAgainAfterThePartysEditorWhateverHasFailed) {
  auto editPartyAndReturn = [this](Action<> inTheEditor = {}) {
    Touch("_partyEditButton");
    WaitForScene("Party");
    WaitUntil([this] { return app->stage.IsShown("_partyNameText"); });
    app->stage.Wait(1);
    if (inTheEditor) inTheEditor();
    app->stage.PressBack();
    WaitForScene("QuestStorySelect");
    WaitToRead("出撃準備");
  };
  TouchQuest(STORY_QUEST, "第1章_バトルクエスト_1_N");
  WaitToRead("出撃準備");
  BreakCall("quest/battle/start");
  Touch("バトル開始");
  Touch("OK");
  app->stage.Wait(1);
  editPartyAndReturn();

  BreakCall("quest/battle/skip");
  Touch("スキップ");
  Touch("_plusButton");
  app->stage.Tap(*app->stage.Find("_plusButton").GetInParents<Canvas>()->gameObject().GetInChildren<Button>().back());
  Touch("OK");
  app->stage.Wait(2);
  editPartyAndReturn();

  BreakCall("tower/resource");
  editPartyAndReturn([this] {
    Touch("_hamburgerButton");
    app->stage.Wait(1);
    Touch("_towerRaidButton");
    Touch("OK");
    app->stage.Wait(1);
    app->stage.PressBack();  // closes the menu
    app->stage.Wait(1);
  });
}

TEST_F(QuestDetailRoad, TicketsAreUsedOnlyByTheDecideButton) {
  for (auto [button, isInUse] : {std::pair("キャンセル", false), {"出発する", true}}) {
    Ptr<QuestTicketUseModal> modal = Templates::Create<QuestTicketUseModal>(QuestTicketUseModal::PREFAB);
    Ref<bool> result = modal->result;
    modal->Open("遺跡の鍵", 1050, 100, "UI/Item/ruins_key", 1'800'000'000, /*isAuto=*/true);
    Look("ticket_use");
    EXPECT_THAT(Texts(), IsSupersetOf({"999", "950"}));
    Touch(button);
    WaitUntil([&] { return !modal; });
    EXPECT_EQ(*result, isInUse);
  }
  EXPECT_EQ(OpenList::Names(), "HomeScene");
}

}  // namespace
}  // namespace velden
