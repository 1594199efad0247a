#include <map>
#include <set>

#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/progress.h"
#include "api/quest/quest_list.h"
#include "basics/time_window.h"
#include "combat/units/event_bonus.h"
#include "master/loading.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/content_release.h"
#include "state/holdings.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_skip_info.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/roster/growth_rules.h"
#include "state/stamina.h"

namespace velden {
namespace {

class QuestRules : public SandboxTest {
 protected:
  using enum EnumQuestCategory;
  static constexpr auto Hard = "第1章_バトルクエスト_1_H", NextHard = "第1章_バトルクエスト_2_H";

  // The quest in the client's lists; null: it isn't listed.
  static Ref<CommonQuestInfo> Listed(EnumQuestCategory category, const String& id) {
    auto node = NodeOf(category, id);
    auto* quest = node ? node->CommonQuestInfos.Find([&](auto& each) { return each->MasterQuestId == id; }) : nullptr;
    return quest ? *quest : nullptr;
  }
  static Ref<QuestNodeInfo> NodeOf(EnumQuestCategory category, const String& questId) {
    String node = QuestFamily::Of(category).GetQuest(questId)->MasterQuestNodeId;
    return QuestLookups::FindListedNode(QuestLookups::TabOfNode(category, node), category, node, false);
  }
  Ref<AnyCall> Start(EnumQuestCategory category, const String& id) {
    quest->QuestCategory = category;
    quest->QuestId = id;
    return QuestRequest::StartOrdinaryBattle(category, id, false, false);
  }
  static Ref<AnyCall> End(std::uint32_t mission1 = 0, std::uint32_t mission2 = 0, std::uint32_t mission3 = 0) {
    return QuestRequest::EndOrdinaryBattle(mission1, mission2, mission3, {"★3_homura"}, {});
  }
  bool Play(EnumQuestCategory category, const String& id) {
    if (QuestFamily::Of(category).GetQuest(id)->QuestType == EnumQuestType::BATTLE)
      return Send({Start(category, id)}) && Send({End()});
    return Send(
        {QuestRequest::StartOrdinaryScenario(category, id), QuestRequest::EndOrdinaryScenario(category, id, 0, 0)});
  }
  Ptr<QuestManager> quest = QuestManager::Create();
};

TEST_F(QuestRules, TheCampaignTeachesWhatTheListPromises) {
  LogIn(SeasonedPlayer());
  auto row = QuestFamily::Of(CHALLENGE_QUEST).GetQuestsOfNode("ruins_silence")[0];
  std::uint32_t promised = Listed(CHALLENGE_QUEST, row->Id)->TavrinProficiencyExp;
  server.game.Change([&](SandboxPlayer& who) {
    auto party = New<sandbox::Party>(*who.parties[0]);
    party->tags = sandbox::Records<sandbox::Tag>{party->tags[0]};
    auto gain = sandbox::SettleWin(who, *row, {.party = party})->TavrinProficiencyInfoArray[0];
    EXPECT_EQ(gain->AfterExp - gain->BeforeExp, promised);
  });
}

TEST_F(QuestRules, SkipsThatRaiseTheProficiencyCapTeachAsMuchTogetherAsOneByOne) {
  LogIn(SeasonedPlayer());
  server.game.Change([&](SandboxPlayer& skipping) {
    skipping.proficiencies.Clear();
    for (const char* species : {"homura", "shizuku"})  // the cap rises when both reach it
      skipping.proficiencies.Add(
          New<sandbox::Proficiency>(species, GrowthRules::ExpForProficiency(species, /*level=*/10) - 1));
    SandboxPlayer playing = sandbox::CopyOf(skipping);
    auto row = QuestFamily::Of(STORY_QUEST).GetQuest(Hard);
    sandbox::SettleWin(skipping, *row, {.times = 3, .party = skipping.parties[0]});
    for (int play = 0; play < 3; ++play) sandbox::SettleWin(playing, *row, {.party = playing.parties[0]});
    for (int i = 0; i < 2; ++i) EXPECT_EQ(skipping.proficiencies[i]->exp, playing.proficiencies[i]->exp);
  });
}

TEST_F(QuestRules, TheStoryOpensQuestByQuestAndReleasesFeatures) {
  LogIn(NewPlayer());
  EXPECT_EQ(state.quests->mainStoryQuestList[0]->NodeList.Count(), 1);
  EXPECT_EQ(RefusalOf(Start(STORY_QUEST, "序章_バトルクエスト_1_N")), 400);
  EXPECT_EQ(RefusalOf(QuestRequest::EndOrdinaryScenario(STORY_QUEST, "序章_シナリオクエスト_第一話", 0, 0)), 400);
  for (const char* chapter : {"序章", "第1章"})
    for (auto& row : QuestFamily::Of(STORY_QUEST).GetQuestsOfNode(chapter)) {
      if (row->QuestDifficulty != EnumQuestDifficulty::NORMAL) continue;
      SCOPED_TRACE(row->Id.str());
      ASSERT_TRUE(Listed(STORY_QUEST, row->Id) && Listed(STORY_QUEST, row->Id)->IsNew);
      EXPECT_TRUE(NodeOf(STORY_QUEST, row->Id)->HasNewQuest()) << "also where others have been won";
      EXPECT_FALSE(Listed(STORY_QUEST, Hard));
      ASSERT_TRUE(Play(STORY_QUEST, row->Id));
      EXPECT_GT(quest->FirstRewardList.Count(), 0);
      Reload();
      EXPECT_TRUE(Listed(STORY_QUEST, row->Id)->IsClear);
    }
  EXPECT_TRUE(state.contentRelease.ContainsKey("観測隊"));
  EXPECT_FALSE(state.contentRelease.ContainsKey("チャレンジクエスト"));
  EXPECT_EQ(state.exp, 100u);
  EXPECT_EQ(state.level, 3u);
  EXPECT_EQ(QuestStamina::Now().amount, 60u - 22 + 61 + 62);
  EXPECT_TRUE(Listed(CHALLENGE_QUEST, "ruins_fire_1")->IsLocked);
}

TEST_F(QuestRules, FirstClearAndEachMissionAreRewardedOnce) {
  LogIn(SeasonedPlayer());
  std::uint32_t orbs = Holdings::AllOrbs();
  ASSERT_TRUE(Send({Start(STORY_QUEST, Hard)}) && Send({End(1, 0, 1)}));
  EXPECT_EQ(quest->GainedKurel, 300u);
  EXPECT_EQ(quest->TavrinProficiencyInfoList[0]->AfterExp - quest->TavrinProficiencyInfoList[0]->BeforeExp, 60u);
  EXPECT_EQ(quest->TavrinProficiencyInfoList[1]->TavrinCount, 0u);  // was down

  ASSERT_TRUE(Send({Start(STORY_QUEST, Hard)}) && Send({End(2, 1, 0)}));
  const CommonQuestMissionInfo& missions = *quest->QuestMissionInfo;
  EXPECT_EQ(std::tuple(missions.Mission1State, missions.Mission2State, missions.Mission3State, missions.CompleteState),
            std::tuple(2u, 1u, 2u, 1u));
  EXPECT_EQ(quest->FirstRewardList.Count(), 0);
  ASSERT_TRUE(Send({Start(STORY_QUEST, Hard)}) && Send({End(2, 2, 2)}));
  Reload();
  EXPECT_EQ(Holdings::AllOrbs(), orbs + 10 + 10);
  EXPECT_EQ(QuestStamina::Now().amount, state.questStaminaMax - 30);
  EXPECT_TRUE(Listed(STORY_QUEST, Hard)->IsEveryMissionClear());
}

TEST_F(QuestRules, OfTwoTavrinsOfOneKindOnlyTheStandingOneLearns) {
  LogIn(SeasonedPlayer());
  ASSERT_TRUE(Send({PartyRequest::ChangeTag(EnumPartyType::QUEST, 1, 2, "rider_suzu", "★3_homura")}));
  ASSERT_TRUE(Send({Start(STORY_QUEST, Hard)}) && Send({End()}));
  EXPECT_EQ(quest->TavrinProficiencyInfoList[0]->TavrinCount, 1u);
}

TEST_F(QuestRules, ADefeatedBossIsRewardedInEachPlay) {
  LogIn(SeasonedPlayer());
  constexpr auto BossQuest = "第2章_バトルクエスト_2_N", Book = "rider_book";
  std::uint32_t before = player.AmountOf(EnumItemType::MISC, Book);
  auto drops = [&] {
    std::uint32_t books = 0;
    for (auto& drop : quest->RandomRewardList) books += drop->ItemId == Book ? drop->Amount : 0;
    return books;
  };
  ASSERT_TRUE(Send({Start(STORY_QUEST, BossQuest)}) && Send({End(1, 1, 1)}));
  ASSERT_EQ(quest->EnemyDefeatRewardList.Count(), 1);
  EXPECT_EQ(quest->EnemyDefeatRewardList[0]->Amount, 1u);
  std::uint32_t dropped = drops();
  ASSERT_TRUE(Send({QuestRequest::SkipBattle(STORY_QUEST, BossQuest, 3)}));
  EXPECT_EQ(quest->EnemyDefeatRewardList[0]->Amount, 3u);
  EXPECT_EQ(player.AmountOf(EnumItemType::MISC, Book), before + 1 + 3 + dropped + drops());

  // One that comes in some plays only.
  server.game.Change([](SandboxPlayer& who) { who.GiveStamina(200); });
  ASSERT_TRUE(Send({QuestRequest::SkipBattle(STORY_QUEST, "第2章_バトルクエスト_1_N", 27)}));
  ASSERT_EQ(quest->EnemyDefeatRewardList.Count(), 2);
  EXPECT_LT(quest->EnemyDefeatRewardList[0]->Amount, 27 * 500u);
}

TEST_F(QuestRules, ABattleIsRememberedUntilItsResultIsSeenOrItIsGivenUp) {
  LogIn(SeasonedPlayer());
  auto progress = [&] {
    player = sandbox::PlayerFromJson(sandbox::ToJson(player));
    auto open = QuestRequest::PendingBattle();
    EXPECT_TRUE(Send({open}));
    return static_cast<EnumQuestProgressState>(open.Answer()->QuestState);
  };
  ASSERT_TRUE(Send({Start(STORY_QUEST, Hard)}));
  String run = quest->QuestUniqueId;
  EXPECT_EQ(progress(), EnumQuestProgressState::IN_PROGRESS);
  EXPECT_EQ(QuestManager::Current()->QuestUniqueId, run);
  ASSERT_TRUE(Send({QuestRequest::RetireFromBattle(RetireReason::TITLE)}));
  EXPECT_EQ(progress(), EnumQuestProgressState::NONE);
  Reload();
  EXPECT_FALSE(Listed(STORY_QUEST, NextHard));

  quest = QuestManager::Current();
  ASSERT_TRUE(Send({Start(STORY_QUEST, Hard)}) && Send({End()}));
  EXPECT_EQ(server.game.Post({.path = "api/quest/battle/end", .token = player.token.str()}).status, 400);
  EXPECT_EQ(progress(), EnumQuestProgressState::IN_RESULT);
  ASSERT_TRUE(Send({QuestRequest::BattleResult(), QuestRequest::MarkResultAsSeen()}));
  EXPECT_EQ(QuestManager::Current()->FirstRewardList.Count(), 1);
  EXPECT_EQ(progress(), EnumQuestProgressState::NONE);
}

// The answer to its start was lost, and the player hasn't asked for it again.
TEST_F(QuestRules, ABattleThatTheClientNeverHeardOfIsPaidOnce) {
  LogIn(SeasonedPlayer());
  for (auto [category, id] :
       {std::pair(STORY_QUEST, Hard), std::pair(DAILY_QUEST, "daily_book_normal"),
        std::pair(CHALLENGE_QUEST, "ruins_silence_vault"), std::pair(BATTLE_ARENA_QUEST, "arena_beginner_1"),
        std::pair(DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_1")}) {
    SCOPED_TRACE(id);
    auto held = [&, category, id] {
      Reload();
      String ticket = QuestFamily::Of(category).GetQuest(id)->MasterItemQuestTicketId;
      return std::tuple(QuestStamina::Now().amount, NodeOf(category, id)->NodeInfo->PlaysLeft,
                        player.AmountOf(EnumItemType::QUEST_TICKET, ticket));
    };
    auto before = held();
    ASSERT_TRUE(Send({Start(category, id)}));
    EXPECT_NE(held(), before);
    std::string paid = sandbox::ToJson(player);
    ASSERT_TRUE(Send({Start(category, id)}));
    EXPECT_EQ(sandbox::ToJson(player), paid);
    EXPECT_EQ(quest->QuestUniqueId, player.run->uniqueId);

    // Or he has turned to another quest, and pays for that alone.
    ASSERT_TRUE(Send({Start(STORY_QUEST, "第1章_バトルクエスト_1_N")}));
    auto [stamina, plays, tickets] = before;
    EXPECT_EQ(held(), std::tuple(stamina - 5, plays, tickets));
    ASSERT_TRUE(Send({Start(category, id)}));

    // Or he has started the app again: the title finds no record of it on the device, or one that it can't use, and
    // gives the battle up. What it cost may have been all that he had, and is given back.
    using enum RetireReason;
    for (auto reason : {MISSING_DATA, OTHER_VERSION, OTHER_BATTLE, INVALID_DATA}) {
      ASSERT_TRUE(Send({Start(category, id), QuestRequest::RetireFromBattle(reason)}));
      auto atTitle = QuestRequest::PendingBattle();
      ASSERT_TRUE(Send({atTitle}));
      EXPECT_EQ(atTitle.Answer()->QuestState, 0u);
      EXPECT_EQ(RefusalOf(End()), 40001);
      EXPECT_EQ(held(), before) << NameOf(reason).view();
    }

    // Or an update has taken its enemies away.
    ASSERT_TRUE(Send({Start(category, id)}));
    player.run->blocks[0]->MasterBattleEnemyPartyId = "last_years";
    EXPECT_EQ(held(), before);
    EXPECT_FALSE(player.run);
  }
}

TEST_F(QuestRules, ABattleWhoseQuestAnUpdateTakesAwayCostsNoStamina) {
  LogIn(SeasonedPlayer());
  std::uint32_t before = player.Stamina().amount;
  ASSERT_TRUE(Send({Start(STORY_QUEST, Hard)}));
  ASSERT_LT(player.Stamina().amount, before);
  player.run->questId = "last_years";
  Reload();
  EXPECT_FALSE(player.run);
  EXPECT_EQ(player.Stamina().amount, before);
}

TEST_F(QuestRules, EveryFamilyIsListedAndSettled) {
  LogIn(SeasonedPlayer());
  const std::pair<EnumQuestCategory, const char*> firsts[] = {
      {EVENT_QUEST, "kazami_story_1"},          {DAILY_QUEST, "daily_book_normal"},
      {CHALLENGE_QUEST, "ruins_fire_1"},        {COMMISSION_QUEST, "lost_slime"},
      {BATTLE_ARENA_QUEST, "arena_beginner_1"}, {DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_1"}};
  for (auto [category, id] : firsts) {
    SCOPED_TRACE(id);
    ASSERT_TRUE(Play(category, id));
    Reload();
    EXPECT_TRUE(Listed(category, id)->IsClear);
  }
  EXPECT_FALSE(Listed(DAILY_QUEST, "daily_book_normal_2")->IsLocked);
  EXPECT_TRUE(Listed(DAILY_QUEST, "daily_book_hard")->IsLocked);
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

TEST_F(QuestRules, AnEventsEffectHasTheIconOfWhoeverBringsIt) {
  LogIn(SeasonedPlayer());
  ASSERT_TRUE(Send({Start(EVENT_QUEST, "kazami_hunt_normal")}));
  std::map<std::string, PASSIVE_ICON_TYPE> icons;
  for (auto& tag : quest->SpecialEffectTagList) {
    BattleUnitEventBonus shown;
    shown.Setup(*tag);
    for (auto& effect : shown.EffectList) icons[effect.EffectId.str()] = effect.IconType;
  }
  EXPECT_EQ(icons.at("kazami_strength"), PASSIVE_ICON_TYPE::MONSTER);
  EXPECT_EQ(icons.at("kazami_spirit"), PASSIVE_ICON_TYPE::RIDER);
}

TEST_F(QuestRules, WhereAPartyIsLentThePlayersOwnNeitherLearnsNorHelps) {
  constexpr auto Lent = "kazami_trial";
  LogIn(SeasonedPlayer());
  QuestFamily::Of(EVENT_QUEST).GetQuest(Lent)->TavrinProficiencyExp = 20;
  ASSERT_TRUE(Send({Start(EVENT_QUEST, "kazami_hunt_normal")}) && Send({End()}));
  EXPECT_GT(quest->SpecialEffectTagList.Count(), 0);
  EXPECT_GT(quest->TavrinProficiencyInfoList.Count(), 0);
  auto expectNothing = [&] {
    EXPECT_EQ(quest->SpecialEffectTagList.Count(), 0);
    EXPECT_EQ(quest->TavrinProficiencyInfoList.Count(), 0);
  };
  ASSERT_TRUE(Send({Start(EVENT_QUEST, Lent)}) && Send({End()}));
  expectNothing();
  ASSERT_TRUE(Send({QuestRequest::SkipBattle(EVENT_QUEST, Lent, 2)}));
  expectNothing();
}

TEST_F(QuestRules, TheStoryReleasesTheModes) {
  const std::pair<const char*, String> releases[] = {{"闘技場", "第2章_バトルクエスト_1_N"},
                                                     {"vude", "第2章_バトルクエスト_3_N"},
                                                     {"龍天災", "第2章_シナリオクエスト_第四話"}};
  auto played = List<String>::Empty();
  auto expectModes = [&] {
    Reload();
    for (auto& [content, quest] : releases)
      EXPECT_EQ(ContentRelease::IsOpen(content), played.Contains(quest)) << content;
    EXPECT_EQ(BattleArenaCommon::CanBattle(), ContentRelease::IsOpen("闘技場"));
    EXPECT_EQ(Disaster::IsOpen(), ContentRelease::IsOpen("龍天災"));
  };
  SandboxPlayer traveller = SeasonedPlayer();
  traveller.quests.RemoveAll([](auto& cleared) { return cleared->id.view().starts_with("第2章"); });
  LogIn(traveller);
  expectModes();
  for (auto& row : QuestFamily::Of(STORY_QUEST).GetQuestsOfNode("第2章")) {
    if (row->QuestDifficulty != EnumQuestDifficulty::NORMAL) continue;
    SCOPED_TRACE(row->Id.str());
    ASSERT_TRUE(Play(STORY_QUEST, row->Id));
    played.Add(row->Id);
    expectModes();
  }
}

TEST_F(QuestRules, PlaysAndSkipsFollowTheCalendar) {
  constexpr auto Daily = "daily_book_normal", Weekend = "daily_kurel_normal";
  LogIn(SeasonedPlayer());
  auto skip = [&](std::uint32_t times) { return QuestRequest::SkipBattle(DAILY_QUEST, Daily, times); };
  auto playsLeft = [&] {
    Reload();
    return NodeOf(DAILY_QUEST, Daily)->NodeInfo->PlaysLeft;
  };
  EXPECT_EQ(RefusalOf(Start(DAILY_QUEST, Weekend)), 400);
  EXPECT_EQ(RefusalOf(skip(1)), 400);
  ASSERT_TRUE(Play(DAILY_QUEST, Daily));
  EXPECT_EQ(RefusalOf(skip(1)), 400);  // for its missions
  ASSERT_TRUE(Send({Start(DAILY_QUEST, Daily)}) && Send({End(1, 1, 1)}));
  EXPECT_EQ(RefusalOf(skip(20)), 400);  // for its stamina
  ASSERT_TRUE(Send({skip(4), QuestRequest::SkipsLeft()}));
  EXPECT_EQ(quest->GainedKurel, 4 * 160u);
  EXPECT_EQ(state.quests->questSkipInfo->SkipCount, 26u);
  ASSERT_TRUE(Send({QuestRequest::BuyPlays(3, "daily_book", 2, false)}));
  EXPECT_EQ(playsLeft(), 30u - 6 + 2);
  EXPECT_EQ(RefusalOf(QuestRequest::BuyPlays(7, "dragon_awake", 1, false)), 400);  // not for orbs

  LetPass(5 * sandbox::Day);
  EXPECT_EQ(playsLeft(), 30u);
  EXPECT_EQ(RefusalOf(Start(DAILY_QUEST, "daily_snack_normal")), 400);
  EXPECT_TRUE(Play(DAILY_QUEST, Weekend));
}

TEST_F(QuestRules, EachDayHasDailyNodesAndCommissionsOfItsOwn) {
  LogIn(SeasonedPlayer());
  std::set<std::string> boardBefore, everOpen;
  for (int day = 0; day < 7; ++day, LetPass(sandbox::Day)) {
    SCOPED_TRACE(day);
    Reload();
    std::set<std::string> nodes, board;
    for (auto& entry : state.quests->dailyQuestList)
      for (auto& node : entry->NodeList)
        if (node->IsOpenNode()) nodes.insert(node->NodeInfo->Id.str());
    for (auto& row : QuestFamily::Of(COMMISSION_QUEST).GetQuestsOfNode("kazeno_easy"))
      if (TimeWindow{Listed(COMMISSION_QUEST, row->Id)->OwnStartDate, Listed(COMMISSION_QUEST, row->Id)->OwnEndDate}
              .IsOpen())
        board.insert(row->Id.str());
    EXPECT_GE(nodes.size(), 4u);
    EXPECT_EQ(board.size(), 4u);
    EXPECT_NE(board, boardBefore);
    for (const std::string& id : board) EXPECT_EQ(RefusalOf(Start(COMMISSION_QUEST, id)), 0) << id;
    everOpen.insert(nodes.begin(), nodes.end());
    boardBefore = board;
  }
  EXPECT_EQ(everOpen.size(), QuestFamily::Of(DAILY_QUEST).GetNodes().Count());
}

}  // namespace
}  // namespace velden
