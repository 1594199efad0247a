#include "home/missions/beginner_reward_row.h"

#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "master/missions/missions.h"

namespace velden {

VELDEN_COMPONENT(BeginnerRewardRow)

void BeginnerRewardRow::Set(const CommonGameMissionRecord& record) const {
  auto mission = MasterGameMissionBeginner::Instance().Find(record.Id);
  String name = mission ? Format("{0}. {1}", mission->SortNumber, mission->DisplayName) : record.Id;
  _missionTitleText->text = name + "　　達成報酬";
  for (int i = 0; i < _rewardCells.Count(); ++i) {
    RewardCell& cell = *_rewardCells[i];
    cell.gameObject().SetActive(i < record.RewardListArray.Count());
    if (i >= record.RewardListArray.Count()) continue;
    const CommonAllItem& item = *record.RewardListArray[i];
    cell.Set(static_cast<EnumItemType>(item.ItemType), item.ItemId, item.Amount,
             {.isReceived = record.IsReceived, .isFullyGrown = true});
  }
  _missionDoneMark->SetActive(record.IsClear);
}

void BeginnerRewardRow::ResetLoading() const {
  for (auto& cell : _rewardCells)
    if (cell->IsActive()) cell->ResetLoading();
}

}  // namespace velden
