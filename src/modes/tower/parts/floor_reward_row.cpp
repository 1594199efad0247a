#include "modes/tower/parts/floor_reward_row.h"

#include "api/quest/battle_rewards.h"

namespace velden {

VELDEN_COMPONENT(FloorRewardRow)

void FloorRewardRow::Set(const FloorStretchReward& floors) {
  bool isOneFloor = floors.UnderFloor == floors.UpperFloor;
  _titleText->text = isOneFloor            ? Format("{0}階層", floors.UnderFloor)
                     : floors.IsLoopReward ? Format("{0}階層以降 (1階層ごと)", floors.UnderFloor)
                                           : Format("{0}～{1}階層", floors.UnderFloor, floors.UpperFloor);
  _singleFloorBackground->SetActive(isOneFloor);
  _loopBackground->SetActive(floors.IsLoopReward && !isOneFloor);
  _passedFloorsMark->SetActive(floors.IsReceived);
  for (int i = 0; i < _rewards.Count(); ++i) {
    bool isUsed = i < floors.ItemList.Count();
    _rewards[i]->gameObject().SetActive(isUsed);
    if (!isUsed) continue;
    auto& reward = floors.ItemList[i];
    _rewards[i]->Set(static_cast<EnumItemType>(reward->ItemType), reward->ItemId, reward->Amount,
                     {.isReceived = floors.IsReceived});
  }
}

}  // namespace velden
