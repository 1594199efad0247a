#include "api/quest/battle_logs.h"
#include "api/quest/quest_request.h"
#include "api/tutorial/tutorial_quests.h"
#include "api/tutorial/tutorial_request.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

constexpr std::int32_t StepInvalid = 10006;
constexpr auto StoryQuest = EnumQuestCategory::STORY_QUEST;

class TutorialRules : public SandboxTest {};

TEST_F(TutorialRules, AStepIsReportedOnceAndOnlyWhereNothingElseEndsIt) {
  LogIn(PlayerAtTutorialStep(100));
  TutorialRequest tutorial;
  EXPECT_EQ(RefusalOf(tutorial.ReportStep(200)), StepInvalid);
  ASSERT_TRUE(Send({tutorial.ReportStep(100), tutorial.ReportStep(100)}));
  EXPECT_EQ(state.tutorialStep, 200u);
  EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "1"), 10u);

  LogIn(PlayerAtTutorialStep(10600));
  EXPECT_EQ(RefusalOf(tutorial.ReportStep(10600)), StepInvalid);
}

TEST_F(TutorialRules, OnlyTheQuestOfTheStepCanBeStarted) {
  LogIn(PlayerAtTutorialStep(10300));
  EXPECT_EQ(RefusalOf(QuestRequest::StartTutorialScenario(StoryQuest, "第1章_シナリオクエスト_第一話")), StepInvalid);
  for (int start = 0; start < 2; ++start) {
    ASSERT_TRUE(Send({QuestRequest::StartTutorialScenario(StoryQuest, "第1章_シナリオクエスト_第二話")}));
    EXPECT_EQ(state.tutorialStep, 10400u);
  }
}

// After a lost answer its battle is still open, after a defeat it isn't.
TEST_F(TutorialRules, ABattleIsPaidForOnceHoweverOftenItBegins) {
  LogIn(PlayerAtTutorialStep(10100));
  auto start = [&] {
    EXPECT_EQ(RefusalOfInput(InputTutorialQuestBattleStart{
                  .MasterQuestId = "第1章_バトルクエスト_1_N", .QuestCategory = 1, .PartySetNo = 1}),
              0);
  };
  std::uint32_t stamina = player.stamina;
  start();
  std::uint32_t left = player.stamina;
  EXPECT_LT(left, stamina);
  start();
  EXPECT_EQ(player.stamina, left);
  player.run = nullptr;
  start();
  EXPECT_EQ(player.stamina, left);
}

}  // namespace
}  // namespace velden
