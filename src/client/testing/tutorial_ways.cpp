#include "client/testing/tutorial_ways.h"

#include "battle/flow/battle_conductor.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_unit.h"
#include "engine/app/finder.h"
#include "engine/testing/album.h"
#include "engine/testing/rest.h"
#include "engine/ui/canvas.h"
#include "frame/input/input_locks.h"
#include "frame/tutorial/tutorial_guide.h"
#include "master/system/tutorial.h"

namespace velden {
namespace {

String ShownTexts(const Stage& stage) {
  std::string all;
  for (const std::string& text : stage.Texts()) all += "[" + text + "]";
  return all;
}

// A lesson must not fail by chance, nor hide what it is about.
void CheckLessonInBattle(Stage& stage, const MasterTutorialExplanationRecord& guide, const std::string& name) {
  if (!guide.Sentence.IsNullOrEmpty()) {
    const Transform& comment = stage.Find("_tutorialCommentBlockAnimator").transform;
    for (GameObject* gauge : FindShown(stage.world, "_HpSlider")) {
      bool isCovered = comment.LocalRect().Contains(Interface::FromScreen(comment, stage.MiddleOf(*gauge)));
      EXPECT_FALSE(isCovered && stage.IsShown(*gauge)) << name << " covers an HP gauge";
    }
  }
  if (!guide.TargetObjectName.StartsWith("SkillSelect/_ActiveSkill")) return;
  String skillName = stage.TextOf((guide.TargetObjectName + "/_ActiveSkillNameTxt").str().c_str());
  bool isSkillFound = false;
  for (auto& skill : BattleCommon::BattleConductor->ActingUnit()->ActiveSkills) {
    if (skill->DisplayName != skillName) continue;
    isSkillFound = true;
    EXPECT_EQ(skill->HitRate, 100u) << name << ": " << skillName.view();
  }
  EXPECT_TRUE(isSkillFound) << name << ": " << skillName.view();
}

// Checks two shapes of the screen: in the taller one, lists hang from the top while the comment keeps to the middle.
void CheckTargetIsInSight(Stage& stage, const MasterTutorialExplanationRecord& guide, const std::string& name) {
  constexpr const char* Arrows[] = {"", "Above", "Below", "Left", "Right"};
  if (guide.Sentence.IsNullOrEmpty() || guide.TargetObjectName.IsNullOrEmpty()) return;
  const Transform& comment = stage.Find("_tutorialCommentBlockAnimator").transform;
  auto isCovered = [&](GameObject& object) {
    return comment.LocalRect().Contains(Interface::FromScreen(comment, stage.MiddleOf(object)));
  };
  Vector2 size = Interface::ScreenSize();
  for (int height : {Album::Height, Album::TallHeight}) {
    Interface::SetScreenSize(Album::Width, height);
    stage.Step(2);
    EXPECT_FALSE(isCovered(stage.Find("_unMaskObject"))) << name << " covers its target at a height of " << height;
    if (guide.ArrowPosition == 0) continue;
    GameObject& arrow = stage.Find((std::string("_frameBlockAnimator/") + Arrows[guide.ArrowPosition]).c_str());
    EXPECT_FALSE(isCovered(arrow)) << name << " covers its arrow at a height of " << height;
  }
  Interface::SetScreenSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

}  // namespace

void TutorialWays::StartAt(std::uint32_t step) {
  ChangeDevice();
  followedGuides.clear();
  StartAs([step] { return PlayerAtTutorialStep(step); });
  Touch("画面をタッチしてスタート");
}

const MasterTutorialExplanationRecord* TutorialWays::WaitingGuide() {
  for (auto& root : World::Current().roots())
    if (auto* overlay = root->Get<TutorialGuide>()) return overlay->AwaitedExplanation();
  return nullptr;
}

void TutorialWays::FollowTo(std::uint32_t step) {
  FollowUntil([=, this] { return TutorialStep() >= step; });
}

void TutorialWays::FollowToGuide(const char* explanationId) {
  FollowUntil([=] { return WaitingGuide() && WaitingGuide()->Id == explanationId; });
}

void TutorialWays::FollowUntil(const Func<bool>& hasArrived) {
  constexpr double MostSecondsOfAStep = 300;
  Stage& stage = app->stage;
  std::uint32_t step = TutorialStep();
  double since = stage.world.unscaledTime;
  while (!hasArrived()) {
    if (std::exchange(step, TutorialStep()) != TutorialStep()) since = stage.world.unscaledTime;
    if (stage.world.unscaledTime - since > MostSecondsOfAStep)
      throw std::runtime_error(Format("step {0} has no way on in \"{1}\", which shows {2}", step,
                                      stage.world.activeScene().name, ShownTexts(stage))
                                   .str());
    if (auto* guide = WaitingGuide(); guide && !TouchCover::IsUp())
      FollowGuide(*guide);
    else
      TouchWhatLeadsOn();
    stage.Step(2, 1.0 / 15);
  }
  if (mayReplay) return;
  for (const std::string& line : stage.Logged(LogKind::DEBUG)) EXPECT_FALSE(line.starts_with("ReplayStep")) << line;
}

void TutorialWays::FollowGuide(const MasterTutorialExplanationRecord& guide) {
  Stage& stage = app->stage;
  std::string name = Format("tutorial_{0:D6}_{1}_{2}", TutorialStep(), guide.Id, guide.Number).str();
  if (guide.Number == 1) followedGuides.push_back(guide.Id.str());
  GameObject& hole = stage.Find("_unMaskObject");
  bool isTouchAnywhere = !FindShown(stage.world, "_wholeTouchBtn").empty();
  EXPECT_EQ(hole.transform.Size().x > 0, !guide.TargetObjectName.IsNullOrEmpty()) << name << ": its frame";
  EXPECT_EQ(isTouchAnywhere, guide.TapType != 2) << name << ": its touch";
  if (SceneName() == "Battle") CheckLessonInBattle(stage, guide, name);
  if (looksAtGuides) {
    CheckTargetIsInSight(stage, guide, name);
    Glance(stage, name);
  }
  stage.Step(2);  // lets the guide's frame follow its target back to this screen's shape
  stage.PressAt(stage.MiddleOf(hole));
  stage.Release();
}

void TutorialWays::TouchWhatLeadsOn() {
  if (TouchCover::IsUp()) return;
  if (IsTouchable("_inputField") && !IsTouchable("_changeButton")) Write("_inputField", "カザミ");
  for (const char* target : {"同意する",
                             "ダウンロード",
                             "リトライ",
                             "はい",
                             "OK",
                             "決定",
                             "孵化する",
                             "いいえ",
                             "閉じる",
                             "確定",
                             "TOPに戻る",
                             "クエスト一覧",
                             "_FightBtn",
                             "_enemyCard0/_selectableGlow",
                             "_enemyCard1/_selectableGlow",
                             "_enemyCard2/_selectableGlow",
                             "シナリオ開始",
                             "スキップ",
                             "_btnSkip",
                             "_skipButton",
                             "_staging",
                             "TagTolerant/_closeButton"}) {
    if (!IsTouchable(target)) continue;
    Touch(target);
    return;
  }
}

}  // namespace velden
