// How the conductor builds and ends its battle.
#include "battle/flow/battle_conductor.h"
#include "battle/flow/battle_tutorial.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {

BattleConductor::BattleConductor(Ptr<velden::QuestManager> quest, BattleView* view) : _course(quest) {
  BattleCommon::ForgetAll();
  BattleCommon::BattleConductor = this;
  BattleCommon::Battle = &_course.battle;
  BattleCommon::QuestManager = &QuestManager();
  BattleCommon::View = view;
}

BattleConductor::~BattleConductor() {
  _course.tasks.Drop();  // while the parts that run them still exist
  _life->over = true;
  _saving.Forget();
  if (BattleCommon::BattleConductor == this) BattleCommon::ForgetAll();
}

void BattleConductor::SetupTutorial() {
  if (!velden::IsInTutorial() && _course.quest->QuestId != BattleTutorial::MemoryStoneQuestId) return;
  _course.tutorial = std::make_unique<BattleTutorial>(*this);
  if (!_course.tutorial->Init(QuestManager())) _course.tutorial.reset();
  _course.battle.isTutorial = IsTutorial();
  if (!IsTutorial()) return;
  _course.battle.random.worldRandom = &World::Current().random;
  _course.quest->IsAutoLap = false;
}

Task BattleConductor::Init(bool keepsRecord) {
  Battle& battle = _course.battle;
  SetupQuest();
  battle.units.Setup();
  battle.damageCalculator.LoadCoefs();
  co_await battle.damageCalculator.LoadLimitSettingAsset();
  co_await battle.units.LoadPowerCoefAsset();
  if (!velden::IsInTutorial()) battle.memoryStone.Setup();
  if (keepsRecord) _saving.Setup();
  BuildUnits();
  if (IsTutorial()) _course.tutorial->PrepareStoneLesson();
  _course.requestedPhase = BATTLE_PHASE::LOADING;
}

void BattleConductor::SetupQuest() {
  Battle& battle = _course.battle;
  velden::QuestManager& quest = QuestManager();
  battle.waves.Init(quest.BlockList);
  quest.LocateQuest();  // when a battle is resumed after a restart, the servers only report the quest's id
  quest.ReadQuestTables();
  battle.judge.Setup(&quest);
  battle.missions.Init();
  battle.questRules.SumUpRules();
  battle.towerBlessings.SumUpBlessings();
}

void BattleConductor::BuildUnits() {
  Battle& battle = _course.battle;
  BattleUnits& units = battle.units;
  units.GeneratePlayers();
  if (_course.isRaid) units.GenerateFriends();
  _waves.BuildEnemies();
  units.ApplyEventEffects(QuestManager());
  battle.hasRecommendedPower = units.PartyPower() >= units.RecommendedPowerOf(QuestManager());
  units.PlacePlayers();
  units.PlaceFriends();
  if (_saving.isResumed) _saving.ResumeUnits();
  ShowCue(cue::Moment{cue::Moment::UNITS_BUILT});
}

}  // namespace velden
