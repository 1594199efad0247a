#include "battle/testing/quest_play.h"

#include <stdexcept>

#include "api/tutorial/tutorial_steps.h"
#include "battle/staging/battle_screen.h"
#include "combat/rules/turn_counter.h"
#include "combat/rules/wave_counter.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/skill_choice.h"
#include "master/testing/links.h"
#include "state/roster/roster.h"

namespace velden {
namespace {

constexpr int MostStepsOfAPlay = 50'000;

// Moves the battle on in every frame, even in those that a test's touches take.
class PlayStepper : public Component {
 public:
  bool inGamePace = false;
  void Update() override {
    BattleConductor* conductor = BattleCommon::BattleConductor;
    float seconds = World::Current().unscaledDeltaTime;
    if (conductor) inGamePace ? conductor->PlayFrame(seconds) : conductor->Step(seconds);
  }
};

Task LoadPlay(Ptr<BattleConductor> conductor, bool keepsRecord, Ref<std::exception_ptr> failure) {
  try {
    co_await conductor->Init(keepsRecord);
  } catch (const std::exception&) {
    *failure = std::current_exception();
  }
}

}  // namespace

ContentGame::ContentGame() {
  FillAllFromContent();
  state.tutorialStep = TutorialComplete;
  Log::OnMessage().Add(Guard(this, [this](LogKind kind, const String& text) {
    if (kind != LogKind::DEBUG) complaints.push_back(text.str());
  }));
}

ContentGame::~ContentGame() { _life->over = true; }

void SlowView::Show(const Cue& shown) {
  cues.push_back(shown);
  for (int& steps : _stepsLeft)
    if (_chance.Range(0, 3) == 0) steps = std::max(steps, _chance.Range(0, _longestSpan + 1));
}

void SlowView::Tick() {
  for (int& steps : _stepsLeft) steps = std::max(steps - 1, 0);
}

QuestPlay::QuestPlay(const PlayOptions& options)
    : conductor(QuestManager::Current(), options.view), _view(options.view), _seed(options.seed) {
  conductor.GetBattle().random.InitState(options.seed);
  if (options.keepsRecord) World::Current().random.Seed(options.seed);
  if (options.isShown) {
    auto* stepper = World::Current().Create<PlayStepper>("Stepper");  // before the screen, as the scene is
    stepper->inGamePace = options.inGamePace;
    _stepper = stepper;
    BattleScreen::Open();
  }
  conductor.SetSettings({.AutoType = options.autoType, .SpeedType = options.speed});
  auto failure = New<std::exception_ptr>();
  StartedTask load = conductor.QuestManager().StartTask(LoadPlay(&conductor, options.keepsRecord, failure));
  while (!load.IsOver()) World::Current().Frame(1.0 / 60);
  if (*failure) std::rethrow_exception(*failure);
}

QuestPlay::~QuestPlay() {
  if (_stepper) _stepper->SetEnabled(false);
}

void QuestPlay::Step() {
  if (++_stepCount > MostStepsOfAPlay)
    throw std::runtime_error("The battle does not leave " + NameOf(conductor.Phase()).str());
  BATTLE_PHASE before = conductor.Phase();
  if (_view) _view->Tick();
  if (_stepper)
    passFrame();
  else
    conductor.Step();
  actionCount += before != BATTLE_PHASE::BEFORE_ACTION && conductor.Phase() == BATTLE_PHASE::BEFORE_ACTION;
}

bool QuestPlay::RunUntil(const std::function<bool()>& condition) {
  while (!conductor.Ending()) {
    if (condition()) return true;
    Step();
  }
  return false;
}

bool QuestPlay::RunTo(BATTLE_PHASE phase) {
  return RunUntil([&] { return conductor.Phase() != phase; }) && RunUntil([&] { return conductor.Phase() == phase; });
}

bool QuestPlay::RunToChoice() {
  while (!conductor.Ending() && conductor.Phase() != BATTLE_PHASE::SKILL_SELECT) Step();
  return !conductor.Ending();
}

BATTLE_PHASE QuestPlay::Finish() {
  while (!conductor.Ending()) Advance();
  return conductor.Phase();
}

void QuestPlay::Advance() {
  if (conductor.Phase() == BATTLE_PHASE::SKILL_SELECT)
    ChooseAtRandom();
  else
    Step();
}

void QuestPlay::Choose(BattleActiveSkillBase& skill, std::optional<int> targetNo) {
  auto targets = GetTargetChoices(Actor(), skill);
  if (!CanChooseByHand(Actor(), skill) || targets.IsEmpty() || (targetNo && !targets.Contains(*targetNo)))
    throw std::logic_error("The player can't choose " + skill.Id.str() + " so");
  auto isIn = [&](BATTLE_PHASE phase) { return conductor.Phase() == phase; };
  while (isIn(BATTLE_PHASE::SKILL_SELECT) && conductor.StepsOfPhase() == 0) Step();  // the panel opens
  conductor.OnActiveSkillSelectButtonClicked(skill);
  Step();
  while (isIn(BATTLE_PHASE::TARGET_SELECT) && conductor.StepsOfPhase() == 0) Step();
  conductor.OnTargetSelectButtonClicked(targetNo.value_or(targets[0]));
  Step();
}

// The choice depends only on the seed and the battle's state, so that a resumed battle has the same player.
void QuestPlay::ChooseAtRandom() {
  Random chance{conductor.GetBattle().random.RandomState()};
  chance.state[0] += (_seed + Actor().ActionsInWave + Actor().ChoicesInAction) * 0x9E3779B9;
  BattleMemoryStone& stone = conductor.GetBattle().memoryStone;
  stone.IsArmed = chance.Range(0, 2) == 0 && stone.CanBeUsed();
  std::vector<std::pair<BattleActiveSkillBase*, int>> choices;
  for (auto& skill : Actor().ActiveSkills)
    if (CanChooseByHand(Actor(), *skill))
      for (int targetNo : GetTargetChoices(Actor(), *skill)) choices.emplace_back(skill.get(), targetNo);
  auto [skill, targetNo] = choices.at(chance.Range(0, static_cast<int>(choices.size())));
  Choose(*skill, targetNo);
}

PlaySummary QuestPlay::Summary() const {
  const Battle& battle = conductor.GetBattle();
  PlaySummary summary{conductor.Phase(), battle.waves.WaveNo, battle.turns.Turn, battle.random.RandomState(), {}};
  for (BaseBattleUnit* unit : Units().AllUnitList) summary.units.push_back(unit->SavedState());
  return summary;
}

}  // namespace velden
