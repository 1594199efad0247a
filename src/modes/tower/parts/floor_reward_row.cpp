#include "modes/tower/parts/floor_reward_row.h"

#include "api/quest/battle_rewards.h"

namespace velden {

VELDEN_COMPONENT(FloorRewardRow)

void FloorRewardRow::Set(const FloorsReward& info) {
  bool isOneFloor = info.UnderFloor == info.UpperFloor;
  _blockTitleText->text = isOneFloor          ? Format("{0}階層", info.UnderFloor)
                          : info.IsLoopReward ? Format("{0}階層以降 (1階層ごと)", info.UnderFloor)
                                              : Format("{0}～{1}階層", info.UnderFloor, info.UpperFloor);
  _BgAttention->SetActive(isOneFloor);
  _BgLoop->SetActive(info.IsLoopReward && !isOneFloor);
  _isReceived->SetActive(info.IsReceived);
  for (int i = 0; i < _rewards.Count(); ++i) {
    bool isUsed = i < info.ItemList.Count();
    _rewards[i]->gameObject().SetActive(isUsed);
    if (!isUsed) continue;
    auto& reward = info.ItemList[i];
    _rewards[i]->Set(static_cast<EnumItemType>(reward->ItemType), reward->ItemId, reward->Amount,
                     {.isReceived = info.IsReceived});
  }
}

}  // namespace velden
