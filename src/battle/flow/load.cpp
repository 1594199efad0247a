// The conductor builds its battle, and takes it down.
#include <stdexcept>

#include "battle/flow/battle_controller.h"
#include "battle/flow/tutorial_manager.h"
#include "combat/rules/block_controller.h"
#include "combat/rules/judge_controller.h"
#include "combat/rules/mission_controller.h"
#include "combat/rules/quest_rule_controller.h"
#include "combat/rules/tower_bless_controller.h"
#include "combat/rules/turn_controller.h"
#include "combat/skills/damage_calc.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_perform.h"
#include "combat/units/battle_unit_controller.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/enums/quests.h"
#include "state/quest/quest_manager.h"

namespace velden {

struct BattleController::Parts {
  explicit Parts(const velden::QuestManager* quest) : questRule(quest), towerBless(quest) {}

  BattleUnitController units;
  BattleDamageCalcController damageCalc;
  BattleTurnController turns;
  BattleBlockController blocks;
  BattleJudgeController judge;
  BattleMemoryStoneEffect memoryStone;
  BattleMissionController missions;
  BattleQuestRuleController questRule;
  BattleTowerBlessController towerBless;
};

BattleController::BattleController(Ptr<velden::QuestManager> quest, BattleView* view)
    : _questManager(quest),
      _isRaid(quest->IsRaidBattle()),
      _parts(std::make_unique<Parts>(&*quest)),
      _passivePerformController(std::make_unique<BattlePassiveSkillPerformController>()) {
  BattleCommon::Release();
  BattleCommon::BattleController = this;
  BattleCommon::QuestManager = &QuestManager();
  BattleCommon::View = view;
  BattleCommon::UnitController = &_parts->units;
  BattleCommon::DamageCalc = &_parts->damageCalc;
  BattleCommon::TurnController = &_parts->turns;
  BattleCommon::BlockController = &_parts->blocks;
  BattleCommon::JudgeController = &_parts->judge;
  BattleCommon::MemoryStoneEffectPlayer = &_parts->memoryStone;
  BattleCommon::MissionController = &_parts->missions;
  BattleCommon::QuestRule = &_parts->questRule;
  BattleCommon::TowerBless = &_parts->towerBless;
}

BattleController::~BattleController() {
  _life->over = true;
  InterruptionDataClear();
  if (BattleCommon::BattleController == this) BattleCommon::Release();
}

QuestManager& BattleController::QuestManager() const { return *_questManager; }

void BattleController::SetupTutorial() {
  if (velden::TutorialManager::Instance()->IsEndTutorial() &&
      _questManager->QuestId != BattleTutorialManager::MEMORYSTONE_QUEST_ID)
    return;
  TutorialManager = std::make_unique<BattleTutorialManager>(*this);
  if (!TutorialManager->Init(QuestManager())) TutorialManager.reset();
  BattleCommon::IsTutorial = IsTutorial();
  if (IsTutorial()) _questManager->IsAutoRestartMode = false;
}

Task BattleController::Init(bool isStored) {
  SetupQuest();
  Units().Setup();
  _parts->damageCalc.DamageCalcSetup();
  co_await _parts->damageCalc.LoadLimitSettingAsset();
  co_await Units().LoadPowerCoefAsset();
  if (velden::TutorialManager::Instance()->IsEndTutorial()) _parts->memoryStone.Setup();
  if (isStored) SetupInterruption();
  BuildUnits();
  if (IsTutorial()) TutorialManager->Setup();
  RequestPhase(BATTLE_PHASE::LOAD_WAIT);
}

void BattleController::SetupQuest() {
  velden::QuestManager& quest = QuestManager();
  _parts->blocks.Init(quest.BlockList);
  quest.SetCurrentQuestData();
  quest.QuestDefeatEnemyInfoList.Clear();
  _parts->judge.Setup(&quest);
  Missions().Init();
  if (quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST)
    Missions().LocalNotSuccessMissionNum = quest.BattleArenaMissionDisplayDataList.Count();
  else if (quest.QuestCategory != EnumQuestCategory::NONE)
    Missions().LocalNotSuccessMissionNum = quest.CurrentMissionData.Length();
  _parts->questRule.SetupQuestRuleEffectValues();
  _parts->towerBless.SetupQuestTowerBlessEffectValues();
}

void BattleController::BuildUnits() {
  Units().GeneratePlayer();
  if (_isRaid) Units().GenerateFriend();
  BuildEnemies();
  Units().SpecialEffectSetting(QuestManager());
  BattleCommon::IsPlayerCombatPowerStrong = Units().GetPlayerCombat() >= Units().GetEnemyCombat(QuestManager());
  Units().PlayerPositionSetUp();
  Units().FriendPositionSetUp();
  if (_isInterruption) InterruptionDataUnitSettingLoad();
  Show(cue::Moment::UNITS_BUILT);
}

// A wave that is not whole would be won too easily, and one side alone can't fight.
void BattleController::BuildEnemies() {
  if (!Units().GenerateEnemy(BATTLE_TYPE::QUEST) || Units().PlayerList.IsEmpty())
    throw std::runtime_error("The tables lack a unit of this battle");
  Units().CreateBattleUnitList();
  Units().CheckEnemyNameRedundant();
  Units().EnemyPositionSetUp();
}

void BattleController::PhaseLoadWait() {
  if (IsBusy(Lane::LOADING)) return;
  Show(cue::Moment::LOADED);
  RequestPhase(_isRaid ? BATTLE_PHASE::RAID_BATTLE_START : BATTLE_PHASE::QUEST_START);
}

}  // namespace velden
