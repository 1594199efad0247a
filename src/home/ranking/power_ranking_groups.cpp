// The groups among the rankings: this period's and the last one's, and how the player joins.
#include "api/shared/shared.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "frame/state/velden_manager.h"
#include "home/ranking/grade_rewards.h"
#include "home/ranking/group_grades.h"
#include "home/ranking/power_ranking_modal.h"
#include "home/tutorial/first_view.h"
#include "net/answer_check.h"
#include "net/request_task.h"
#include "sound/se.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {

using enum POWER_RANKING_TYPE;

namespace {

constexpr auto Explanation = EnumTutorialFirstViewScene::GROUP_RANKING;

}  // namespace

// The list loads under the explanation; only the offer to join waits until that has been read.
Task PowerRankingModalController::OnGroupUserRankClicked() {
  auto isExplained = New<bool>(ContentFirstViewTutorial::IsAlreadyExecContentFirstViewTutorial(Explanation));
  if (!*isExplained)
    ContentFirstViewTutorial::ContentFirstViewTutorialExec(Explanation, [isExplained] { *isExplained = true; });
  co_await DataLoad(GROUP, DEFAULT_PAGE_NO);
  co_await Until([isExplained] { return *isExplained; });
  if (CanJoin()) co_await JoinCombatGroupRanking();
}

void PowerRankingModalController::BindGroupHeader() {
  _groupHeader->OnRankingRewardButtonClickedAction = Guard(this, [this] { StartTask(OpenRewards()); });
  _groupHeader->OnSwitchButtonClickedAction =
      Guard(this, [this] { OpenTab(_currentRankingTab == GROUP ? GROUP_PRE : GROUP); });
  _groupHeader->OnHelpButtonClickedAction = [] { ContentFirstViewTutorial::ContentViewTutorialExec(Explanation); };
}

Task PowerRankingModalController::OpenRewards() {
  SubScreen<UICanvasPowerRankRewardController> rewards(UICanvasPowerRankRewardController::PREFAB,
                                                       {.opener = &gameObject()});
  rewards->Set(_group->Grade, {_group->Start, _group->End});
  co_await rewards.Closed();
}

// ---- the group's list

Ref<RequestTask> PowerRankingModalController::CombatPowerGroupListRequestTask(bool isPre) {
  return MakeRequest<OutputCombatPowerListGroup>(
      InputCombatPowerListGroup{isPre}, Guard(this, [this, isPre](const Ref<OutputCombatPowerListGroup>& answer) {
        KeepGroup(answer);
        _groupHeader->SetInfo(*_group, isPre);
        if (isPre) {
          _noRankingText->text = "前回のグループランキングに\n参加していません";
          return;
        }
        ShowWhyNotRanked();
        bool isJoinKnown = VeldenManager::state->_combatPowerGroupRankingInfo->IsJoin;
        if (_powerRankingListInfo.IsRanked() && !isJoinKnown) NoteJoin();
      }));
}

void PowerRankingModalController::KeepGroup(const Ref<OutputCombatPowerListGroup>& answer) {
  CheckWhole(answer);
  _group = answer;
  _powerRankingListInfo = {{.MyData = answer->MyData, .RankingInfosArray = answer->RankingInfosArray}};
}

void PowerRankingModalController::ShowWhyNotRanked() {
  std::uint32_t needed = PowerGroupRankingCommon::JoinPower();
  bool isStrongEnough = VeldenManager::state->maxTotalCombatPower >= needed;
  _noRankingText->text = isStrongEnough && !PowerGroupRankingCommon::CanJoin(_group->Start)
                             ? String("参加受付期間は終了しました\n次回月曜からの開催をお待ち下さい")
                             : Format("グループランキングの参加には\n総戦力{0}が必要です", needed);
}

// ---- joining

bool PowerRankingModalController::CanJoin() const {
  return _currentRankingTab == GROUP && _powerRankingListInfo.MyData && !_powerRankingListInfo.IsRanked() &&
         VeldenManager::state->maxTotalCombatPower >= PowerGroupRankingCommon::JoinPower() &&
         PowerGroupRankingCommon::CanJoin(_group->Start);
}

Task PowerRankingModalController::JoinCombatGroupRanking() {
  co_await TellAndWait("総戦力グループランキング",
                       Format("総戦力が{0}に到達しました！\n「総戦力グループランキング」に参加します\n"
                              "総戦力を上げて、上位入賞を目指しましょう\n\n※次回以降は自動で参加します",
                              PowerGroupRankingCommon::JoinPower()),
                       Se::SND_SYSTEM_KETTEI, {.okText = "参加"});
  // Without an answer he may take part all the same: the list tells.
  if (!co_await Load(GROUP, JoinCombatGroupRankingRequestTask())) co_await DataLoad(GROUP, DEFAULT_PAGE_NO);
}

Ref<RequestTask> PowerRankingModalController::JoinCombatGroupRankingRequestTask() {
  return MakeRequest<OutputCombatPowerJoinGroup>(InputCombatPowerJoinGroup{},
                                                 Guard(this, [this](const Ref<OutputCombatPowerJoinGroup>& answer) {
                                                   KeepGroup(answer);
                                                   _groupHeader->SetInfo(*_group, /*isPre=*/false);
                                                   NoteJoin();
                                                 }));
}

// Home has nothing to announce of a period that the player has just joined.
void PowerRankingModalController::NoteJoin() const {
  CommonCombatPowerGroupRankingInfo& ranking = *VeldenManager::state->_combatPowerGroupRankingInfo;
  ranking.IsJoin = ranking.IsFirstJoin = true;
  ranking.Grade = _group->Grade;
  ranking.Start = _group->Start;
  ranking.End = _group->End;

  auto seen = LoadLocal<TotalCombatPowerLocalData>();
  seen->joinCheckedId = _group->Start;
  seen->preGradeId = _group->Grade;
  seen->Save();
}

}  // namespace velden
