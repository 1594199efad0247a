#include "battle/flow/tutorial_manager.h"

#include <algorithm>
#include <vector>

#include "api/tutorial/tutorial_steps.h"
#include "battle/flow/battle_controller.h"
#include "battle/flow/tutorial_party.h"
#include "battle/hud/battle_ui_manager.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/battle_unit_controller.h"
#include "combat/units/skill_choice.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/system/tutorial.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {

struct BattleTutorialScript {
  EnumTutorialStep step{};
  std::vector<BattleTutorialManager::Hook> hooks = {};  // of the explanations, in their order
  const char* blockSetId = nullptr;                     // of the prologue's battles
  const char* block = nullptr;
  const char* party = "初期タッグ";
  const char* forcedAttacker =
      nullptr;  // tavrins of this name, with any letter after it, always aim at the rider below
  const char* forcedTarget = nullptr;
};

namespace {

using enum BattleTutorialManager::Hook;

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
constexpr auto FORCED_OPERATION_ID = static_cast<std::uint32_t>(EnumTutorialForcedOperation::MEMORY_STONE);

const BattleTutorialScript* ScriptOfStep() {
  auto step = TutorialManager::Instance()->Step();
  auto* found = std::ranges::find(TutorialScripts, step, &BattleTutorialScript::step);
  return found == std::end(TutorialScripts) ? nullptr : found;
}

}  // namespace

bool BattleTutorialManager::IsPrologueStep() {
  const BattleTutorialScript* script = ScriptOfStep();
  return script && script->block;
}

bool BattleTutorialManager::Init(QuestManager& questManager) {
  auto tutorial = TutorialManager::Instance();
  _script = ScriptOfStep();
  if (!_script && questManager.QuestId == MEMORY_STONE_QUEST_ID &&
      !VeldenManager::state->CompleteForcedOperationList.Contains(FORCED_OPERATION_ID)) {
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

// The stone and every skill can be used at once.
void BattleTutorialManager::Setup() const {
  if (!IsStoneLesson()) return;
  constexpr int LessonSp = 100;
  const BattleUnitController& units = BattleCommon::Battle->units;
  BattleCommon::Battle->memoryStone.Amount = units._memoryStoneMaxPoint;
  for (BaseBattleUnit* unit : units.AllUnitList)
    if (unit->IsPlayerOrFriend()) unit->AddSp(LessonSp, /*mayExceedMax=*/false);
}

// ---- the explanations

auto BattleTutorialManager::NextHook() const -> Hook {
  return _explained < std::ssize(_script->hooks) ? _script->hooks[_explained] : Hook::NONE;
}

// Those of the stone's blow wait until the player uses it, which he need not.
bool BattleTutorialManager::HasGuidesLeft() const {
  constexpr Hook NeedNotCome[] = {Hook::NONE, VICTORY, STONE_ATTACK, STONE_USED};
  return _running != Hook::NONE || !std::ranges::count(NeedNotCome, NextHook());
}

bool BattleTutorialManager::Explain(Hook hook) {
  if (_running != Hook::NONE || NextHook() != hook) return false;
  _running = hook;
  _block.reset();
  TutorialManager::Instance()->StartTask(PlayExplanation());
  return true;
}

Task BattleTutorialManager::PlayExplanation() {
  auto tutorial = TutorialManager::Instance();
  bool isLesson = IsStoneLesson();
  std::vector<Action<>> actions;
  if (isLesson && _running == COMMAND && BattleCommon::View)
    actions.push_back(BattleUIManager::Current().MemoryStoneTap());
  co_await (isLesson ? tutorial->StartOperationGuide(FORCED_OPERATION_ID, _explained + 1, actions)
                     : tutorial->StartGuide(_explained + 1));
  Hook hook = std::exchange(_running, Hook::NONE);
  if (!tutorial->HasOverlay()) co_return;  // nothing was shown, and nothing will be
  ++_explained;
  if (hook == SITUATION) ExplainCommand();
  if (hook == DAMAGE) _block.emplace();
  if (hook == COMMAND || hook == TARGET) GoOnFromChoice(hook);
}

// Where the explanation has ended without the choice that it asked for, the player makes it by hand.
void BattleTutorialManager::GoOnFromChoice(Hook hook) {
  BattleController& battle = _battleController;
  if (IsStoneLesson()) {  // the player's own taps have moved the battle on
    if (hook == COMMAND && battle.PhaseStatus() == BATTLE_PHASE::TARGET_SELECT) ExplainTarget();
    return;
  }
  if (battle.GoOnAfterExplanation() && NextHook() != VICTORY) _block.emplace();
}

// The battle waits for the player at the next two. Whatever the script expected, touches are let through.
void BattleTutorialManager::ExplainCommand() {
  _block.reset();
  if (!Explain(COMMAND)) Explain(SITUATION);
}

void BattleTutorialManager::ExplainTarget() {
  _block.reset();
  Explain(TARGET);
}

bool BattleTutorialManager::HoldsCommand() const { return _running == COMMAND && !IsStoneLesson(); }

bool BattleTutorialManager::HoldsTarget() const { return _running == TARGET && !IsStoneLesson(); }

void BattleTutorialManager::ExplainDamage(const BaseBattleUnit& actingUnit) {
  if (actingUnit.IsEnemy()) Explain(DAMAGE);
}

void BattleTutorialManager::ExplainVictory() {
  _block.reset();
  if (Explain(VICTORY)) TutorialManager::Instance()->Undim();
}

bool BattleTutorialManager::IsStoneLesson() const { return _script == &MemoryStoneLesson; }

bool BattleTutorialManager::IsStoneExplained() const {
  return IsStoneLesson() && _running != STONE_ATTACK && _running != STONE_USED;
}

// ---- the enemies' aim

bool BattleTutorialManager::IsTargetForced(const BaseBattleUnit& actingUnit) const {
  return _script->forcedAttacker && actingUnit.TavrinName.StartsWith(_script->forcedAttacker);
}

void BattleTutorialManager::ForceTarget(BaseBattleUnit& actingUnit) const {
  for (BaseBattleUnit* unit : BattleCommon::Battle->units.PlayerAndEnemyList) {
    if (unit->RiderName != _script->forcedTarget || unit->IsDead()) continue;
    actingUnit.ChosenTargetNo = unit->UnitNo;
    return;
  }
}

// ---- the end

void BattleTutorialManager::ReportWin() { TutorialManager::Instance()->StartTask(Report()); }

Task BattleTutorialManager::Report() {
  auto tutorial = TutorialManager::Instance();
  if (_script->block) {
    ShowCue(cue::Moment{cue::Moment::WIN_SCREENSHOT});
    _battleController.DeleteRecord();
    if (co_await tutorial->FinishStep()) ShowCue(cue::Moment{cue::Moment::LEAVING});
    co_return;
  }
  if (IsStoneLesson()) {  // the quest has been won also where this report fails
    RunOutcome report = co_await tutorial->ReportForcedOperation(FORCED_OPERATION_ID);
    if (report.leadsToTitle) co_return;
  }
  _battleController.EndTutorialBattle();
}

}  // namespace velden
