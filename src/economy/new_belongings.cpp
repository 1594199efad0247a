#include "economy/new_belongings.h"

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "state/items_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

NewBelongings::Amounts NewBelongings::Now() {
  const VeldenState& state = *VeldenManager::state;
  Amounts now;
  for (auto& rider : state.roster->riderList) now[{EnumItemType::RIDER, rider->Rider}] = 1;
  for (auto& [type, amounts] : state.items->itemDict)
    for (auto& [id, amount] : amounts) now[{type, id}] = amount;
  for (auto& kind : state.roster->eggList)
    for (auto& egg : kind->EggsArray) now[{EnumItemType::TAVRIN_EGG, egg->MasterTavrinId}] = egg->Amount;
  for (auto& accessory : state.roster->accessoryList) ++now[{EnumItemType::ACCESSORY, accessory->MasterAccessoryId}];
  for (auto& emblem : state.EmblemList) now[{EnumItemType::EMBLEM, emblem->MasterEmblemId}] = 1;
  return now;
}

Rewards NewBelongings::SinceThen() const {
  Rewards rewards;
  for (auto& [item, amount] : Now()) {
    auto before = _before.find(item);
    std::uint32_t had = before == _before.end() ? 0 : before->second;
    if (amount > had) rewards.Add(item.first, item.second, amount - had);
  }
  return rewards;
}

}  // namespace velden
