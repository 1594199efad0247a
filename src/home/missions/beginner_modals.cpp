#include "home/missions/beginner_modals.h"

#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "home/missions/beginner_reward_row.h"
#include "master/missions/mission_rewards.h"
#include "master/missions/missions.h"
#include "master/rows_or_none.h"
#include "sound/se.h"

namespace velden {

class BeginnerRewardCell : public ListCellOf<Ref<CommonGameMissionRecord>> {
  void ShowItem(const Ref<CommonGameMissionRecord>& mission) override {
    auto* row = Get<BeginnerRewardRow>();
    row->ResetLoading();
    row->Set(*mission);
  }
};
VELDEN_COMPONENT(BeginnerRewardCell, "BeginnerMissionItemListVerticalViewCell")
VELDEN_COMPONENT(BeginnerRewardList, "BeginnerMissionItemListVerticalViewController")
VELDEN_COMPONENT(BeginnerRewardsModal, "BeginnerMissionItemListModalController")
VELDEN_COMPONENT(BeginnerMissionClearModal, "BeginnerMissionClearModalController")

void BeginnerRewardList::PrepareCell(GameObject& cell) { cell.GetOrAdd<BeginnerRewardCell>(); }

Task BeginnerRewardList::Set(List<Ref<CommonGameMissionRecord>> rows, std::uint32_t currentNumber) {
  co_await NextFrame(2);  // until the list has its height
  _itemDataList = rows;
  ShowFromIndex(std::max(rows.Count() - static_cast<int>(currentNumber) - 1, 0));
}

void BeginnerRewardsModal::Open(const Ref<CommonGameMissionRecord>& currentRecord) {
  auto current = MasterGameMissionBeginner::Instance().Find(currentRecord->Id);
  std::uint32_t currentNumber = current ? current->RecordSerialNo : 0;
  auto rows = List<Ref<CommonGameMissionRecord>>::Empty();
  for (auto& mission : MasterGameMissionBeginner::Instance().Records()) {
    if (!IsId(mission.Id)) continue;
    auto rewards = List<Ref<CommonAllItem>>::Empty();
    for (auto& reward : RowsOrNone<MasterGameMissionRewardBeginner>(mission.RewardId))
      rewards.Add(New<CommonAllItem>(reward->ItemType, reward->ItemId, reward->Amount));
    bool isDone = mission.RecordSerialNo < currentNumber;
    rows.Insert(0, New<CommonGameMissionRecord>(CommonGameMissionRecord{.Id = mission.Id,
                                                                        .ValueNow = isDone,
                                                                        .ValueMax = 1,
                                                                        .IsClear = isDone,
                                                                        .IsReceived = isDone,
                                                                        .RewardListArray = rewards.ToArray()}));
  }
  StartTask(_list->Set(rows, currentNumber));
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
