// Conducts one battle, from loading to ending. It owns the battle and the parts that play it (course.h), and registers
// itself and the battle in BattleCommon. It needs no screen and no servers; the scene (battle_scene.cpp) adds those.
//
// A battle is played in phases. Each is a task of one of the parts, and ends by requesting the next. Each Step runs as
// much of a phase as the screen allows.
#pragma once
#include "battle/flow/actions.h"
#include "battle/flow/attack.h"
#include "battle/flow/choice.h"
#include "battle/flow/endings.h"
#include "engine/objects/task.h"

namespace velden {

class BattleConductor {
 public:
  using Settings = BattleSettings;

  // `view` may be null; otherwise it must outlive the conductor. There is one battle at a time.
  BattleConductor(Ptr<velden::QuestManager> quest, BattleView* view);
  BattleConductor(const BattleConductor&) = delete;
  ~BattleConductor();
  const Ref<Life>& life() const { return _life; }

  // ---- the load (load.cpp), once the tables are there
  // Builds the battle. With `keepsRecord` it is saved as it goes, and resumed if there is a record of it, or else
  // seeded by the world. Without, it draws from its generator as that stands. If the tables can't make the battle, this
  // or Step throws.
  Task Init(bool keepsRecord);
  void SetupTutorial();  // gives a tutorial battle its BattleTutorial; call it before ChooseSettings
  BattleTutorial* Tutorial() const { return _course.tutorial.get(); }
  bool IsTutorial() const { return Tutorial() != nullptr; }

  // ---- the phases (battle_conductor.cpp)
  void PlayFrame(float unscaledSeconds);
  void Step(float unscaledSeconds = 0);  // plays on within one phase
  BATTLE_PHASE Phase() const { return _course.phase; }
  int StepsOfPhase() const { return _stepsOfPhase; }  // so far
  BaseBattleUnit* ActingUnit() const { return _course.actingUnit; }
  velden::QuestManager& QuestManager() const { return *_course.quest; }
  Battle& GetBattle() { return _course.battle; }  // for tests and tools
  const Battle& GetBattle() const { return _course.battle; }

  // ---- the ending
  const std::optional<BattleEnding>& Ending() const { return _endings.Ending(); }  // when set, Step plays no more
  BattleReport Report() const;
  void EndTutorialBattle() { _endings.SetEnding({.takesScreenshot = true}); }
  void DeleteRecord() { _saving.Delete(); }

  // ---- the choice by hand
  void OnActiveSkillSelectButtonClicked(BattleActiveSkillBase& skill) {
    _choice.OnActiveSkillSelectButtonClicked(skill);
  }
  void OnTargetSelectButtonClicked(int targetNo) { _choice.OnTargetSelectButtonClicked(targetNo); }
  void OnTargetSelectButtonCanceled() { _choice.OnTargetSelectButtonCanceled(); }
  bool GoOnAfterExplanation() { return _choice.GoOnAfterExplanation(); }

  // ---- settings and controls (controls.cpp)
  const Settings& settings() const { return _course.settings; }
  bool IsAutoMode() const { return _course.IsAutoMode(); }
  bool SkipsPerformances() const { return _course.SkipsPerformances(); }
  void SetSettings(const Settings& settings);  // without saving them
  void ChooseSettings();                       // at the start: those of an auto lap, the tutorial or the player
  void OnAutoButtonClicked();
  void OnSpeedButtonClicked();
  void OnRetireYesButtonClicked();
  bool WantsToRetire() const { return _wantsToRetire; }
  void StartLaps();
  void EndLaps();

  bool IsPaused() const { return _isPaused; }
  bool IsMenuOpen() const { return _isMenuOpen; }
  void BeginPause();
  void EndPause();
  void BeginMenu();
  void EndMenu();
  void OnApplicationPause(bool hasPaused);
  static bool IsPauseRefusedIn(BATTLE_PHASE phase);
  bool IsPauseRefused() const;  // the back key does nothing then, either

 private:
  struct PhaseRow;
  static const PhaseRow& RowOf(BATTLE_PHASE phase);
  void PlayPhase();
  void ObeyRetireRequest();
  void BeginRequestedPhase();

  void SetupQuest();
  void BuildUnits();

  void UseSavedSettings();
  void UseLapSettings();
  void ShowControls() const;
  void ShowHalt() const;

  Ref<Life> _life = New<Life>();
  BattleCourse _course;
  BattleSaving _saving{_course};
  BattleChanges _changes{_course};
  BattlePassives _passives{_course, _changes};
  BattleAttack _attack{_course, _changes, _passives};
  BattleChoice _choice{_course, _saving};
  BattleActions _actions{_course, _saving, _changes, _passives};
  BattleTurns _turns{_course, _saving, _changes, _passives};
  BattleWaves _waves{_course, _saving, _changes, _passives, _turns};
  BattleEndings _endings{_course, _saving, _waves};

  int _stepsOfPhase = 0;
  bool _wantsToRetire = false, _isPaused = false, _isMenuOpen = false;
};

}  // namespace velden
