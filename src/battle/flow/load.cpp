// The conductor builds its battle, and takes it down.
#include <stdexcept>

#include "battle/flow/battle_controller.h"
#include "battle/flow/tutorial_manager.h"
#include "combat/skills/passive_perform.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/enums/quests.h"
#include "state/quest/quest_manager.h"

namespace velden {

BattleController::BattleController(Ptr<velden::QuestManager> quest, BattleView* view)
    : _questManager(quest),
      _isRaid(quest->IsRaidBattle()),
      _battle(&*quest),
      _passivePerformController(std::make_unique<BattlePassiveSkillPerformController>(_battle.units)) {
  BattleCommon::Release();
  BattleCommon::BattleController = this;
  BattleCommon::QuestManager = &QuestManager();
  BattleCommon::View = view;
  BattleCommon::UnitController = &_battle.units;
  BattleCommon::DamageCalc = &_battle.damageCalc;
  BattleCommon::TurnController = &_battle.turns;
  BattleCommon::BlockController = &_battle.blocks;
  BattleCommon::JudgeController = &_battle.judge;
  BattleCommon::MemoryStoneEffectPlayer = &_battle.memoryStone;
  BattleCommon::MissionController = &_battle.missions;
  BattleCommon::QuestRule = &_battle.questRule;
  BattleCommon::TowerBless = &_battle.towerBless;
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
  BattleCommon::IsTutorial = _battle.isTutorial = IsTutorial();
  if (!IsTutorial()) return;
  _battle.random.lent = &World::Current().random;
  _questManager->IsAutoRestartMode = false;
}

Task BattleController::Init(bool isStored) {
  SetupQuest();
  Units().Setup();
  _battle.damageCalc.DamageCalcSetup();
  co_await _battle.damageCalc.LoadLimitSettingAsset();
  co_await Units().LoadPowerCoefAsset();
  if (velden::TutorialManager::Instance()->IsEndTutorial()) _battle.memoryStone.Setup();
  if (isStored) SetupInterruption();
  BuildUnits();
  if (IsTutorial()) TutorialManager->Setup();
  RequestPhase(BATTLE_PHASE::LOAD_WAIT);
}

void BattleController::SetupQuest() {
  velden::QuestManager& quest = QuestManager();
  _battle.blocks.Init(quest.BlockList);
  quest.SetCurrentQuestData();
  quest.QuestDefeatEnemyInfoList.Clear();
  _battle.judge.Setup(&quest);
  Missions().Init();
  if (quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST)
    Missions().LocalNotSuccessMissionNum = quest.BattleArenaMissionDisplayDataList.Count();
  else if (quest.QuestCategory != EnumQuestCategory::NONE)
    Missions().LocalNotSuccessMissionNum = quest.CurrentMissionData.Length();
  _battle.questRule.SetupQuestRuleEffectValues();
  _battle.towerBless.SetupQuestTowerBlessEffectValues();
}

void BattleController::BuildUnits() {
  Units().GeneratePlayer();
  if (_isRaid) Units().GenerateFriend();
  BuildEnemies();
  Units().SpecialEffectSetting(QuestManager());
  _battle.isPartyStronger = Units().GetPlayerCombat() >= Units().GetEnemyCombat(QuestManager());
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

BattleTask BattleController::LoadWait() {
  co_await Idle(Lane::LOADING);
  Show(cue::Moment::LOADED);
  RequestPhase(_isRaid ? BATTLE_PHASE::RAID_BATTLE_START : BATTLE_PHASE::QUEST_START);
}

}  // namespace velden
