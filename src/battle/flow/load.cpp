// The conductor builds its battle, and takes it down.
#include "battle/flow/battle_controller.h"
#include "battle/flow/tutorial_manager.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {

BattleController::BattleController(Ptr<velden::QuestManager> quest, BattleView* view) : _course(quest) {
  BattleCommon::Release();
  BattleCommon::BattleController = this;
  BattleCommon::Battle = &_course.battle;
  BattleCommon::QuestManager = &QuestManager();
  BattleCommon::View = view;
}

BattleController::~BattleController() {
  _course.tasks.Drop();  // they run in the parts
  _life->over = true;
  _saving.Forget();
  if (BattleCommon::BattleController == this) BattleCommon::Release();
}

void BattleController::SetupTutorial() {
  if (!velden::IsInTutorial() && _course.quest->QuestId != BattleTutorialManager::MEMORY_STONE_QUEST_ID) return;
  _course.tutorial = std::make_unique<BattleTutorialManager>(*this);
  if (!_course.tutorial->Init(QuestManager())) _course.tutorial.reset();
  _course.battle.isTutorial = IsTutorial();
  if (!IsTutorial()) return;
  _course.battle.random.lent = &World::Current().random;
  _course.quest->IsAutoLap = false;
}

Task BattleController::Init(bool isStored) {
  Battle& battle = _course.battle;
  SetupQuest();
  battle.units.Setup();
  battle.damageCalc.LoadCoefs();
  co_await battle.damageCalc.LoadLimitSettingAsset();
  co_await battle.units.LoadPowerCoefAsset();
  if (!velden::IsInTutorial()) battle.memoryStone.Setup();
  if (isStored) _saving.Setup();
  BuildUnits();
  if (IsTutorial()) _course.tutorial->Setup();
  _course.requestedPhase = BATTLE_PHASE::LOAD_WAIT;
}

void BattleController::SetupQuest() {
  Battle& battle = _course.battle;
  velden::QuestManager& quest = QuestManager();
  battle.waves.Init(quest.BlockList);
  quest.LocateQuest();  // of a battle that is taken up after a restart, the servers tell only the quest
  quest.ReadQuestTables();
  battle.judge.Setup(&quest);
  battle.missions.Init();
  battle.questRule.SumUpRules();
  battle.towerBless.SumUpBlessings();
}

void BattleController::BuildUnits() {
  Battle& battle = _course.battle;
  BattleUnitController& units = battle.units;
  units.GeneratePlayer();
  if (_course.isRaid) units.GenerateFriend();
  _waves.BuildEnemies();
  units.ApplyEventEffects(QuestManager());
  battle.isPartyStronger = units.PartyPower() >= units.RecommendedPowerOf(QuestManager());
  units.PlacePlayers();
  units.PlaceFriends();
  if (_saving.isResumed) _saving.ResumeUnits();
  ShowCue(cue::Moment{cue::Moment::UNITS_BUILT});
}

}  // namespace velden
