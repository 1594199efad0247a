// Starts a battle from a quest's detail, or skips it.
#include "api/party/party.h"
#include "api/quest/quest_request.h"
#include "basics/id.h"
#include "engine/values/find_by_id.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_utility.h"
#include "master/quests/quest_families.h"
#include "quest/detail/quest_detail.h"
#include "quest/detail/quest_start.h"
#include "quest/laps/lap_count_modal.h"
#include "quest/result/battle/quest_skip.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/tally.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"

namespace velden {

void QuestDetailScreen::SetUpRepeats() {
  bool mayRepeat = QuestManager::AllowsAutoLap(_quest->Id);
  _singleRunToggle->SetIsOnWithoutNotify(true);
  _singleRunToggle->gameObject().SetActive(mayRepeat);
  _skipButton->gameObject().SetActive(mayRepeat);
  if (!mayRepeat) return;
  _skipButton->SetProgress(_progress, IsId(_quest->MasterQuestMissionIds[0]));
  _skipButton->SetSkipButtonInteractable(true);  // the previous quest may have disabled it
  _skipButton->ShowState();
}

Task QuestDetailScreen::ChooseLaps() {
  if (!co_await AskForLaps({})) co_return _singleRunToggle->SetIsOn(true);
  if (PassStartChecks()) co_await WarnAndStart();
}

void QuestDetailScreen::OnClickedStartButton() {
  if (IsReady() && PassStartChecks()) StartTask(WarnAndStart());
}

bool QuestDetailScreen::PassStartChecks() {
  const QuestManager& quest = *QuestManager::Current();
  StartObstacle obstacle = ObstacleTo(quest);
  if (obstacle == StartObstacle::NONE) return true;
  if (IsArena()) PlaySe(Se::SND_SYSTEM_DECIDE);
  ShowCost();  // it may have risen when a campaign ended
  TellOfObstacle(this, obstacle, quest);
  _singleRunToggle->SetIsOnWithoutNotify(true);
  return false;
}

bool QuestDetailScreen::StartsWithItsOwnSound() const {
  return _singleRunToggle->IsOn() && !IsId(_quest->MasterItemQuestTicketId);
}

Task QuestDetailScreen::WarnAndStart() {
  bool isFamiliar = _progress->IsClear && !IsArena();  // an arena's quest is fought for points every time
  if (!isFamiliar && !_lentParty &&
      UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray) < _recommendedCombatPower) {
    if (IsArena()) PlaySe(Se::SND_SYSTEM_DECIDE);
    PopupOptions options;
    if (StartsWithItsOwnSound()) options.yesSe = Popup::SILENT;
    if (!co_await AskYesNo("注意", "選択したパーティの戦力が\n推奨戦力より低いですが、\n出発してよろしいですか？",
                           options))
      co_return _singleRunToggle->SetIsOnWithoutNotify(true);
  }
  co_await Start();
}

Task QuestDetailScreen::Start() {
  if (std::exchange(_isStarting, true) || co_await DepartWithSound()) co_return;
  _isStarting = false;
  RefreshAfterFailure();
}

// After a failure the quests have been fetched again: a play may have been counted even if the answer was lost.
void QuestDetailScreen::RefreshAfterFailure() {
  if (auto node = QuestManager::Current()->CurrentNode()) {
    _node = node;
    if (auto progress = FindById(node->CommonQuestInfos, &CommonQuestInfo::MasterQuestId, _quest->Id))
      _progress = progress;
  }
  SetUpRepeats();
  ShowCost();
  ShowOrder();
}

TaskOf<bool> QuestDetailScreen::DepartWithSound() {
  UiUtility::PlayQuestStartSe();
  return Depart();
}

TaskOf<bool> QuestDetailScreen::Depart() {
  LoadingHold loading;
  Ptr<QuestManager> quest = QuestManager::CurrentOrNew();
  bool isAuto = !_singleRunToggle->IsOn();
  auto start = QuestRequest::StartBattle(_quest->Category, _quest->Id, /*isRetry=*/false, isAuto && !IsArena());
  if (!co_await SendStart(start)) co_return false;

  quest->IsAutoLap = isAuto;
  if (isAuto) {
    LapTally tally;
    tally.BeginLaps(_node->ListTab(), _quest->Category, _node->NodeInfo->Id, _quest->Id);
    tally.Save(/*tellsScreens=*/true);
  }
  loading.Release();
  LoadScene(this, SceneName::Battle);
  co_return true;
}

// Only one play is checked here; the window for skips has checked the rest.
Task QuestDetailScreen::Skip() {
  std::uint32_t skips = co_await _skipButton->ChooseSkips();
  if (!skips || !PassStartChecks() || std::exchange(_isStarting, true)) co_return;
  UiUtility::PlayQuestStartSe();
  _isStarting = co_await SkipQuest(this, _node->PlaceOf(_quest->Id), skips);
  if (!_isStarting) RefreshAfterFailure();
}

}  // namespace velden
