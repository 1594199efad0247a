// Plays quests of the content without a screen or servers.
//
//   ContentGame game;
//   game.SetParty({{"rider_aoi", "★3_homura", 30}, {"rider_mio", "★5_hikari", 30}});
//   game.SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
//   QuestPlay play(game, {.seed = 7});
//   EXPECT_EQ(play.Finish(), BATTLE_PHASE::CLEAR);
//
// By hand, with AUTO_TYPE::NONE: while (play.RunToChoice()) play.Choose(*play.Actor().PlainAttack);
#pragma once
#include <functional>
#include <string>

#include "battle/flow/battle_conductor.h"
#include "battle/trial/play_setup.h"
#include "combat/units/battle_units.h"
#include "master/enums/quests.h"
#include "state/quest/quest_manager.h"
#include "state/testing/game.h"

namespace velden {

// All tables of the content, and a player who has finished the tutorial.
class ContentGame : public Game, public PlaySetup {
 public:
  ContentGame();
  ~ContentGame();
  Ptr<QuestManager> quest = QuestManager::Create();
  std::vector<std::string> complaints;  // the log's warnings and errors
  const Ref<Life>& life() const { return _life; }

 private:
  Ref<Life> _life = New<Life>();
};

// Records every cue, and after each keeps some random lanes busy for a few steps.
class SlowView : public BattleView {
 public:
  explicit SlowView(int seed, int longestSpan = 4) : _longestSpan(longestSpan) { _chance.Seed(seed); }
  void Show(const Cue& shown) override;
  bool IsBusy(Lane lane) const override { return _stepsLeft[SlotOf(lane)] > 0; }
  void Tick();

  template <class T>
  std::vector<T> Shown() const {
    std::vector<T> found;
    for (const Cue& shown : cues)
      if (auto* one = std::get_if<T>(&shown)) found.push_back(*one);
    return found;
  }
  std::vector<Cue> cues;

 private:
  int _longestSpan;
  Random _chance;
  std::array<int, 16> _stepsLeft{};  // by lane
};

struct PlayOptions {
  int seed = 1;
  AUTO_TYPE autoType = AUTO_TYPE::AUTO_SKILL;
  SlowView* view = nullptr;
  bool keepsRecord = false;  // saves, and resumes if it can; `seed` then seeds the world, too
  bool isShown = false;      // on a BattleScreen; each step is then a frame of the world (battle_stage.h)
  SPEED_TYPE speed = SPEED_TYPE::SPEED_2;
  // Phases share a frame, as in the game. Otherwise each has its own, so that a test can stop at it.
  bool inGamePace = false;
};

// What must be equal in two plays of the same battle.
struct PlaySummary {
  BATTLE_PHASE ending{};
  int wave = 0, turn = 0;
  std::array<std::uint32_t, 4> randomState{};
  std::vector<UnitSavedState> units;

  bool operator==(const PlaySummary&) const = default;
};

// Only one at a time. It throws if the battle can't be built, or doesn't end.
class QuestPlay {
 public:
  // The ContentGame is only there to show that the content's tables are loaded.
  explicit QuestPlay(Game&, const PlayOptions& options = {}) : QuestPlay(options) {}
  explicit QuestPlay(const PlayOptions& options);
  ~QuestPlay();
  std::function<void()> passFrame;  // of a play that is shown

  void Step();
  bool RunUntil(const std::function<bool()>& condition);  // checked before each step; false: the battle ended first
  bool RunTo(BATTLE_PHASE phase);                         // to the phase's next beginning
  BATTLE_PHASE Finish();  // returns the final phase; choices by hand are drawn from those that are allowed
  void Advance();         // takes a step, or makes such a choice

  bool RunToChoice();
  BaseBattleUnit& Actor() const { return *conductor.ActingUnit(); }
  void Choose(BattleActiveSkillBase& skill, std::optional<int> targetNo = {});  // none: the first that is allowed

  PlaySummary Summary() const;
  static BattleUnits& Units() { return BattleCommon::Battle->units; }

  BattleConductor conductor;
  int actionCount = 0;  // actions that have begun

 private:
  void ChooseAtRandom();

  SlowView* _view;
  Ptr<Component> _stepper;  // of a play that is shown
  int _seed;
  int _stepCount = 0;
};

}  // namespace velden
