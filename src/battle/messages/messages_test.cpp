// The message window and the banners. scripts/album Messages makes their pictures and strips.
#include <gmock/gmock.h>

#include "api/quest/battle_start.h"
#include "api/tower/raid.h"
#include "battle/messages/battle_banners.h"
#include "battle/messages/battle_messages.h"
#include "battle/messages/field_banners.h"
#include "battle/staging/battle_screen.h"
#include "battle/staging/battle_sounds.h"
#include "battle/testing/battle_stage.h"
#include "battle/testing/drawn_battle.h"
#include "battle/trial/battle_trial.h"
#include "combat/battle.h"
#include "combat/rules/battle_judge.h"
#include "combat/rules/turn_counter.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/texts/unit_names.h"
#include "engine/ui/player_text.h"
#include "frame/resources/message.h"
#include "master/battle/blocks.h"
#include "master/quests/disaster_quests.h"
#include "sound/audio.h"
#include "state/modes/raid_parties.h"

namespace velden {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

class MessagesTest : public BattleStage {
 protected:
  QuestPlay& BeginByHand() {
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N");
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE, .speed = SPEED_TYPE::SPEED_1});
    play.RunToChoice();
    return play;
  }
  QuestPlay& BeginAnEasyWin() {
    frameSeconds = 0.1;
    for (auto& wave : QuestManager::Current()->BlockList) wave->HpRate = 10;
    return Begin({.autoType = AUTO_TYPE::AUTO_ATTACK});
  }
  static BattleMessages& Window() { return *BattleScreen::Current()->Get<BattleMessages>(); }
  static const Ptr<SoundPlayer>& UiPlayer(UiSounds table) {
    return BattleScreen::Current()->Get<BattleSounds>()->UiPlayer(table);
  }
  double SecondsBusy(Lane lane) {
    double begun = stage.world.time;
    stage.WaitUntil([lane] { return !BattleCommon::IsViewBusy(lane); }, 30);
    return stage.world.time - begun;
  }
  // The sounds requested from this player while `act` runs and its banner is shown.
  std::vector<int> SoundsOf(const Component& player, const std::function<void()>& act) {
    Audio::RequestedSounds().Clear();
    act();
    SecondsBusy(Lane::BANNER);
    std::vector<int> numbers;
    std::string name = player.gameObject().name.str() + " ";
    for (const String& sound : Audio::RequestedSounds())
      if (sound.view().starts_with(name)) numbers.push_back(std::atoi(sound.str().c_str() + name.size()));
    return numbers;
  }
  std::vector<int> SoundsOf(const Component& player, cue::Moment moment) {
    return SoundsOf(player, [&] { ShowCue(moment); });
  }
  QuestPlay& BeginADisaster() {
    auto quests = AllBattleQuests();
    auto disaster = std::ranges::find(quests, EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST, &PlayQuest::category);
    SetQuest(disaster->category, disaster->id);
    return BeginAnEasyWin();
  }
  // Everything that can be read while the battle is played to its end.
  std::vector<std::string> ReadAlong(QuestPlay& play, const std::string& film) {
    std::vector<std::string> read;
    afterEachStep = [&] {
      for (const std::string& text : stage.Texts())
        if (std::ranges::count(read, text) == 0) read.push_back(text);
    };
    Film(film, 1.5, [&] { play.Finish(); });
    afterEachStep = nullptr;
    return read;
  }
};

TEST_F(MessagesTest, LinesOfOneFrameShareAPageAndLaterOnesFollowIt) {
  BeginByHand();
  Window().QueueMessage("一\n");
  Window().QueueMessage("二\n");
  stage.Wait(0.5);
  Window().QueueMessage("三\n");
  stage.Wait(0.7);
  EXPECT_EQ(stage.TextOf("TxtMessage"), "一\n二");
  EXPECT_NEAR(SecondsBusy(Lane::MESSAGE), 1.4, 0.08);
  EXPECT_EQ(stage.TextOf("TxtMessage"), "三");
  ShowCue(cue::Moment{cue::Moment::MESSAGE_END});
  EXPECT_FALSE(stage.IsShown("TxtMessage"));
}

TEST_F(MessagesTest, ALongPageScrollsToItsEndWithOrWithoutLineFeeds) {
  BeginByHand();
  Window().QueueMessage("1\n2\n3\n4\n5\n6\n");
  EXPECT_NEAR(SecondsBusy(Lane::MESSAGE), 2 * 0.5 + 1.3, 0.1);
  for (int i = 0; i < 15; ++i) Window().QueueMessage("あいうえおかきくけこ");
  EXPECT_NEAR(SecondsBusy(Lane::MESSAGE), 3 * 0.5 + 1.3, 0.1);
}

TEST_F(MessagesTest, UnitsAreNamedInTheColorsOfTheirSides) {
  BaseBattleUnit& tag = BeginByHand().Actor();
  auto& enemies = QuestPlay::Units().EnemyList;
  auto red = [](const String& name) { return "<color=#F8715B>" + name + "</color>"; };
  EXPECT_EQ(ColoredSharedName(&tag, {enemies[1], enemies[1]}), red(enemies[1]->UnitName));
  EXPECT_EQ(ColoredSharedName(&tag, {enemies[0], enemies[1]}), red(enemies[0]->UnitName + "達"));
  EXPECT_EQ(ColoredSharedName(enemies[1], {enemies[0], enemies[1]}), red(enemies[1]->UnitName + "達"));
  enemies[0]->IsBoss = true;
  EXPECT_EQ(ColoredSharedName(enemies[1], {enemies[1], enemies[0]}), red(enemies[0]->UnitName + "達"));

  tag.RiderName = "RRRRRRRR";
  tag.TavrinName = "TTTTTTTT";
  EXPECT_EQ(ColoredTavrinName(tag), "<color=#5690FF>RRRRRRRRのTTTTTTTT</color>");
  tag.TavrinName = "<size=99>";
  EXPECT_EQ(ColoredTavrinName(tag),
            "<color=#5690FF>RRRRRRRRの\n</color><color=#5690FF>" + PlainText("<size=99>") + "</color>");
}

TEST_F(MessagesTest, EveryAilmentAndLostTurnHasItsLine) {
  BaseBattleUnit& unit = BeginByHand().Actor();
  auto isALine =
      AllOf(HasSubstr(ColoredTagName(unit).str()), Not(HasSubstr("{")), Not(HasSubstr("属性属性")), EndsWith("\n"));
  for (auto change : {CHANGE_TYPE::BEGINS, CHANGE_TYPE::ENDS}) {
    for (EnumBattleAnomaly anomaly : AllAnomalies)
      EXPECT_THAT(TextOf(cue::AnomalyLine{anomaly, change, nullptr, {&unit}}).str(), isALine);
    for (auto status : {UNIT_STATUS::ST_WINCE, UNIT_STATUS::ST_CHARM, UNIT_STATUS::ST_EXHAUSTION, UNIT_STATUS::ST_STUN})
      EXPECT_THAT(TextOf(cue::QuasiAnomalyLine{status, change, nullptr, {&unit}}).str(), isALine);
  }
  for (int reason = 1; reason <= static_cast<int>(HINDRANCE::STUN); ++reason)
    EXPECT_THAT(TextOf(cue::CannotAct{&unit, static_cast<HINDRANCE>(reason)}).str(), isALine);
  EXPECT_THAT(TextOf(cue::CannotAct{&unit, HINDRANCE::CHARM}).str(), HasSubstr("魅了"));
  EXPECT_THAT(TextOf(cue::SlipDamageLine{EnumAttribute::ICE, nullptr, {&unit}}).str(),
              AllOf(isALine, HasSubstr("氷属性")));
  EXPECT_THAT(TextOf(cue::AnomalyLine{EnumBattleAnomaly::SLEEP, CHANGE_TYPE::ENDS, nullptr, {&unit}, true}).str(),
              HasSubstr("衝撃"));
}

// Every quest and raid of the content, some by hand. Only the memory stone's lines disappear before they have been
// read.
TEST(BattleLinesTest, WhateverWholeBattlesBringHasItsWords) {
  struct Reader : SlowView {
    using SlowView::SlowView;
    bool IsBusy(Lane lane) const override {
      if (lane == Lane::MESSAGE) unread.clear();
      return false;
    }
    void Show(const Cue& shown) override {
      if (auto* moment = std::get_if<cue::Moment>(&shown); moment && moment->kind == cue::Moment::MESSAGE_END)
        EXPECT_EQ(std::exchange(unread, ""), "");
      auto read = [this](const auto& line) {
        if constexpr (requires { TextOf(line); }) {
          std::string text = TextOf(line).str();
          ++lineCount;
          unread = text;
          EXPECT_THAT(text,
                      AllOf(EndsWith("\n"), Not(HasSubstr("{")), Not(HasSubstr("><")), Not(testing::StartsWith("は"))))
              << typeid(line).name();
        }
      };
      std::visit(read, static_cast<const AnyCue&>(shown));
      if (auto* line = std::get_if<cue::UnitLine>(&shown); line && !line->unit) unread.clear();
    }
    int lineCount = 0;
    mutable std::string unread;  // until the conductor asks whether the window is busy
  };
  ContentGame game;
  BattleTrial::LoadContent();
  Reader reader(/*seed=*/1);
  for (int seed : DrawnBattle::Seeds(DrawnBattle::KindCount())) {
    PlayOptions options = DrawnBattle(seed).options;
    options.view = &reader;
    QuestPlay(options).Finish();
    if (HasFailure()) break;
  }
  EXPECT_GT(reader.lineCount, 1000);
  EXPECT_THAT(game.complaints, testing::IsEmpty());
}

TEST_F(MessagesTest, ATurnsCallStaysTwoSecondsAndTheLastOneUntilTheEnd) {
  BeginByHand();
  ShowCue(cue::TurnAnnouncement{{.wave = 2, .waveCount = 3, .turn = 7, .blockType = EnumBattleBlockType::NORMAL}});
  EXPECT_EQ(stage.TextOf("_TurnStartController/_waveNumText"), "2/3");
  EXPECT_NEAR(SecondsBusy(Lane::BANNER), 2.55, 0.1);

  ShowCue(cue::TurnAnnouncement{{.turn = 8, .blockType = EnumBattleBlockType::RANDOM}, /*areTurnsOver=*/true});
  EXPECT_LT(SecondsBusy(Lane::BANNER), 0.5);
  ShowCue(cue::Moment{cue::Moment::TURNS_OVER});
  EXPECT_GT(SecondsBusy(Lane::BANNER), 2);
  EXPECT_THAT(stage.Texts(), IsSupersetOf({"EXTRA WAVE", "8", "TURN OVER"}));
  Look("battle_turn_over");
  ShowCue(cue::Moment{cue::Moment::TIME_UP});
  EXPECT_THAT(stage.Texts(), Not(Contains("TURN OVER")));
}

TEST_F(MessagesTest, ATurnsCallCountsTheLastTurnsDown) {
  BeginByHand();
  int& turn = BattleCommon::Battle->turns.Turn;
  int limit = turn + BattleCommon::Battle->judge.TurnsLeft();
  for (auto [left, isCounted] : {std::pair{5, false}, {4, true}, {0, true}, {-1, false}}) {
    turn = limit - left;
    ShowCue(cue::TurnAnnouncement{{.turn = turn}});
    stage.Wait(0.4);
    ASSERT_EQ(stage.IsShown("_TurnOverCount"), isCounted) << left;
    if (isCounted) EXPECT_EQ(stage.TextOf("_TurnOverCount"), left ? ToText(left) : String("最後の"));
    if (left == 0) Look("battle_last_turn");
    EXPECT_FALSE(stage.IsShown("_LoseConditionText"));
  }
  ShowCue(cue::TurnAnnouncement{{.turn = 1}});
  stage.Wait(0.4);
  EXPECT_EQ(stage.TextOf("_LoseConditionTitleText"), "失敗条件");
  EXPECT_EQ(stage.TextOf("_LoseConditionText"), QuestManager::Current()->GetCurrentLoseConditionText());
}

TEST_F(MessagesTest, EachCallHasItsSound) {
  BeginByHand();
  const Component& player = *UiPlayer(UiSounds::COMMON);
  EXPECT_THAT(SoundsOf(player, [] { ShowCue(cue::TurnAnnouncement{}); }), ElementsAre(12000));
  EXPECT_THAT(SoundsOf(player, {cue::Moment::BOSS_WAVE}), ElementsAre(12001));
  EXPECT_THAT(SoundsOf(player, {cue::Moment::WIPE_IN}), ElementsAre(12005));
  EXPECT_THAT(SoundsOf(player, {cue::Moment::WIPE_OUT}), ElementsAre(12003));
}

TEST_F(MessagesTest, ARaidHasItsOwnCallAndNamesTheFriendsParty) {
  frameSeconds = 0.1;
  for (bool isSolo : {true, false}) {
    SetRaid("ember_guardian", /*level=*/30, /*hp=*/500000, isSolo);
    if (!isSolo) {
      LendParty(DrawParty(/*seed=*/2, /*level=*/30));
      RaidParties::GetRaidSupportParty()->PartyName = "<b>隊";
    }
    Begin({.autoType = AUTO_TYPE::NONE}).RunToChoice();
    EXPECT_THAT(SoundsOf(*UiPlayer(UiSounds::TOWER), {cue::Moment::BOSS_WAVE}),
                isSolo ? ElementsAre(13030, 13031) : ElementsAre(13000, 13001));
  }
  Window().QueueMessage(ColoredTagName(*QuestPlay::Units().FriendList[0]));
  stage.Step(2);
  EXPECT_THAT(stage.Texts(), Contains(PlainText("<b>隊").str()));
  Window().QueueMessage(ColoredTagName(*QuestPlay::Units().PlayerList[0]));
  SecondsBusy(Lane::MESSAGE);
  EXPECT_FALSE(stage.IsShown("FriendName"));
}

TEST_F(MessagesTest, ADisastersCallsSoundInOrderAndOneBossEscapesInTheDark) {
  QuestPlay& play = BeginADisaster();
  play.RunUntil([this] { return bool(stage.world.FindOne<DisasterBossBanner>()); });
  const Component& player = *UiPlayer(UiSounds::DISASTER);
  EXPECT_THAT(SoundsOf(player, [] {}), ElementsAre(13000, 13001));

  const BaseBattleUnit& boss = *QuestPlay::Units().EnemyList[0];
  auto& banners = *BattleScreen::Current()->Get<BattleBanners>();
  auto defeat = [&] { banners.On(cue::Moment{cue::Moment::BOSS_DEFEAT, &boss}); };
  QuestManager::Current()->BattleMonsterDownMotionType = EnumBattleMonsterDownMotion::SUBJUGATION;
  EXPECT_THAT(SoundsOf(player, defeat), ElementsAre(13002));
  QuestManager::Current()->BattleMonsterDownMotionType = EnumBattleMonsterDownMotion::ESCAPE;
  for (bool isDark : {false, true}) {
    QuestManager::Current()->CollaboId = isDark ? "clb001" : "なし";
    defeat();
    SecondsBusy(Lane::BANNER);
    EXPECT_EQ(stage.IsShown("_UIDragonBattleCallBlackFade"), isDark);
    EXPECT_EQ(stage.IsShown("_UIDragonBattleCallWhiteFade"), !isDark);
  }
}

TEST_F(MessagesTest, AQuestIsCalledFromItsStartToItsClear) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_2_N");
  EXPECT_THAT(ReadAlong(BeginAnEasyWin(), "calls_quest"),
              IsSupersetOf({"QUEST START", "NEXT WAVE", "WARNING", "QUEST CLEAR"}));
}

TEST_F(MessagesTest, ADisastersBossIsSlainOrEscapes) {
  for (auto motion : {EnumBattleMonsterDownMotion::SUBJUGATION, EnumBattleMonsterDownMotion::ESCAPE}) {
    QuestPlay& play = BeginADisaster();
    QuestManager::Current()->BattleMonsterDownMotionType = motion;
    bool isSlain = motion == EnumBattleMonsterDownMotion::SUBJUGATION;
    EXPECT_THAT(ReadAlong(play, isSlain ? "calls_slain" : "calls_escape"),
                AllOf(Contains("龍天災 襲来"), Contains(HasSubstr(isSlain ? "討伐成功" : "飛び去っていった"))));
  }
}

}  // namespace
}  // namespace velden
