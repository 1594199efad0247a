// Conducts one battle, from its load to its ending: a machine of phases, of which each Step runs one step. It owns the
// battle's parts and enters them in the hub. It needs no screen and no servers; the scene (battle_scene.cpp) brings
// those.
//
// A phase is a switch over PhaseRno: `return` waits, `break` goes on to the next step. It hands over with RequestPhase.
// A sub-phase gives true once it has finished, and can then begin again.
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "battle/flow/battle_phase.h"
#include "battle/flow/damage_reactions.h"
#include "battle/flow/presentation_plan.h"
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
  static constexpr int INVALID_RNO = -1;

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
  int PhaseRno = 0;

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

  // The newest handler answers the back key. A panel has one at a time.
  void BackKeyEventAdd(const void* panel, Action<> action);
  void BackKeyEventDelete(const void* panel);
  void OnBackKey();

 private:
  friend class BattleTutorialManager;
  struct Parts;
  struct PhaseLine;
  struct BackKeyEvent {
    const void* panel;
    Action<> action;
  };

  // ---- the machine
  static const PhaseLine& LineOf(BATTLE_PHASE phase);
  void RequestPhase(BATTLE_PHASE phase) { _nextPhaseStatus = phase; }  // at the end of the step; the last request holds
  void UpdateNextPhaseStatus();
  void CheckRetireRequest();
  template <class... Lanes>
  static bool IsBusy(Lanes... lanes) {
    return BattleCommon::View && (BattleCommon::View->IsBusy(lanes) || ...);
  }
  static void Show(cue::Moment::Kind kind, const BaseBattleUnit* unit = nullptr) { ShowCue(cue::Moment{kind, unit}); }
  static BattleUnitController& Units() { return *BattleCommon::UnitController; }
  static BattleMissionController& Missions() { return *BattleCommon::MissionController; }

  // ---- the load
  void SetupQuest();
  void BuildUnits();
  void BuildEnemies();
  void PhaseLoadWait();

  // ---- waves (waves.cpp) and turns (turns.cpp)
  void PhaseQuestStart();
  void PhaseWaveStart();
  void PhaseWaveEnd();
  void PhaseNextWaveWait();
  void SetupBattleStartCommon();
  void ShowOpening();
  void ChangeWave();
  void PhaseTurnStart();
  void PhaseTurnOver();
  void PhaseActionEnd();
  void PhaseNextUnitCheck();
  void PhaseTurnEndPre();
  void PhaseTurnEnd();
  void SetSceneTurnStart();
  void BeginTurn();
  void SetupUnitInformationUI(bool isEnemyOnly);
  void BeginActionOrder();
  void RecoverTurnStartSp();
  void UpdateTurn(TURN_TIMING_ID timing);
  BATTLE_PHASE GetNextTurnPhase() const;
  cue::TurnNumbers GetTurnNumbers() const;
  static void SwitchPassiveSkills();                        // on and off, for all units
  static void GrantPassiveSkills(EnumBattleTiming timing);  // switches them first

  // ---- raids (raid.cpp)
  void PhaseRaidBattleStart();
  void PhaseRaidTurnStart();

  // ---- the choice
  void PhaseBeforeAction();
  void PhaseSkipAction();
  void PhaseSkillSelectPre();
  void PhaseSkillSelectAuto();
  void PhaseSkillSelect();
  void PhaseTargetSelect();
  void PhaseTargetSelectEnd();
  void BeginAction();
  void SetSceneActionUnit();
  void CalcSlipDamage();
  void YieldChoiceToAutoLap();
  bool ChooseByLottery(AUTO_TYPE autoType);  // false: nobody is left to aim at
  void SettleChoice();
  void GiveUpChoice();  // the unit loses its action

  // ---- the ending
  BATTLE_PHASE CheckBattleEndRequest() const;  // NONE: the battle goes on
  bool RequestEnd();                           // false: the battle goes on
  void RequestEndOr(BATTLE_PHASE phase);       // the ending, if the battle is decided
  static bool CheckWaveClear();
  BaseBattleUnit& GetDecidingEnemy() const;
  void PhaseClearDeadAction();
  void PhaseClearDragonHeavenDefeatAction();
  void PhaseClear();
  void PhaseRetire();
  void PhaseFail();  // a raid's too, as the next
  void PhaseFailTurnOver();
  void ReportDefeat(QuestRequest_RETIRE_TYPE_ID reason);  // a last step, which may take several calls
  void BeginVictory();
  void SetSceneWin();
  static void SetupLoseCam(const BaseBattleUnit* lastDead);
  void AddQuestDefeatEnemyInfo();
  void SetupPlayStyleOnce();
  void SetEnding(const BattleEnding& ending);

  // ---- settings and controls
  void AutoRestartModeBattleSetting();
  void ShowControls() const;
  bool IsPauseRefused() const;  // and the back key

  // ---- the attack (attack.cpp)
  void PhaseAttackActionPre();
  void PhaseDamageCalc();
  void PhaseTagCutin();
  void PhaseTimeLineUpdate();
  void PhaseAttackActionEnd();
  bool SubPhaseMemoryStoneExecution();
  bool SubPhaseActionEnd();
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
  void PhaseDamageAction();
  void PhaseDamageAfter();
  void PhaseReflectAttack();
  void PhaseCounterAttack();
  static void ShowHeldPops();
  void ReleaseHits();
  void EndAttack();
  void RequestAnswerOrNextAction();
  Covers GetCoversOfAttack() const;
  static Covers GetCoversOfPackage(const PlanEntry& entry);
  bool SubPhaseCoverUnitMessage(const Covers& covers);
  static BaseBattleUnit* GetReflectAttackUnit();
  static BaseBattleUnit* GetCounterAttackUnit();
  void CalcReflection(BaseBattleUnit& unit, BaseBattleUnit& target);

  // ---- its effects (skill_effects.cpp)
  using EVENT_TYPE = BattleActiveSkillEffectPackage::EVENT_TYPE;
  void PhaseAnomalyActive();
  void PhaseSkillEffect();
  bool SubPhaseSkillEffect(const PlanEntry& entry);
  bool SubPhaseInvalidEffectBeforeDamage();
  const PlanEntry* NextPlanEntry(EVENT_TYPE type) const {
    return _activeEffectPeformData.GetActiveEffectPackagePerformInfo(type);
  }
  void SetupMultiSkillPerformInfo(const BattleActiveSkillEffectPackage& package);
  bool IsTargetAll(const PlanEntry& entry) const;
  UnitList GetUnitsOfPass(const PlanEntry& entry, bool isFirstPass) const;
  bool ShowPackageLine(const PlanEntry& entry, const BattleActiveSkillEffectPackage& package, PACKAGE_HIT_TYPE hitType,
                       const UnitList& among) const;
  bool ShowNextSkillEffectLine(const PlanEntry& entry);

  // The sub-phases below play the records that lie on the units.

  // ---- ailments (ailments.cpp)
  void PhaseAnomalyDamage();
  static bool HasPendingGrant(const BaseBattleUnit& unit);
  bool SubPhaseActiveAnomalyAll(const UnitList& units);
  bool SubPhaseRemoveAnomaly(BaseBattleUnit& unit);
  bool SubPhaseRemoveAnomalyAll(bool dispMessage);

  // ---- changes of HP and SP (gauge_changes.cpp), falls and resurrections (falls.cpp)
  static bool HasGaugeRecord(const BaseBattleUnit& unit, bool isPassive);
  bool SubPhasePreSetCamera(DAMAGE_CAM_NO camera, Lane lane);
  bool SubPhaseSkillDamagePreSetCamera(bool isPassive);
  bool SubPhaseSkillDamage(bool isPassive, const UnitList& targetUnitList, bool isTurnStart);
  bool AnnounceDeadUnits();
  bool SubPhaseInfoDeadUnit();
  bool SubPhaseResurrection();
  bool SubPhaseRemoveExhaustion();
  bool SubPhaseRemoveZombie();

  // ---- passive skills (passives.cpp)
  enum class PassiveChange { GAUGES, RANKS, ANOMALY, GUARDS, FORM, RESURRECTION };  // in the order of their showing
  bool CheckPhaseEndEnable() const;
  bool SubPassiveSkillPhase();
  bool SubPassiveSkillPhase_Sub(const UnitList& targetBattleUnitList, bool isTurnStart);
  static bool HasPassiveChange(const BaseBattleUnit& unit, PassiveChange kind);
  static std::optional<PassiveChange> FindPassiveChange(const UnitList& units, bool isTurnStart);
  bool SetupEventCamera(const UnitList& among, bool isTurnStart);
  bool PerformPassiveChange(bool isTurnStart);
  bool SubPhasePassiveRankChangePreSetCamera();
  bool SubPhasePassiveRankChange(bool isTurnStart);
  bool SubPhaseInvalidEffectPreSetCamera();
  bool SubPhaseInvalidEffect(bool isTurnStart);
  bool SubPhaseStateChange();
  static void InitPassiveBeforeDamageExeCounts(BaseBattleUnit& attackUnit);
  void PassiveSkillEffectExecutionBeforeDamage(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit, bool isOnlyDef,
                                               bool isSlip);
  static void PassiveSkillAfterDamageCalcPopEntry(const BaseBattleUnit& attackUnit);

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
  std::unique_ptr<Parts> _parts;
  std::unique_ptr<BattlePassiveSkillPerformController> _passivePerformController;

  BATTLE_PHASE _phaseStatus = BATTLE_PHASE::NONE, _nextPhaseStatus = BATTLE_PHASE::NONE;
  struct SubPhases {  // how far each has got; all begin anew with the next phase
    int stone = 0, lastEffects = 0, zombies = 0, forms = 0, passives = 0, passiveChange = 0;
    int coverLines = 0, effectLines = 0;  // told so far
    bool isShotAsked = false;             // AwaitShot's
    bool isBlasterTold = false, isGuardTold = false, isGaugeShotSet = false, isSecondHalf = false, isSmokeShown = false;
  };
  SubPhases _at;
  float _battleTimer = 0, _battleAutoTimer = 0;  // seconds of real time

  BaseBattleUnit* _actionUnit = nullptr;
  BaseBattleUnit* _attackUnit = nullptr;   // the acting unit, or one that answers it
  BaseBattleUnit* _counterUnit = nullptr;  // the next to answer
  std::vector<BattleTargetUnitInfo> _calculatedHits;
  BattleDamageReactions _reactions;
  BattleActiveSkillPerformController _activeEffectPeformData;
  const BattleActiveSkillEffectPackage* _playedPackage = nullptr;  // the plan's, or _halfPackage
  BattleActiveSkillEffectPackage _halfPackage;
  PassiveChange _passiveChange{};  // the one being shown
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
  std::vector<BackKeyEvent> _backKeyEventList;  // the newest last
};

}  // namespace velden
