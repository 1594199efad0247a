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

constexpr int MostStepsOfAPlay = 2'000'000;

// Steps in every frame, also in those that a test's touches let pass.
class PlayStepper : public Component {
 public:
  bool inGamePace = false;
  void Update() override {
    BattleConductor* battle = BattleCommon::BattleConductor;
    float seconds = World::Current().unscaledDeltaTime;
    if (battle) inGamePace ? battle->PlayFrame(seconds) : battle->Step(seconds);
  }
};

Task LoadPlay(Ptr<BattleConductor> battle, bool isStored, Ref<std::exception_ptr> failure) {
  try {
    co_await battle->Init(isStored);
  } catch (const std::exception&) {
    *failure = std::current_exception();
  }
}

}  // namespace

ContentGame::ContentGame() {
  FillAllFromContent();
  state.TutorialStep = TutorialComplete;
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
    : battle(QuestManager::Current(), options.view), _view(options.view), _seed(options.seed) {
  battle.State().random.InitState(options.seed);
  if (options.isStored) World::Current().random.Seed(options.seed);
  if (options.isShown) {
    auto* stepper = World::Current().Create<PlayStepper>("Stepper");  // before the screen, as the scene is
    stepper->inGamePace = options.inGamePace;
    _stepper = stepper;
    BattleScreen::Open();
  }
  battle.SetSettings({.AutoType = options.autoType, .SpeedType = options.speed});
  auto failure = New<std::exception_ptr>();
  Started load = battle.QuestManager().StartTask(LoadPlay(&battle, options.isStored, failure));
  while (!load.IsOver()) World::Current().Frame(1.0 / 60);
  if (*failure) std::rethrow_exception(*failure);
}

QuestPlay::~QuestPlay() {
  if (_stepper) _stepper->SetEnabled(false);
}

void QuestPlay::Step() {
  if (++_stepCount > MostStepsOfAPlay)
    throw std::runtime_error("The battle does not leave " + ToText(battle.Phase()).str());
  BATTLE_PHASE before = battle.Phase();
  if (_view) _view->Tick();
  if (_stepper)
    passFrame();
  else
    battle.Step();
  actionCount += before != BATTLE_PHASE::BEFORE_ACTION && battle.Phase() == BATTLE_PHASE::BEFORE_ACTION;
}

bool QuestPlay::RunUntil(const std::function<bool()>& condition) {
  while (!battle.Ending()) {
    if (condition()) return true;
    Step();
  }
  return false;
}

bool QuestPlay::RunTo(BATTLE_PHASE phase) {
  return RunUntil([&] { return battle.Phase() != phase; }) && RunUntil([&] { return battle.Phase() == phase; });
}

bool QuestPlay::RunToChoice() {
  while (!battle.Ending() && battle.Phase() != BATTLE_PHASE::SKILL_SELECT) Step();
  return !battle.Ending();
}

BATTLE_PHASE QuestPlay::Finish() {
  while (!battle.Ending()) Advance();
  return battle.Phase();
}

void QuestPlay::Advance() {
  if (battle.Phase() == BATTLE_PHASE::SKILL_SELECT)
    ChooseAtRandom();
  else
    Step();
}

void QuestPlay::Choose(BattleActiveSkillBase& skill, std::optional<int> targetNo) {
  auto targets = GetTargetChoices(Actor(), skill);
  if (!CanChooseByHand(Actor(), skill) || targets.IsEmpty() || (targetNo && !targets.Contains(*targetNo)))
    throw std::logic_error("The player can't choose " + skill.Id.str() + " so");
  auto isIn = [&](BATTLE_PHASE phase) { return battle.Phase() == phase; };
  while (isIn(BATTLE_PHASE::SKILL_SELECT) && battle.StepsOfPhase() == 0) Step();  // the panel opens
  battle.OnActiveSkillSelectButtonClicked(skill);
  Step();
  while (isIn(BATTLE_PHASE::TARGET_SELECT) && battle.StepsOfPhase() == 0) Step();
  battle.OnTargetSelectButtonClicked(targetNo.value_or(targets[0]));
  Step();
}

// The choice follows from the seed and the battle's state, so that a resumed battle meets the same player.
void QuestPlay::ChooseAtRandom() {
  Random chance{battle.State().random.RandomState()};
  chance.state[0] += (_seed + Actor().ActionsInWave + Actor().ChoicesInAction) * 0x9E3779B9;
  BattleMemoryStone& stone = battle.State().memoryStone;
  stone.IsArmed = chance.Range(0, 2) == 0 && stone.CanBeUsed();
  std::vector<std::pair<BattleActiveSkillBase*, int>> choices;
  for (auto& skill : Actor().ActiveSkills)
    if (CanChooseByHand(Actor(), *skill))
      for (int targetNo : GetTargetChoices(Actor(), *skill)) choices.emplace_back(skill.get(), targetNo);
  auto [skill, targetNo] = choices.at(chance.Range(0, static_cast<int>(choices.size())));
  Choose(*skill, targetNo);
}

PlaySummary QuestPlay::Summary() const {
  const Battle& state = battle.State();
  PlaySummary summary{battle.Phase(), state.waves.WaveNo, state.turns.Turn, state.random.RandomState(), {}};
  for (BaseBattleUnit* unit : Units().AllUnitList) summary.units.push_back(unit->Kept());
  return summary;
}

}  // namespace velden
