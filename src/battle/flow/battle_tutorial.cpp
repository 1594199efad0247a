#include "battle/flow/battle_tutorial.h"

#include <algorithm>
#include <vector>

#include "api/tutorial/tutorial_steps.h"
#include "battle/flow/battle_conductor.h"
#include "battle/flow/tutorial_party.h"
#include "battle/hud/battle_hud.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/battle_units.h"
#include "combat/units/skill_choice.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/system/tutorial.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {

struct BattleTutorialScript {
  EnumTutorialStep step{};
  std::vector<BattleTutorial::Hook> hooks = {};  // of the explanations, in their order
  const char* blockSetId = nullptr;              // of the prologue's battles
  const char* block = nullptr;
  const char* party = "初期タッグ";
  // Tavrins whose name begins with the first always aim at the rider with the second.
  const char* forcedAttacker = nullptr;
  const char* forcedTarget = nullptr;
};

namespace {

using enum BattleTutorial::Hook;

const BattleTutorialScript TutorialScripts[] = {
    {.step = EnumTutorialStep::STORY_0_1_RESULT,
     .hooks = {COMMAND, TARGET, VICTORY},
     .blockSetId = "バトルクエスト0-1_N",
     .block = "バトルクエスト0-1_N_1"},
    {.step = EnumTutorialStep::STORY_0_3_RESULT,
     .hooks = {COMMAND, TARGET, COMMAND, TARGET, DAMAGE, COMMAND, TARGET, VICTORY},
     .blockSetId = "バトルクエスト0-2_N",
     .block = "バトルクエスト0-2_N_1",
     .party = "初期タッグ_帰り道",
     .forcedAttacker = "ぷるり",
     .forcedTarget = "アオイ"},
    {.step = EnumTutorialStep::STORY_1_2_START,
     .hooks = {COMMAND, TARGET, SITUATION, SITUATION, COMMAND, TARGET, VICTORY}},
    {.step = EnumTutorialStep::STORY_1_4_START},
};
const BattleTutorialScript MemoryStoneLesson{.hooks = {COMMAND, TARGET, STONE_ATTACK, STONE_USED}};
constexpr auto StoneOperationId = static_cast<std::uint32_t>(EnumTutorialForcedOperation::MEMORY_STONE);

const BattleTutorialScript* ScriptOfStep() {
  auto step = TutorialManager::Instance()->Step();
  auto* found = std::ranges::find(TutorialScripts, step, &BattleTutorialScript::step);
  return found == std::end(TutorialScripts) ? nullptr : found;
}

}  // namespace

bool BattleTutorial::IsPrologueStep() {
  const BattleTutorialScript* script = ScriptOfStep();
  return script && script->block;
}

bool BattleTutorial::Init(QuestManager& questManager) {
  auto tutorial = TutorialManager::Instance();
  _script = ScriptOfStep();
  if (!_script && questManager.QuestId == MemoryStoneQuestId &&
      !VeldenManager::state->completedOperations.Contains(StoneOperationId)) {
    _script = &MemoryStoneLesson;
    if (!tutorial->HasOverlay()) tutorial->StartTask(TutorialOverlay::Load(/*alsoAfterTutorial=*/true));
  }
  if (!_script) return false;

  if (!_script->hooks.empty()) _block.emplace();
  if (_script->block) {
    CreateTutorialParty(_script->party);
    SetTutorialWave(questManager, _script->blockSetId, _script->block);
  }
  return true;
}

// Makes the stone and every skill usable at once.
void BattleTutorial::PrepareStoneLesson() const {
  if (!IsStoneLesson()) return;
  constexpr int LessonSp = 100;
  const BattleUnits& units = BattleCommon::Battle->units;
  BattleCommon::Battle->memoryStone.ChargePoints = units.FullStoneCharge;
  for (BaseBattleUnit* unit : units.AllUnitList)
    if (unit->IsPlayerOrFriend()) unit->AddSp(LessonSp, /*mayExceedMax=*/false);
}

// ---- the explanations

auto BattleTutorial::NextHook() const -> Hook {
  return _explainedCount < std::ssize(_script->hooks) ? _script->hooks[_explainedCount] : Hook::NONE;
}

// The explanations of the stone's blow come only if the player uses it.
bool BattleTutorial::HasGuidesLeft() const {
  constexpr Hook NeedNotCome[] = {Hook::NONE, VICTORY, STONE_ATTACK, STONE_USED};
  return _runningHook != Hook::NONE || !std::ranges::count(NeedNotCome, NextHook());
}

bool BattleTutorial::Explain(Hook hook) {
  if (_runningHook != Hook::NONE || NextHook() != hook) return false;
  _runningHook = hook;
  _block.reset();
  TutorialManager::Instance()->StartTask(PlayExplanation());
  return true;
}

Task BattleTutorial::PlayExplanation() {
  auto tutorial = TutorialManager::Instance();
  bool isLesson = IsStoneLesson();
  std::vector<Action<>> actions;
  if (isLesson && _runningHook == COMMAND && BattleCommon::View)
    actions.push_back(BattleHud::Current().MemoryStoneTap());
  co_await (isLesson ? tutorial->StartOperationGuide(StoneOperationId, _explainedCount + 1, actions)
                     : tutorial->StartGuide(_explainedCount + 1));
  Hook hook = std::exchange(_runningHook, Hook::NONE);
  if (!tutorial->HasOverlay()) co_return;  // nothing was shown, and nothing will be
  ++_explainedCount;
  if (hook == SITUATION) ExplainCommand();
  if (hook == DAMAGE) _block.emplace();
  if (hook == COMMAND || hook == TARGET) GoOnFromChoice(hook);
}

// If the explanation has ended without the choice that it asked for, the player makes it by hand.
void BattleTutorial::GoOnFromChoice(Hook hook) {
  if (IsStoneLesson()) {  // the player's own taps have moved the battle on
    if (hook == COMMAND && _conductor.Phase() == BATTLE_PHASE::TARGET_SELECT) ExplainTarget();
    return;
  }
  if (_conductor.GoOnAfterExplanation() && NextHook() != VICTORY) _block.emplace();
}

// While the player has to choose a command or a target, touches get through, whatever the script expects.
void BattleTutorial::ExplainCommand() {
  _block.reset();
  if (!Explain(COMMAND)) Explain(SITUATION);
}

void BattleTutorial::ExplainTarget() {
  _block.reset();
  Explain(TARGET);
}

bool BattleTutorial::HoldsBackCommand() const { return _runningHook == COMMAND && !IsStoneLesson(); }

bool BattleTutorial::HoldsBackTarget() const { return _runningHook == TARGET && !IsStoneLesson(); }

void BattleTutorial::ExplainDamage(const BaseBattleUnit& actingUnit) {
  if (actingUnit.IsEnemy()) Explain(DAMAGE);
}

void BattleTutorial::ExplainVictory() {
  _block.reset();
  if (Explain(VICTORY)) TutorialManager::Instance()->Undim();
}

bool BattleTutorial::IsStoneLesson() const { return _script == &MemoryStoneLesson; }

// ---- the enemies' aim

bool BattleTutorial::IsTargetForced(const BaseBattleUnit& actingUnit) const {
  return _script->forcedAttacker && actingUnit.TavrinName.StartsWith(_script->forcedAttacker);
}

void BattleTutorial::ForceTarget(BaseBattleUnit& actingUnit) const {
  for (BaseBattleUnit* unit : BattleCommon::Battle->units.PlayerAndEnemyList) {
    if (unit->RiderName != _script->forcedTarget || unit->IsDead()) continue;
    actingUnit.ChosenTargetNo = unit->UnitNo;
    return;
  }
}

// ---- the end

void BattleTutorial::ReportWin() { TutorialManager::Instance()->StartTask(Report()); }

Task BattleTutorial::Report() {
  auto tutorial = TutorialManager::Instance();
  if (_script->block) {
    ShowCue(cue::Moment{cue::Moment::WIN_SCREENSHOT});
    _conductor.DeleteRecord();
    if (co_await tutorial->FinishStep()) ShowCue(cue::Moment{cue::Moment::LEAVING});
    co_return;
  }
  if (IsStoneLesson()) {  // even if this report fails, the quest has been won
    RunOutcome report = co_await tutorial->ReportForcedOperation(StoneOperationId);
    if (report.leadsToTitle) co_return;
  }
  _conductor.EndTutorialBattle();
}

}  // namespace velden
