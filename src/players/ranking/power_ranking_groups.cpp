// The groups among the rankings: this period's and the last one's, and joining one.
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "players/ranking/grade_rewards_screen.h"
#include "players/ranking/power_group_ranking.h"
#include "players/ranking/power_ranking_screen.h"
#include "sound/se.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {

using enum PowerRankingKind;

namespace {

constexpr auto Explanation = EnumTutorialFirstViewScene::GROUP_RANKING;

}  // namespace

// The list loads under the explanation; only the offer to join waits until that has been read.
Task PowerRankingScreen::OpenGroupTab() {
  ShownHelpPages explanation = HelpPages::ShowOnce(Explanation);
  co_await Load(GROUP);
  co_await explanation;
  if (CanJoin()) co_await JoinCombatGroupRanking();
}

void PowerRankingScreen::BindGroupHeader() {
  _groupHeader->OnRewards = Guard(this, [this] { StartTask(OpenRewards()); });
  _groupHeader->OnOtherPeriod = Guard(this, [this] { OpenTab(_currentRankingTab == GROUP ? GROUP_PREVIOUS : GROUP); });
  _groupHeader->OnHelp = [] { HelpPages::Show(Explanation); };
}

Task PowerRankingScreen::OpenRewards() {
  SubScreen<GradeRewardsScreen> rewards(GradeRewardsScreen::PREFAB, {.opener = &gameObject()});
  rewards->Set(_group->Grade, {_group->Start, _group->End});
  co_await rewards.Closed();
}

// ---- the group's list

void PowerRankingScreen::ShowGroup(PowerRankingKind type, const Ref<OutputCombatPowerListGroup>& group) {
  bool isPreviousPeriod = type == GROUP_PREVIOUS;
  _group = group;
  _groupHeader->Set(*group, isPreviousPeriod);
  if (isPreviousPeriod)
    _noRankingText->text = "前回のグループランキングに\n参加していません";
  else
    ShowWhyNotRanked();
  Show(type, {{.OwnEntry = group->OwnEntry, .RankingInfosArray = group->RankingInfosArray}});
  if (isPreviousPeriod) return;
  VeldenState& state = *VeldenManager::state;
  state.totalPowerBeforeGrowth = state.totalPowerAfterGrowth;  // home's button needn't glow for that gain any more
  if (_list.HasOwnRank() && !state.groupRanking->HasJoined) NoteJoin();
}

void PowerRankingScreen::ShowWhyNotRanked() {
  std::uint32_t needed = PowerGroupRanking::PowerToJoin();
  if (VeldenManager::state->maxTotalCombatPower < needed)
    _noRankingText->text = Format("グループランキングの参加には\n総戦力{0}が必要です", needed);
  else if (PowerGroupRanking::CanJoin(_group->Start))
    _noRankingText->text = "グループランキングに\n参加していません";
  else
    _noRankingText->text = "参加受付期間は終了しました\n次回月曜からの開催をお待ち下さい";
}

// ---- joining

bool PowerRankingScreen::CanJoin() const {
  return _currentRankingTab == GROUP && _list.OwnEntry && !_list.HasOwnRank() &&
         VeldenManager::state->maxTotalCombatPower >= PowerGroupRanking::PowerToJoin() &&
         PowerGroupRanking::CanJoin(_group->Start);
}

Task PowerRankingScreen::JoinCombatGroupRanking() {
  co_await TellAndWait("総戦力グループランキング",
                       Format("総戦力が{0:N0}に到達しました！\n「総戦力グループランキング」に参加します\n"
                              "総戦力を上げて、上位入賞を目指しましょう\n\n※次回以降は自動で参加します",
                              PowerGroupRanking::PowerToJoin()),
                       Se::SND_SYSTEM_DECIDE, {.okText = "参加"});
  auto joined = co_await SendFor(GROUP, MakeCall<OutputCombatPowerJoinGroup>(InputCombatPowerJoinGroup{}));
  if (!joined) co_return co_await Load(GROUP);  // he may take part all the same; the list shows it
  ShowGroup(GROUP, joined.answer);
  NoteJoin();
}

// Home needn't announce a period that the player has just joined.
void PowerRankingScreen::NoteJoin() const {
  CommonCombatPowerGroupRankingInfo& ranking = *VeldenManager::state->groupRanking;
  ranking.HasJoined = ranking.IsFirstJoin = true;
  ranking.Grade = _group->Grade;
  ranking.Start = _group->Start;
  ranking.End = _group->End;

  auto seen = LoadLocal<TotalCombatPowerLocalData>();
  seen->invitationShownForStart = _group->Start;
  seen->lastSeenGrade = _group->Grade;
  seen->Save();
}

}  // namespace velden
