// A free player's first month, calculated from the tables with the servers' own rules. He plays three times a day, wins
// whatever his party is strong enough for, and spends everything on that party. Nothing is drawn.
//
//   ./test --quick sandbox_test --gtest_filter='FirstMonth*' --gtest_brief=0    prints his diary
#include "api/box/presents.h"
#include "api/box/rider_calls.h"
#include "api/box/tavrin_calls.h"
#include "api/home/home_calls.h"
#include "api/mission/mission_calls.h"
#include "api/party/party.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/profile.h"
#include "battle/testing/quest_play.h"
#include "master/battle/blocks.h"
#include "master/items/tickets.h"
#include "master/missions/mission_kinds.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/rule.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/quest/quest_manager.h"
#include "state/roster/unit_stats.h"

namespace velden::sandbox {
namespace {

struct DiaryDay {
  std::uint32_t level = 0, riderLevel = 0, power = 0;
  std::uint32_t morning = 0, max = 0;            // stamina, before the day's first play
  std::uint32_t spent = 0, plays = 0, news = 0;  // `news`: plays of quests that were won for the first time
  std::uint32_t kurel = 0;                       // earned
};

class FirstMonth : public SandboxTest {
 protected:
  static constexpr std::uint32_t PlaysADay = 30;  // as many as can be skipped

  FirstMonth() {
    LetPass(15 * 3600);  // the next morning
    me = PlayerAtTutorialStep(Number(EnumTutorialStep::TUTORIAL_COMPLETE));
  }

  template <class Input>
  bool Try(const Input& input) {  // a refused call changes nothing
    Player copy = CopyOf(me);
    try {
      ApplyRule(Input::Endpoint, copy, &input);
    } catch (const Refusal&) {
      return false;
    }
    me = copy;
    return true;
  }

  const Party& MyParty() const { return *me.parties[0]; }
  std::uint32_t Power() const {
    FillStateForCalculators(me);
    return UnitStats::GetCombatPower(PartyView(me, MyParty())->TagListArray);
  }
  std::uint32_t Kurel() const { return me.AmountOf(EnumItemType::CURRENCY, ConstantTextOf(EnumDefine::ITEM_KUREL_ID)); }

  void ReceiveAll() {
    Try(InputLoginBonusReceive{});
    using enum EnumGameMissionType;
    for (auto type : {DAILY, WEEKLY, REGULAR, BEGINNER}) Try(InputGameMissionReceiveAll{Number(type), NoId});
    Try(InputBoxPresentFullOpen{});
  }

  // Raises everybody in the party by one level at a time, as long as he can pay for it.
  void Grow() {
    auto tags = MyParty().tags;  // a copy, since each step replaces the player
    for (bool isRaised = true; std::exchange(isRaised, false);)
      for (auto& tag : tags) {
        if (!IsId(tag->tavrin)) continue;
        Rider& rider = RiderOf(me, tag->rider);
        String owner = PersonOf(rider), tavrin = tag->tavrin;
        isRaised |= Try(InputBoxRiderLevelup{rider.id, rider.level + 1});
        isRaised |= Try(InputBoxRiderTavrinLevelup{owner, tavrin, TavrinOf(me, owner, tavrin).level + 1});
      }
  }

  // The last quest of a node that is wanted and can be won: a node's quests are ordered by difficulty.
  template <class Wanted>
  Ref<QuestRow> QuestOf(EnumQuestCategory category, const String& node, std::uint32_t power, Wanted isWanted) {
    auto quests = QuestFamily::Of(category).GetQuestsOfNode(node);
    for (int i = quests.Count() - 1; i >= 0; --i) {
      const QuestRow& quest = *quests[i];
      if (isWanted(quest) && !IsId(quest.MasterItemQuestTicketId) &&
          power >= MasterBattleBlockSet::RecommendedPower(quest.MasterBattleBlockSetId) && me.IsOpen(quest))
        return quests[i];
    }
    return nullptr;
  }

  // New quests come first, then in turn the daily quests that bring what a party needs to grow.
  Ref<QuestRow> NextQuest(std::uint32_t power, std::uint32_t plays) {
    using enum EnumQuestCategory;
    for (auto category : {STORY_QUEST, EVENT_QUEST, COMMISSION_QUEST, CHALLENGE_QUEST})
      for (auto& node : QuestFamily::Of(category).GetNodes())
        if (auto quest =
                QuestOf(category, node->Id, power, [&](auto& quest) { return !me.HasCleared(category, quest.Id); }))
          return quest;
    constexpr const char* Nodes[] = {"daily_book", "daily_snack", "daily_kurel"};
    for (std::uint32_t i = 0; i < std::size(Nodes); ++i)
      if (auto quest = QuestOf(DAILY_QUEST, Nodes[(plays + i) % std::size(Nodes)], power, [](auto&) { return true; }))
        return quest;
    return nullptr;
  }

  bool Pay(std::uint32_t stamina) {
    for (const char* remedy : {"stamina_bread", "stamina_stew"})
      while (me.Stamina().amount < stamina && Try(InputUserStaminaItemUse{remedy, 1})) {
      }
    if (me.Stamina().amount < stamina) return false;
    me.TakeStamina(stamina);
    return true;
  }

  void Play(DiaryDay& day, std::uint32_t upTo) {
    std::uint32_t power = Power();
    while (day.plays < upTo) {
      auto quest = NextQuest(power, day.plays);
      if (!quest || !Pay(quest->StaminaCost)) return;
      bool isNew = !me.HasCleared(quest->Category, quest->Id);
      SettleWin(me, *quest, {.missions = 0b111, .party = me.parties[0]});
      day.spent += quest->StaminaCost;
      day.plays += quest->QuestType == EnumQuestType::BATTLE;
      day.news += isNew;
    }
  }

  // The result of ten battles on auto.
  int WinsOf(const String& storyQuest) {
    std::vector<PlayTag> party;
    for (auto& tag : MyParty().tags)
      if (IsId(tag->tavrin)) party.push_back({tag->rider, tag->tavrin, RiderOf(me, tag->rider).level});
    Ptr<QuestManager> quest = QuestManager::Create();
    int wins = 0;
    for (int seed = 1; seed <= 10; ++seed) {
      PlaySetup::SetParty(party);
      PlaySetup::SetQuest(EnumQuestCategory::STORY_QUEST, storyQuest);
      wins += QuestPlay({.seed = seed}).Finish() == BATTLE_PHASE::CLEAR;
    }
    return wins;
  }

  DiaryDay Live() {
    DiaryDay day{.morning = me.Stamina().amount, .max = me.Stamina().max};
    for (std::uint32_t visit = 1; visit <= 3; ++visit) {
      std::uint32_t before = Kurel();
      ReceiveAll();
      Play(day, PlaysADay * visit / 3);
      day.kurel += Kurel() - before;
      Grow();
      LetPass(8 * 3600);
    }
    day.level = me.Level();
    day.riderLevel = RiderOf(me, MyParty().tags[0]->rider).level;
    day.power = Power();
    return day;
  }

  ServerSide side;
  Player me;
};

// The screen after a defeat shows what he has for his riders' and tavrins' levels.
TEST_F(FirstMonth, TheFirstHardFightIsLostAtFirstAndWonAsTheDefeatAdvises) {
  EXPECT_LE(WinsOf("第1章_バトルクエスト_1_H"), 2);
  Grow();
  EXPECT_GE(WinsOf("第1章_バトルクエスト_1_H"), 8);
}

// Between levels 20 and 30, a day brings about as much as it costs.
TEST_F(FirstMonth, StaminaNeverStopsABeginnerAndIsNotLeftOverLater) {
  std::string diary = "day   Lv  morning/max  plays  new  spent  Kurel  riders' Lv  power\n";
  for (int number = 1; number <= 30; ++number) {
    DiaryDay day = Live();
    char line[120];
    std::snprintf(line, sizeof line, "%3d  %3u     %4u/%3u    %3u  %3u   %4u  %5u         %3u  %5u\n", number,
                  day.level, day.morning, day.max, day.plays, day.news, day.spent, day.kurel, day.riderLevel,
                  day.power);
    diary += line;
    if (day.level < 20) EXPECT_EQ(day.plays, PlaysADay) << diary;
    if (day.level > 32) EXPECT_LT(day.morning, 2 * day.max) << diary;
  }
  if (!testing::GTEST_FLAG(brief)) std::puts(diary.c_str());
}

}  // namespace
}  // namespace velden::sandbox
