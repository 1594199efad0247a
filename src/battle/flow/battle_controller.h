// Conducts one battle, from its load to its ending: a machine of phases, of which each Step runs one step. It owns the
// battle's parts and enters them in the hub. It needs no screen and no servers; the scene (battle_scene.cpp) brings
// those.
//
// A phase is a task, of which each Step runs as much as the screen allows. It hands over with RequestPhase.
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "battle/flow/battle_phase.h"
#include "battle/flow/battle_task.h"
#include "battle/flow/damage_reactions.h"
#include "battle/flow/presentation_plan.h"
#include "combat/battle.h"
#include "combat/core/cue.h"
#include "engine/objects/ptr.h"
#include "engine/objects/task.h"

namespace velden {

class BattleInterruptionManager;
class BattlePassiveSkillPerformController;
class BattleTutorialManager;
struct BattleInterruptionData;
struct BattleReport;
enum class EnumBattleTiming : std::int32_t;
enum class QuestRequest_RETIRE_TYPE_ID : std::int32_t;

// What the servers are to be told.
struct BattleEnding {
  std::optional<QuestRequest_RETIRE_TYPE_ID> retireId;  // none: the end request, of a win or of any fought-out raid
  bool isUseScreenShot = false;
};

class BattleController {
 public:
  // `view` may be null, and else outlives the conductor. One battle at a time.
  BattleController(Ptr<velden::QuestManager> quest, BattleView* view);
  BattleController(const BattleController&) = delete;
  ~BattleController();
  const Ref<Life>& life() const { return _life; }

  // ---- the load (load.cpp), once the tables are there
  // Builds the battle. With `isStored` it is resumed, or else seeded by the world, and saved as it goes. Without, it
  // has no record and draws from the generator as it stands. A battle that the tables can't make throws, here or in
  // Step.
  Task Init(bool isStored);
  void SetupTutorial();  // before the settings are chosen: a tutorial battle gets its director
  bool IsTutorial() const { return TutorialManager != nullptr; }
  std::unique_ptr<BattleTutorialManager> TutorialManager;

  // ---- the machine (battle_controller.cpp)
  void Step(float unscaledSeconds = 0);
  BATTLE_PHASE PhaseStatus() const { return _phaseStatus; }
  BaseBattleUnit* ActionUnit() const { return _actionUnit; }
  velden::QuestManager& QuestManager() const;
  Battle& State() { return _battle; }  // for tests and tools
  const Battle& State() const { return _battle; }
  int StepsOfPhase() const { return _stepsOfPhase; }  // so far

  // ---- the ending (endings.cpp)
  const std::optional<BattleEnding>& Ending() const { return _ending; }  // once it is there, the machine only waits
  BattleReport Report() const;                                           // for the logs of its request
  void SetBattleEndRequest(bool isUseScreenShot = true);
  void InterruptionDataDelete();

  // ---- the choice by hand (choice.cpp). The screen writes it into the acting unit, as units/skill_choice.h allows.
  void OnActiveSkillSelectButtonClicked();
  void OnTargetSelectButtonClicked();
  void OnTargetSelectButtonCanceled();

  // ---- settings and controls (controls.cpp)
  struct Settings {
    AUTO_TYPE AutoType = AUTO_TYPE::NONE;
    bool IsDemoSkipMode = false;
    SPEED_TYPE SpeedType = SPEED_TYPE::SPEED_2;
  };
  const Settings& settings() const { return _settings; }
  void SetSettings(const Settings& settings);  // without saving them
  bool IsAutoMode() const { return _settings.AutoType != AUTO_TYPE::NONE; }
  bool IsDemoSkip() const { return _settings.IsDemoSkipMode || _settings.SpeedType == SPEED_TYPE::SPEED_MAX; }
  void ChooseBattleSetting();  // at the start: an auto lap's, the tutorial's, or the player's own
  void LoadBattleSetting();
  void SaveBattleSetting() const;
  void OnAutoButtonClicked();
  void OnSpeedButtonClicked();
  void OnRetrieYesButtonClicked();
  bool IsRetireRequest() const { return _isRetireRequest; }
  void StartAutoRestartModeFromPauseMenu();
  void EndAutoRestartMode();

  bool IsPause() const { return _isPause; }
  bool IsMenu() const { return _isMenu; }
  void SetPause();
  void EndPause();
  void SetMenu();
  void EndMenu();
  void OnApplicationPause(bool pause);
  static bool CheckDisablePausePhase(BATTLE_PHASE phase);
  bool IsPauseRefused() const;  // and the back key

 private:
  friend class BattleTutorialManager;
  friend struct BattleTask::promise_type;
  struct PhaseLine;

  // ---- the machine
  static const PhaseLine& LineOf(BATTLE_PHASE phase);
  void RequestPhase(BATTLE_PHASE phase) { _nextPhaseStatus = phase; }  // at the end of the step; the last request holds
  bool HasRequestedPhase() const { return _nextPhaseStatus != BATTLE_PHASE::NONE; }
  void PlayPhase();
  void UpdateNextPhaseStatus();
  void CheckRetireRequest();
  static void Show(cue::Moment::Kind kind, const BaseBattleUnit* unit = nullptr) { ShowCue(cue::Moment{kind, unit}); }
  BattleUnitController& Units() { return _battle.units; }
  const BattleUnitController& Units() const { return _battle.units; }
  const UnitList& AllUnits() const { return _battle.units.AllUnitList; }
  BattleMissionController& Missions() { return _battle.missions; }
  const BattleMissionController& Missions() const { return _battle.missions; }

  // ---- the load
  void SetupQuest();
  void BuildUnits();
  void BuildEnemies();
  BattleTask LoadWait();

  // ---- waves (waves.cpp) and turns (turns.cpp)
  BattleTask QuestStart();
  BattleTask WaveStart();
  BattleTask WaveEnd();
  BattleTask NextWaveWait();
  BattleTask PresentBoss(BaseBattleUnit& boss);
  void SetupBattleStartCommon();
  void ShowOpening();
  void ChangeWave();
  BattleTask TurnStart();
  BattleTask TurnOver();
  BattleTask ActionEnd();
  BattleTask NextUnitCheck();
  BattleTask TurnEndPre();
  BattleTask TurnEnd();
  void SetSceneTurnStart();
  void BeginTurn();
  void SetupUnitInformationUI(bool isEnemyOnly);
  void BeginActionOrder();
  void RecoverTurnStartSp();
  void UpdateTurn(TURN_TIMING_ID timing);
  BATTLE_PHASE GetNextTurnPhase() const;
  cue::TurnNumbers GetTurnNumbers() const;
  void SwitchPassiveSkills();                        // on and off, for all units
  void GrantPassiveSkills(EnumBattleTiming timing);  // switches them first

  // ---- raids (raid.cpp)
  BattleTask RaidBattleStart();
  BattleTask RaidTurnStart();

  // ---- the choice
  BattleTask BeforeAction();
  BattleTask SkipAction();
  BattleTask SkillSelectPre();
  BattleTask SkillSelectAuto();
  BattleTask SkillSelect();
  BattleTask TargetSelect();
  BattleTask TargetSelectEnd();
  void BeginAction();
  void SetSceneActionUnit();
  void CalcSlipDamage();
  BattleTask AwaitChoice();
  bool ChooseByLottery(AUTO_TYPE autoType);  // false: nobody is left to aim at
  void SettleChoice();
  void GiveUpChoice();  // the unit loses its action

  // ---- the ending
  BATTLE_PHASE CheckBattleEndRequest() const;  // NONE: the battle goes on
  bool RequestEnd();                           // false: the battle goes on
  void RequestEndOr(BATTLE_PHASE phase);       // the ending, if the battle is decided
  bool CheckWaveClear() const;
  BaseBattleUnit& GetDecidingEnemy() const;
  BattleTask ClearDeadAction();
  BattleTask ClearDragonHeavenDefeatAction();
  BattleTask Clear();
  BattleTask Retire();
  BattleTask Fail();  // a raid's too, as the next
  BattleTask FailTurnOver();
  BattleTask ReportDefeat(QuestRequest_RETIRE_TYPE_ID reason);
  void BeginVictory();
  void SetSceneWin();
  static void SetupLoseCam(const BaseBattleUnit* lastDead);
  void AddQuestDefeatEnemyInfo();
  void SetupPlayStyleOnce();
  void SetEnding(const BattleEnding& ending);

  // ---- settings and controls
  void AutoRestartModeBattleSetting();
  void ShowControls() const;

  // ---- the attack (attack.cpp)
  BattleTask AttackActionPre();
  BattleTask DamageCalc();
  BattleTask TagCutin();
  BattleTask TimeLineUpdate();
  BattleTask AttackActionEnd();
  BattleTask PresentMemoryStone();
  BattleTask PlayLastEffects();
  BattleTask ShowRisenRocks();
  void RestoreField();
  void SubDamageCalc();
  static void EndDamageCalc(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit);

  // ---- its hits (damage.cpp), and the answers to them (answers.cpp)
  struct Cover {
    int unitNo = -1;
    bool isIgnored = false, showsPassive = false;
    bool operator==(const Cover&) const = default;
  };
  using Covers = FixedList<Cover, 2 * UnitNoCount>;
  using PlanEntry = BattleActiveSkillPerformData;
  BattleTask DamageAction();
  BattleTask DamageAfter();
  BattleTask EndMemoryStone();
  BattleTask ReflectAttack();
  BattleTask CounterAttack();
  static void ShowHeldPops();
  void ReleaseHits();
  BattleTask LandHits();
  void EndAttack();
  void RequestAnswerOrNextAction();
  Covers GetCoversOfAttack() const;
  static Covers GetCoversOfPackage(const PlanEntry& entry);
  BattleTask TellCovers(Covers covers);  // one line after another, once the shot has begun
  BaseBattleUnit* GetReflectAttackUnit() const;
  BaseBattleUnit* GetCounterAttackUnit() const;
  void CalcReflection(BaseBattleUnit& unit, BaseBattleUnit& target);

  // ---- its effects (skill_effects.cpp)
  using EVENT_TYPE = BattleActiveSkillEffectPackage::EVENT_TYPE;
  BattleTask AnomalyActive();
  BattleTask SkillEffect();
  BattleTask PlayAilmentPackage(const PlanEntry& entry);
  BattleTask PlayPackage(const PlanEntry& entry);
  BattleTask TellPackage(const PlanEntry& entry);
  BattleTask TellOreRocksSleep();
  const PlanEntry* NextPlanEntry(EVENT_TYPE type) const {
    return _activeEffectPeformData.GetActiveEffectPackagePerformInfo(type);
  }
  bool ChoosePlayedPackage(const BattleActiveSkillEffectPackage& package, bool isSecondHalf);
  bool IsTargetAll(const PlanEntry& entry) const;
  UnitList GetUnitsOfPass(const PlanEntry& entry, bool isFirstPass) const;
  bool ShowPackageLine(const PlanEntry& entry, const BattleActiveSkillEffectPackage& package, PACKAGE_HIT_TYPE hitType,
                       const UnitList& among) const;

  // The tasks below play the records that lie on the units.

  // ---- ailments (ailments.cpp)
  BattleTask AnomalyDamage();
  static bool HasPendingGrant(const BaseBattleUnit& unit);
  BattleTask GrantAilments(UnitList units);
  BattleTask RemoveAnomaly(BaseBattleUnit& unit);
  BattleTask RemoveAnomalyAll(bool dispMessage);

  // ---- changes of HP and SP (gauge_changes.cpp), falls and resurrections (falls.cpp)
  static bool HasGaugeRecord(const BaseBattleUnit& unit, bool isPassive);
  BattleTask AimAt(DAMAGE_CAM_NO camera, Lane lane);
  BattleTask AimAtGaugeChanges(bool isPassive);
  BattleTask PlayGaugeChanges(bool isPassive, const UnitList& units, bool isTurnStart);
  bool AnnounceDeadUnits();
  BattleTask TellFallen();
  BattleTask Resurrect();
  BattleTask WakeTheExhausted();
  BattleTask FellZombies();

  // ---- passive skills (passives.cpp)
  enum class PassiveChange { GAUGES, RANKS, ANOMALY, GUARDS, FORM, RESURRECTION };  // in the order of their showing
  BattleTask PlayPassives();                                                        // all that have fired
  static bool HasPassiveChange(const BaseBattleUnit& unit, PassiveChange kind);
  static std::optional<PassiveChange> FindPassiveChange(const UnitList& units, bool isTurnStart);
  BattleTask PlayPassiveChanges(const UnitList& units, bool isTurnStart);
  BattleTask AimAtPassiveChange(PassiveChange kind, const UnitList& among, bool isTurnStart);
  BattleTask PlayPassiveChange(PassiveChange kind, bool isTurnStart);
  BattleTask GrantAilmentsAfterGauges();
  BattleTask AimAtRankChanges();
  BattleTask PlayRankChanges(bool isTurnStart);
  BattleTask AimAtGuards();
  BattleTask TellGuards(bool isTurnStart);
  BattleTask ChangeForms();
  static void InitPassiveBeforeDamageExeCounts(BaseBattleUnit& attackUnit);
  void PassiveSkillEffectExecutionBeforeDamage(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit, bool isOnlyDef,
                                               bool isSlip);
  void PassiveSkillAfterDamageCalcPopEntry(const BaseBattleUnit& attackUnit) const;

  // ---- the resume store (resume_hooks.cpp). Without a record these do nothing.
  void SetupInterruption();                          // takes up the store's record, or begins one
  bool HasInterruptionData(const char* hook) const;  // `hook` is for the trace
  void DefaultEnvironmentalSetting();
  void InterruptionDataEnvironmentalSettingLoad();
  void InterruptionDataUnitSettingLoad();
  void InterruptionDataTurnLoad();                   // the stored order of the turn
  void InterruptionDataWaveInit();                   // new records for the wave's units
  void InterruptionDataUpdate(bool isSaved = true);  // the record, and its file
  void InterruptionDataTurnUpdate(TURN_TIMING_ID turnId);
  void AddBattleActionLog(BaseBattleUnit& unit);
  void InterruptionDataSkillSelectUpdate(BaseBattleUnit& unit);
  bool CheckInterruptionDataSkillSelect() const;
  bool InterruptionDataSkillSelectSettingLoad(BaseBattleUnit& actionUnit);  // false: it doesn't fit the unit
  Ref<BattleInterruptionData> GetStoredInterruptionData() const;            // with plain numbers; null: none
  void InterruptionDataClear();                                             // forgets the record, and leaves the file

  Ref<Life> _life = New<Life>();
  Ptr<velden::QuestManager> _questManager;
  bool _isRaid = false;
  Battle _battle;
  std::unique_ptr<BattlePassiveSkillPerformController> _passivePerformController;

  BATTLE_PHASE _phaseStatus = BATTLE_PHASE::NONE, _nextPhaseStatus = BATTLE_PHASE::NONE;
  int _stepsOfPhase = 0;
  float _battleTimer = 0, _battleAutoTimer = 0;  // seconds of real time

  BaseBattleUnit* _actionUnit = nullptr;
  BaseBattleUnit* _attackUnit = nullptr;   // the acting unit, or one that answers it
  BaseBattleUnit* _counterUnit = nullptr;  // the next to answer
  std::vector<BattleTargetUnitInfo> _calculatedHits;
  BattleDamageReactions _reactions;
  BattleActiveSkillPerformController _activeEffectPeformData{_battle.units};
  const BattleActiveSkillEffectPackage* _playedPackage = nullptr;  // the plan's, or _halfPackage
  BattleActiveSkillEffectPackage _halfPackage;
  bool _riderMyTurnVoiceRequest = false;
  bool _isChoiceHeld = false;         // the player has chosen, and the tutorial's explanation has yet to end
  bool _isLastBlockUnlisted = false;  // its defeated enemies are yet to be listed
  std::optional<BattleEnding> _ending;

  Ptr<BattleInterruptionManager> _store;  // null: the battle is not stored
  bool _isInterruption = false;           // it was resumed
  bool _isInterruptionOneTime = false;    // and no action has begun since: what the record holds is not done again
  bool _isSelectSkillOneTime = false;     // a stored choice may still be used

  Settings _settings;
  bool _isRetireRequest = false, _isPause = false, _isMenu = false;

  BattleTaskRun tasks;  // ends first
};

}  // namespace velden
