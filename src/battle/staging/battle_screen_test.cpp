// The screen shows whole battles of the content without changing them.
#include "battle/staging/battle_screen.h"

#include <gmock/gmock.h>

#include "api/quest/battle_logs.h"
#include "api/quest/quest_request.h"
#include "battle/staging/battle_timelines.h"
#include "battle/staging/unit_figure.h"
#include "battle/testing/battle_stage.h"
#include "battle/testing/drawn_battle.h"
#include "combat/resume/battle_interruption_manager.h"
#include "combat/skills/active_skill.h"
#include "engine/motion/camera.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/character/model_fade.h"
#include "storage/records/battle_interruption.h"

namespace velden {
namespace {

class BattleScreenTest : public BattleStage {
 protected:
  struct Course {
    PlaySummary summary;
    std::string log;
    bool operator==(const Course&) const = default;
  };
  static PlayOptions Draw(int seed) {
    PlayOptions options = DrawnBattle(seed).options;
    options.keepsRecord = true;
    options.speed = SPEED_TYPE::SPEED_3;
    return options;
  }
  static Course Fight(QuestPlay& play) {
    play.Finish();
    return {play.Summary(), Encode(play.conductor.Report().resume->BattleLog)};
  }
  Course FightUnseen(const PlayOptions& options) {
    End();
    QuestPlay play(options);
    return Fight(play);
  }

  void ExpectOneCameraInTheOpen() {
    std::vector<Camera*> cameras = Camera::All();
    std::erase_if(cameras, [](auto* one) { return one->targetTexture || one->isOrthographic || one->isOverInterface; });
    std::string phase = ToText(BattleCommon::BattleConductor->Phase()).str();
    ASSERT_EQ(cameras.size(), 1u) << phase;
    Vector3 eye = cameras[0]->transform().WorldPosition();
    EXPECT_GT(eye.y, 0.1f) << phase;
    for (SkinnedMeshRenderer* mesh : stage.world.FindAll<SkinnedMeshRenderer>()) {
      auto* fade = mesh->gameObject().GetInParents<ModelFade>();
      bool isSolid = !fade || fade->state() == ModelFade::State::IDLE || fade->state() == ModelFade::State::OPAQUE;
      if (isSolid && cameras[0]->SeesLayerOf(mesh->gameObject()))
        EXPECT_FALSE(mesh->WorldBounds().Contains(eye)) << phase << ": inside " << mesh->gameObject().Path().str();
    }
  }

  // When a unit's action begins, the field agrees with the rules.
  static void ExpectFiguresAsTheirUnits() {
    for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) {
      const UnitFigure& figure = *unit->Figure;
      SCOPED_TRACE(unit->UnitName.str());
      if (unit->HasVanished() || !BattleCommon::IsRaidBattle()) EXPECT_EQ(figure.IsShown(), !unit->HasVanished());
      EXPECT_EQ(bool(figure.AnomalyEffect), unit->AnomalyState.HasAnomalyButMarking());
      EXPECT_EQ(bool(figure.QuasiAnomalyEffect), unit->UnitStatus.HasStatusBit(UNIT_STATUS::ST_STUN));
      if (!unit->IsDead()) EXPECT_FALSE(figure.Motions.IsMonsterIn(MonsterMotionId::DEAD));
    }
  }
};

TEST_F(BattleScreenTest, TheSameSeedGivesTheSameBattleAtEverySpeedAndUnseen) {
  frameSeconds = 1.0 / 10;
  SetParty(DrawParty(/*seed=*/3, /*level=*/14));
  PlayOptions options{.seed = 11, .keepsRecord = true};
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N");
  Course unseen = FightUnseen(options);
  ASSERT_GT(unseen.summary.wave, 1);
  for (SPEED_TYPE speed : {SPEED_TYPE::SPEED_1, SPEED_TYPE::SPEED_2, SPEED_TYPE::SPEED_3, SPEED_TYPE::SPEED_MAX}) {
    options.speed = speed;
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N");
    EXPECT_TRUE(Fight(Begin(options)) == unseen) << "at speed " << SlotOf(speed);
  }
}

// Some are played by hand. VELDEN_SEEDS=200 plays that many.
TEST_F(BattleScreenTest, DrawnBattlesEndAlikeWithEveryCameraInTheOpen) {
  frameSeconds = 1.0 / 10;
  for (int seed : DrawnBattle::Seeds(3, /*stride=*/37)) {
    End();
    SCOPED_TRACE(DrawnBattle(seed).name);
    Course unseen = FightUnseen(Draw(seed));
    QuestPlay& play = Begin(Draw(seed));
    afterEachStep = [&] {
      if (HasFailure()) return;
      ExpectOneCameraInTheOpen();
      if (play.conductor.Phase() == BATTLE_PHASE::CHOICE_START) ExpectFiguresAsTheirUnits();
    };
    EXPECT_TRUE(Fight(play) == unseen);
    afterEachStep = nullptr;
    ASSERT_THAT(stage.Logged(LogKind::WARNING), testing::IsEmpty());
    ASSERT_THAT(stage.Logged(LogKind::ERROR), testing::IsEmpty());
  }
}

TEST_F(BattleScreenTest, AResumedBattleIsPutUpAsItWas) {
  auto someone = [](auto has) { return std::ranges::any_of(QuestPlay::Units().AllUnitList, has); };
  auto isWorthResuming = [&] {
    return someone([](auto* unit) { return unit->IsDead(); }) &&
           someone([](auto* unit) { return unit->AnomalyState.HasAnomalyButMarking(); });
  };
  for (int seed = 0;; ++seed) {
    ASSERT_LT(seed, 300);
    QuestPlay play(Draw(seed));
    auto isAboutToSave = [&] {
      return play.conductor.Phase() == BATTLE_PHASE::BEFORE_ACTION && play.conductor.StepsOfPhase() == 0;
    };
    while (!play.conductor.Ending() && !(isAboutToSave() && isWorthResuming())) play.Advance();
    if (play.conductor.Ending()) continue;
    play.Step();
    break;
  }
  Ptr<QuestManager> quest = QuestManager::Current();
  ASSERT_EQ(BattleInterruptionManager::Instance()->LoadStoredBattle(quest->QuestId, quest->QuestUniqueId),
            BattleInterruptionManager::CHECK_RESULT::SUCCESS);

  QuestPlay& play = Begin({.keepsRecord = true});
  ASSERT_TRUE(isWorthResuming());
  ExpectFiguresAsTheirUnits();
  for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList)
    EXPECT_EQ(unit->Figure->Motions.IsMonsterIn(MonsterMotionId::DEAD), unit->IsDead());
  Film("resumed", 0.6, [&] { play.RunTo(BATTLE_PHASE::ACTION_END); });
}

}  // namespace
}  // namespace velden
