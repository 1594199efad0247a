#include "players/ranking/group_ranking_modals.h"

#include "api/ranking/combat_power.h"
#include "api/shared/item.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/scene_opening.h"
#include "master/ranking/combat_power.h"
#include "players/ranking/power_group_ranking.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(GroupGradeTableModal, "PowerGroupRankGradeTableModalController")
VELDEN_COMPONENT(GroupRankingStartModal, "PowerGroupRankingStartModalController")
VELDEN_COMPONENT(GroupRankingEndModal, "PowerGroupRankingEndModalController")

// ---- the grades

// Each grade ends where the next begins.
void GroupGradeTableModal::Open() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  auto grades = MasterCombatPowerGrade::Instance().Records();
  for (int i = 0; i < grades.Count(); ++i) {
    bool isLast = i + 1 == grades.Count();
    String ranks = isLast ? Format("{0}～", grades[i]->UpperRank)
                          : Format("{0}～{1}位", grades[i]->UpperRank, grades[i + 1]->UpperRank - 1);
    _rowTemplate.Create(_layoutGroup.get())
        ->Set(PowerGroupRanking::GradeNameAt(i), ranks, grades[i]->Grade == VeldenManager::state->groupRanking->Grade);
  }
  ModalOpen();
}

// ---- the news

void GroupRankingNews::ShowPeriod(std::uint32_t grade, std::uint64_t start, std::uint64_t end) const {
  _gradeIcon->SetGrade(grade);
  _periodText->text = PowerGroupRanking::PeriodText({start, end});
}

// The first one shows only the way to the ranking, but the back key closes it too.
void GroupRankingStartModal::Open(bool isGradeUp) {
  const CommonCombatPowerGroupRankingInfo& ranking = *VeldenManager::state->groupRanking;
  _closeButton->gameObject().SetActive(!ranking.IsFirstJoin);
  _gradeUpAnimator->gameObject().SetActive(isGradeUp);
  OnClick(_moveButton, &GroupRankingStartModal::GoToRanking);
  ShowPeriod(ranking.Grade, ranking.Start, ranking.End);
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  PlaySe(Se::SND_SYSTEM_LB_CONTENT_INFO);
}

void GroupRankingStartModal::OnModalOpenAction() {
  if (_gradeUpAnimator->gameObject().activeSelf()) _gradeUpAnimator->Play("In");
}

void GroupRankingStartModal::GoToRanking() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  LoadScene(this, SceneName::Menu, {.page = ScenePage::MENU_GROUP_RANKING, .isInHistory = true});
}

void GroupRankingEndModal::Open() {
  ShowResult();
  StartTask(OpenWithJingle());
}

void GroupRankingEndModal::ShowResult() const {
  const auto& result = *VeldenManager::state->groupRanking->GroupRankingResultInfo;
  ShowPeriod(result.Grade, result.Start, result.End);
  _rankingText->text = ToText(result.Rank);
  int rewards = result.RewardsArray.IsNull() ? 0 : result.RewardsArray.Count();
  _rewardRoot->SetActive(false);
  for (int i = 0; i < _rewardCells.Count(); ++i) {
    auto item = i < rewards ? result.RewardsArray[i] : nullptr;
    _rewardCells[i]->gameObject().SetActive(bool(item));
    if (!item) continue;
    _rewardRoot->SetActive(true);
    _rewardCells[i]->Set(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount);
  }
}

Task GroupRankingEndModal::OpenWithJingle() {
  auto* jingles = gameObject().GetOrAdd<StreamPlayer>();
  {
    TouchBlock block;
    co_await jingles->LoadAndWait("Sound/se/jingle_str/snd_jingle_str_stqr");
  }
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  jingles->Request(SoundNumbers::SndJingleStr::SND_JINGLEREWARD_GET);
}

}  // namespace velden
