#include "modes/raid/ranking/raid_group_modal.h"

#include "api/shared/relation.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_request.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_holds.h"
#include "master/raid/raid_rewards.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_rankings.h"
#include "state/modes/tower_schedule.h"

namespace velden {

VELDEN_COMPONENT(RaidGroupModal, "RaidDamageRankModalController")
VELDEN_COMPONENT(RaidRankingRewardModal, "RaidDamageRankRewardModalController")

void RaidGroupModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_sortButton, &RaidGroupModal::SwitchSortOrder);
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowTab(tab);
  }));
}

void RaidGroupModal::Open() { StartTask(Load()); }

void RaidGroupModal::UpdateFrame() {
  ModalWindow::UpdateFrame();
  _groupTimeLeft->Set(TowerSchedule::GroupTimeLeftText());
}

// Without an answer, it shows what the last one has told.
Task RaidGroupModal::Load() {
  {
    LoadingHold loading;
    Ref<AnyCall> call = RaidRequest::RaidResources(
        {.MasterTowerId = TowerCommon::CurrentTowerId(), .RaidBoss = true, .SoloRaidBoss = true, .Group = true});
    if ((co_await WebRequestManager::RunInOrder({call})).leadsToTitle) co_return;
  }
  _memberList = TowerRankings::SortedMembers(TowerRankings::GroupMembers(), TowerCommon::state->ChosenMemberSort);
  ShowMembers();
  ShowDamageLog();
  ShowRewards();
  ShowDefeatMissions();
  ShowTab(_tabs->Selected());
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void RaidGroupModal::ShowTab(int tab) const {
  int index = 0;
  for (GameObject* content : {_groupMember.get(), _damageLog.get(), _rankingReward.get(), _defeatMission.get()})
    content->SetActive(index++ == tab);
}

// ---- members

void RaidGroupModal::ShowMembers() {
  std::uint32_t sortType = TowerCommon::state->ChosenMemberSort;
  _sortButton->label->text = TowerRankings::SortTypeLabel[sortType];
  _rankingList->SetMembers(_memberList, sortType, {.opener = &gameObject()});

  auto others = List<String>::Empty();
  for (auto& member : _memberList)
    if (member->Relation != static_cast<std::uint32_t>(EnumRelation::OWN)) others.Add(member->UserId);
  _likeAllButton->Set(others.ToArray(), EnumLocationId::HOME);
}

Task RaidGroupModal::SwitchSortOrder() {
  constexpr float Pause = 0.3f;
  if (!_memberList.Count()) co_return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  std::uint32_t& sortType = TowerCommon::state->ChosenMemberSort;
  sortType = (sortType + 1) % static_cast<std::uint32_t>(TowerRankings::MemberSortType::COUNT);
  ShowMembers();
  TouchBlock block;
  co_await Seconds(Pause);
}

// ---- the other tabs

void RaidGroupModal::ShowDamageLog() {
  auto boss = TowerFloors::GetRaidBossInfo(/*isSolo=*/false);
  auto attacks = List<RaidAttack>::Empty();
  if (boss && !boss->DamageLogsArray.IsNull())
    for (auto& attack : boss->DamageLogsArray) attacks.Add({boss->MasterRaidBossId, boss->RaidBossLevel, attack});
  _damageLogList->Set(attacks);
}

void RaidGroupModal::ShowRewards() {
  auto rewards = List<RankingRewardInfo>::Empty();
  auto boss = TowerFloors::GetRaidBossInfo(/*isSolo=*/false);
  if (boss)
    for (auto& row : RowsOrNone<MasterRaidGuardianDragonDamageRanking>(TowerFloors::DamageRankingIdOf(*boss))) {
      auto items = List<Ref<CommonAllItem>>::Empty();
      for (auto& item :
           MasterRaidGuardianDragonDamageRankingRewardSet::Instance().GetListOrNone(row->DamageRankingRewardSetId))
        items.Add(New<CommonAllItem>(item.ItemType, item.ItemId, item.Amount));
      rewards.Add({.Title = Format("{0}位報酬", row->Ranking),
                   .RowIndex = rewards.Count(),
                   .ItemList = items.ToArray(),
                   .DefeatPointRate = row->DefeatPointRate});
    }
  _rewardList->Set(rewards);
}

void RaidGroupModal::ShowDefeatMissions() {
  auto& groups = TowerCommon::state->RaidGroups;
  std::uint32_t defeats = groups.Count() ? groups[0]->DefeatNum : 0, bonus = 0;
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  auto missions = List<DefeatMission>::Empty();
  for (auto& row : RowsOrNone<MasterTowerDefeatMission>(tower ? tower->MasterTowerDefeatMissionId : "")) {
    bool isClear = defeats >= row->DefeatNum;
    missions.Add({isClear, row->Value, row->DisplayName});
    if (isClear) bonus += row->Value;
  }
  _defeatCountText->text = ToText(defeats);
  _totalDefeatMissionBonusText->text = ToText(bonus / 100);
  _defeatGoalList->Set(missions);
}

}  // namespace velden
