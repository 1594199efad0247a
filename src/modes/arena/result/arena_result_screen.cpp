#include "modes/arena/result/arena_result_screen.h"

#include "api/quest/arena_battle.h"
#include "basics/scene_names.h"
#include "battle/terms/arena_mission_list.h"
#include "frame/screens/open_list.h"
#include "modes/arena/arena_sounds.h"
#include "modes/arena/parts/scores.h"
#include "modes/arena/result/season_pass_result.h"
#include "modes/arena/season_pass.h"
#include "modes/arena/tournament_end.h"
#include "quest/laps/lap_summary.h"
#include "quest/parts/play_cost.h"
#include "quest/parts/restart_button.h"
#include "quest/result/battle/reward_shelves.h"
#include "quest/result/proficiency_pages.h"
#include "roster/cards/proficiency_result.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/roster/growth_rules.h"

namespace velden {

VELDEN_COMPONENT(ArenaResultScreen, "BattleArenaResultController")

ArenaResultScreen::ArenaResultScreen() = default;
ArenaResultScreen::~ArenaResultScreen() = default;

void ArenaResultScreen::Setup() {
  _questManager = QuestManager::Current();
  if (!_questManager) return;
  _questManager->MarkNewEggs();
  OnClick(_okButton, &ArenaResultScreen::OnOKButtonClicked);
  OnClick(_arenaButton, &ArenaResultScreen::OnArenaButtonClicked);
  OnClick(_restartButton->button(), &ArenaResultScreen::OnClickedRestartButton);
  OpenList::EntryOf(gameObject()).back = PressesOneOf({_okButton, _arenaButton});
  ConnectSounds();
  ShowQuest();
  SetUpLaps();
  if (_questManager->IsLeagueChange) StopAutoLap();  // the laps belong to the league that he has left
  StartTask(Begin());
}

Task ArenaResultScreen::Begin() {
  _staging->Begin();
  co_await _sounds->Load();
  while (LapSummaryModal::MustBeClosedFirst()) co_await NextFrame();  // the summary of the laps is open
  co_await ShowPage(FirstPageFrom(PAGE_MISSIONS));
}

bool ArenaResultScreen::HasPage(RESULT_PAGE page) const {
  const QuestManager& quest = *_questManager;
  switch (page) {
    case PAGE_MISSIONS:
      return quest.ArenaMissionResults().Count();
    case PAGE_SCORES:
      return bool(quest.BattleArenaResultData);
    case PAGE_SEASON_PASS:
      return quest.BattleArenaResultData && quest.BattleArenaResultData->SeasonPassInfo &&
             SeasonPass::Exists(SeasonPass::IdOf(quest.QuestNodeId));
    case PAGE_TAVRIN_PROFICIENCY:
      return quest.TavrinProficiencyInfoList.Count();
    case PAGE_TAVRIN_TRUE_LIMIT_BREAK:
      return GrowthRules::HasTrueBreakResult(quest.TavrinProficiencyInfoList, /*onlyNewOnes=*/true);
    case PAGE_REWARDS:
      break;
  }
  return true;
}

auto ArenaResultScreen::FirstPageFrom(int page) const -> RESULT_PAGE {
  while (!HasPage(static_cast<RESULT_PAGE>(page))) ++page;
  return static_cast<RESULT_PAGE>(page);
}

Task ArenaResultScreen::ShowPage(RESULT_PAGE page) {
  bool isAuto = _questManager->IsAutoLap;
  _page = page;
  _isLeavingEarly = false;
  _staging->isHurried = isAuto;
  SwitchButtons(false);
  SetEarlyOkEnabled(page != PAGE_TAVRIN_PROFICIENCY && page != PAGE_REWARDS);
  _leader->SetActive(page != PAGE_SEASON_PASS);  // the page would hide all but the tips of ears
  _missionPage->SetActive(page == PAGE_MISSIONS);
  _scoresPage->SetActive(page == PAGE_SCORES);
  _seasonPassPage->gameObject().SetActive(page == PAGE_SEASON_PASS);
  _proficiencyResult->gameObject().SetActive(page == PAGE_TAVRIN_PROFICIENCY || page == PAGE_TAVRIN_TRUE_LIMIT_BREAK);
  _rewardShelves->gameObject().SetActive(page == PAGE_REWARDS);
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  ProficiencyPage gains{_staging, _pageAnimator, _proficiencyResult, _questManager->TavrinProficiencyInfoList};

  if (page == PAGE_MISSIONS)
    co_await StageMissions();
  else if (page == PAGE_SCORES)
    co_await StageScores();
  else if (page == PAGE_SEASON_PASS)
    co_await StageSeasonPass();
  else if (page == PAGE_TAVRIN_PROFICIENCY)
    co_await StageProficiency(gains, isAuto);
  else if (page == PAGE_TAVRIN_TRUE_LIMIT_BREAK)
    co_await StageTrueLimitBreak(gains);
  else
    co_await StageRewards();

  co_await NextFrame();  // a hurried page, too, begins in one frame and ends in another
  if (_isLeavingEarly) {
    StartTask(ShowPage(FirstPageFrom(page + 1)));
    co_return;
  }
  SetEarlyOkEnabled(false);
  SwitchButtons(true);
  co_await GoOnWithLaps();
}

// While the buttons are off, a tap anywhere skips the animation. The last page has the buttons that lead away from the
// result.
void ArenaResultScreen::SwitchButtons(bool isOn) {
  if (isOn)
    _staging->End();
  else
    _staging->Begin();
  bool isLastPage = _page == PAGE_REWARDS, mayRestart = isLastPage && IsTournamentOpen();
  SwitchControl(*_okButton, !isLastPage, isOn);
  SwitchControl(*_arenaButton, isLastPage, isOn);
  _lapRow->SetActive(mayRestart);
  SwitchControl(*_singleRunToggle, mayRestart, isOn);
  SwitchControl(*_restartButton->button(), mayRestart, isOn);
  if (mayRestart) ShowCostOn(*_restartButton, *_questManager);
}

// While it can be pressed early, OK lies above the cover that takes all other taps.
void ArenaResultScreen::SetEarlyOkEnabled(bool isOn) {
  isOn = isOn && !_questManager->IsAutoLap;
  _okButton->interactable = isOn;
  _okButton->Get<Canvas>()->sortingOrder = isOn ? Get<Canvas>()->sortingOrder.value : 0;
}

bool ArenaResultScreen::IsTournamentOpen() const {
  auto node = _questManager->CurrentNode();
  if (!node) Log::Debug("questNodeInfo is Null !!!");
  return node && node->IsOpenNode();
}

// ---- the ways on and out

Task ArenaResultScreen::OnOKButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (_staging->IsActive()) {
    SetEarlyOkEnabled(false);
    _isLeavingEarly = _staging->isHurried = true;
  } else {
    StartTask(ShowPage(FirstPageFrom(_page + 1)));
  }
  co_return;
}

Task ArenaResultScreen::OnArenaButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (co_await ReportResultSeen()) LeaveForTheArena();
}

// If the player has just reached a new league, the arena shows that one, not the quest's.
void ArenaResultScreen::LeaveForTheArena() {
  _questManager->IsLeagueChange ? Leave(SceneName::BattleArena) : LeaveForTheList(SceneName::BattleArena);
}

Task ArenaResultScreen::OnClickedRestartButton() {
  if (IsTournamentOpen()) {
    co_await ResultScreenBase::OnClickedRestartButton();
    co_return;
  }
  PlaySe(Se::SND_SYSTEM_DECIDE);
  StopAutoLap();
  co_await TellTournamentHasEnded();
  if (co_await ReportResultSeen()) LeaveForTheArena();
}

}  // namespace velden
