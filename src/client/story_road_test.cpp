// A player reads a scenario quest: from its detail to its reward, once more, and with servers and files that fail.
#include <gmock/gmock.h>

#include "api/quest/quest_list.h"
#include "api/quest/scenario.h"
#include "client/testing/quest_ways.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_scenarios.h"
#include "sound/audio_access.h"
#include "sound/players/stream_player.h"
#include "state/holdings.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"
#include "storage/records/mode_records.h"
#include "talk/text/flow_tags.h"

namespace velden {
namespace {

class StoryRoad : public QuestWays {
 protected:
  static constexpr auto Story = "rider_story_suzu_1";

  void SetUp() override {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
    TouchQuest(EnumQuestCategory::EVENT_QUEST, Story);
  }

  static TalkScriptManager& Player() { return *TalkScriptManager::Instance(); }
  static bool IsPlaying() { return TalkScriptManager::Exists() && Player().State() == TalkScriptState::RUNNING; }
  static bool WaitsForTouch() {
    return IsPlaying() && dynamic_cast<TalkTagTouchWait*>(Player().Variables.currentTag.get());
  }
  bool IsRead() const { return app->server.game.player.HasCleared(EnumQuestCategory::EVENT_QUEST, Story); }

  bool IsToldToBeSkipped() const { return Sent<InputQuestScenarioEnd>().back()->IsSkip; }

  // Touches lines and pages away.
  void ReadUntil(const Func<bool>& condition) {
    WaitUntil([&] {
      if (condition()) return true;
      if (!IsPlaying()) return false;
      app->stage.PressAt({540, 1500});
      app->stage.Release();
      return false;
    });
  }
  void LookAfterTheTouch(const char* name) {
    app->stage.Wait(1);  // its sparkle fades
    Look(name);
  }
  void StartAndSkip() {
    Touch("ストーリーを読む");
    ReadUntil(WaitsForTouch);
    Touch("skipButton");
    WaitFor("キャンセル");
    Look("talk_skip");
    Touch("_button1");
  }
  void LeaveTheResult() {
    WaitUntil([this] {
      for (const char* target : {"閉じる", "_okButton"})
        if (IsTouchable(target)) app->stage.Tap(target);
      return IsTouchable("クエスト一覧");
    });
    Look("talk_reward");
    Touch("クエスト一覧");
    WaitForScene("QuestStorySelect");
  }
};

TEST_F(StoryRoad, AStoryIsReadToItsRewardAndThenSkipped) {
  std::uint32_t orbs = Holdings::AllOrbs();
  Touch("ストーリーを読む");
  ReadUntil([] { return WaitsForTouch() && Player().Variables.logList.size() >= 2; });
  EXPECT_EQ(app->stage.world.activeScene().name, "ScenarioQuest");
  LookAfterTheTouch("talk_dialogue");
  ReadUntil([this] { return IsTouchable("selection1"); });
  LookAfterTheTouch("talk_choice");

  Touch("ログ");
  WaitFor("閉じる");
  EXPECT_NEAR(Player().View->logScroll->NormalizedPosition().y, 0, 0.01) << "the newest line is in sight";
  LookAfterTheTouch("talk_backlog");
  Touch("閉じる");
  Touch("selection1");
  EXPECT_FALSE(IsRead());

  ReadUntil([this] { return IsRead(); });
  EXPECT_FALSE(IsToldToBeSkipped());
  LeaveTheResult();
  EXPECT_FALSE(TalkScriptManager::Exists());
  EXPECT_GT(Holdings::AllOrbs(), orbs);

  orbs = Holdings::AllOrbs();
  WaitForList();
  Touch("Quest0");
  StartAndSkip();
  WaitForScene("QuestStorySelect");
  EXPECT_TRUE(IsToldToBeSkipped());
  EXPECT_EQ(CountCalls("api/quest/scenario/end"), 2);
  EXPECT_EQ(Holdings::AllOrbs(), orbs);
}

TEST_F(StoryRoad, AnEndThatFailsCanBeSentAgainButNotTwice) {
  BreakCall("quest/scenario/end");
  StartAndSkip();
  Touch("OK");
  WaitFor("戻る");
  Look("talk_end_failed");
  EXPECT_FALSE(IsRead());
  app->stage.Wait(0.5);
  app->stage.PressBack();  // this doesn't give up what was read
  app->stage.Wait(1);

  MendCall("quest/scenario/end");
  BreakCall("observation/list");
  Touch("リトライ");
  WaitUntil([this] { return IsRead(); });
  EXPECT_TRUE(IsToldToBeSkipped());
  Touch("OK");
  MendCall("observation/list");
  LeaveTheResult();
  EXPECT_EQ(CountCalls("api/quest/scenario/end"), 2);
}

TEST_F(StoryRoad, AnEndWhoseAnswerWasLostBringsItsRewardAllTheSame) {
  std::uint32_t orbs = Holdings::AllOrbs();
  LoseAnswerAndCancel("quest/scenario/end", [this] { StartAndSkip(); });
  Look("talk_reward_without_answer");
  Touch("OK");
  WaitForScene("QuestStorySelect");
  WaitForList();
  EXPECT_GT(Holdings::AllOrbs(), orbs);
  EXPECT_TRUE(IsRead());
}

// Also in the tutorial, whose guides keep the back key from all windows.
class BackKeyInStory : public QuestWays, public testing::WithParamInterface<bool> {
 protected:
  static constexpr std::uint32_t FirstStory = 10000;
  void Back() {
    app->stage.Wait(1);
    app->stage.PressBack();
    app->stage.Wait(1);
  }
  void BeginStory(bool isGuided) {
    StartAs([=] { return isGuided ? PlayerAtTutorialStep(FirstStory) : SeasonedPlayer(); });
    if (isGuided) return Touch("画面をタッチしてスタート");
    ArriveAtHome();
    TouchQuest(EnumQuestCategory::EVENT_QUEST, "rider_story_suzu_1");
    Touch("ストーリーを読む");
  }
};

TEST_P(BackKeyInStory, AnswersOnlyWhatLiesInFront) {
  BeginStory(GetParam());
  WaitUntil([this] {  // not while the story fades in
    if (IsTouchable("logButton")) app->stage.Tap("logButton");
    return IsTouchable("logEndButton");
  });
  Tell("エラー", "通信できませんでした。", {.isError = true});
  Back();
  EXPECT_FALSE(Popup::IsAnyOpen());
  EXPECT_TRUE(IsTouchable("logEndButton"));
  Back();
  EXPECT_FALSE(Popup::IsAnyOpen() || IsTouchable("logEndButton"));
  Back();
  EXPECT_TRUE(app->stage.IsShown("シナリオをスキップしますか？"));
  Back();
  EXPECT_FALSE(Popup::IsAnyOpen());
  EXPECT_TRUE(IsTouchable("logButton"));
  EXPECT_EQ(app->stage.world.activeScene().name, "ScenarioQuest");
}

INSTANTIATE_TEST_SUITE_P(, BackKeyInStory, testing::Bool(),
                         [](auto& test) { return test.param ? "Tutorial" : "Quest"; });

class FeatureStoryRoad : public StoryRoad {
 protected:
  static constexpr auto OpeningStory = "第1章_シナリオクエスト_第三話";
  void SetUp() override {
    StartAs([] {
      SandboxPlayer player = SeasonedPlayer();
      player.quests.RemoveAll([](auto& cleared) { return cleared->id == OpeningStory; });
      return player;
    });
    ArriveAtHome();
  }
};

TEST_F(FeatureStoryRoad, AnAnswerThatWasLostStillOpensTheFeatureAndNobodyIsAskedToSendItAgain) {
  ASSERT_FALSE(VeldenManager::state->contentRelease.ContainsKey("観測隊"));
  String quest = GoToQuest(EnumQuestCategory::STORY_QUEST, OpeningStory);
  Touch(quest.str().c_str());
  LoseAnswerAndCancel("quest/scenario/end", [this] { StartAndSkip(); });
  Touch("OK");
  WaitForScene("QuestStorySelect");
  EXPECT_TRUE(VeldenManager::state->contentRelease.ContainsKey("観測隊"));

  WaitForList();
  Touch(quest.str().c_str());
  LoseAnswerAndCancel("quest/scenario/end", [this] { StartAndSkip(); });
  WaitForScene("QuestStorySelect");
}

TEST_F(StoryRoad, ATowersScenarioIsNotReportedAndKeepsItsMusic) {
  Touch("ストーリーを読む");
  WaitUntil([] { return QuestManager::Current() && QuestManager::Current()->QuestId == Story; });
  QuestManager::Current()->QuestId = "なし";
  QuestManager::Current()->QuestListTabType = EnumQuestListTabType::TOWER;
  TowerLocalData noted = TowerLocalData::Load();
  noted.EnteredTowerId = "another tower";
  noted.Save();
  ReadUntil(WaitsForTouch);
  EXPECT_TRUE(Player().KeepsStreams);
  Touch("skipButton");
  Touch("_button1");
  WaitUntil([] { return !TalkScriptManager::Exists(); });
  EXPECT_EQ(TowerLocalData::Load().EnteredTowerId, TowerCommon::CurrentTowerId());
  EXPECT_EQ(CountCalls("api/quest/scenario/end"), 0);
}

Task Note(TaskOf<TalkEnd> story, Ref<std::optional<TalkEnd>> end) { *end = co_await story; }

TEST_F(StoryRoad, WhatTheDownloadsLackDoesNotStopAScript) {
  auto end = New<std::optional<TalkEnd>>();
  Player().StartTask(Note(
      Player().Play(
          {.text =
               "<header><resources><sprite,silhouette,../x><sprite,crystal,x><bgEffect,x><effect,/x><sound,spse,clb9>"
               "<sound,character_voice,x></resources></header><silhouetteIn,../x><bgEffectStart,x>おわり"}),
      end));
  WaitUntil([&] { return end->has_value(); });
  EXPECT_FALSE((*end)->hasFailed);
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST_F(StoryRoad, AScriptThatCannotBeReadIsNotReported) {
  app->stage.PressBack();
  WaitForList();
  auto quest = QuestFamily::Of(EnumQuestCategory::EVENT_QUEST).GetQuest(Story);
  MasterQuestScenario::Instance().Get(quest->MasterQuestScenarioId)->ResourcePath = "";
  Touch("Quest0");
  Touch("ストーリーを読む");
  WaitFor("タイトルへ");
  EXPECT_THAT(app->stage.Texts(), testing::Contains(testing::HasSubstr("シナリオを読み込めませんでした。")));
  EXPECT_FALSE(LoadingIndicators::IsTipsLoadingShown()) << "they would cover it";
  Look("story_unreadable");
  Touch("閉じる");
  WaitForScene("QuestStorySelect");
  EXPECT_EQ(CountCalls("api/quest/scenario/end"), 0);
  EXPECT_FALSE(IsRead());
  app->stage.Wait(2);
  EXPECT_TRUE(Audio::MenuMusicPlayer()->IsSounding(12)) << "the list has its music";
}

}  // namespace
}  // namespace velden
