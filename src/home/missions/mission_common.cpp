#include "home/missions/mission_common.h"

#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "master/enums/items.h"
#include "state/home/mission_info.h"
#include "state/items_state.h"
#include "state/velden_manager.h"

namespace velden {

namespace {

bool IsHeldAsAmount(EnumItemType type) {
  using enum EnumItemType;
  return type > NONE && type < MAX && type != RIDER && type != TAVRIN_EGG && type != ACCESSORY && type != EMBLEM &&
         type != FAKE;
}

void AddAmount(const CommonGameMissionReward& reward) {
  auto type = static_cast<EnumItemType>(reward.ItemType);
  if (!IsHeldAsAmount(type)) return;
  auto& amounts = VeldenManager::state->items->amountsByType[type];
  if (amounts.IsNull()) amounts = Dictionary<String, std::uint32_t>::Empty();
  bool isOrb = type == EnumItemType::ORB;
  amounts[isOrb ? Format("{0}--{1}", static_cast<int>(EnumOsType::ANDROID), reward.ItemId) : reward.ItemId] +=
      reward.AddedAmount;
}

}  // namespace

Array<String> GameMissionCommon::ReceivableIds(const List<Ref<MissionEntry>>& rows) {
  auto ids = List<String>::Empty();
  for (auto& row : rows)
    if (row->Mission && IsRewardWaiting(*row->Mission)) ids.Add(row->Mission->Id);
  return ids.ToArray();
}

void GameMissionCommon::AddToHeld(const MissionRewards& rewards) {
  for (auto& reward : rewards)
    if (reward->AddedAmount > 0) AddAmount(*reward);
  VeldenManager::state->onBelongings.Invoke();
}

// Riders and emblems always fit, however many the servers say were added.
bool GameMissionCommon::HaveAllFit(const MissionRewards& rewards) {
  using enum EnumItemType;
  return rewards.All([](auto& reward) {
    auto type = static_cast<EnumItemType>(reward->ItemType);
    return reward->AddedAmount >= reward->Amount || type == RIDER || type == EMBLEM || type == FAKE;
  });
}

}  // namespace velden
