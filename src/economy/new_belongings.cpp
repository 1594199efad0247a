#include "economy/new_belongings.h"

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "master/enums/items.h"
#include "state/belongings.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

NewBelongings::NewBelongings() : _before(Now()), _presentsBefore(VeldenManager::state->missions->NewPresentNum) {}

NewBelongings::Amounts NewBelongings::Now() {
  const VeldenState& state = *VeldenManager::state;
  Amounts now;
  for (auto& rider : state.roster->riderList) now[{EnumItemType::RIDER, rider->Rider}] = 1;
  for (auto& [type, amounts] : state.items->itemDict)
    for (auto& [id, amount] : amounts)
      if (type != EnumItemType::ORB) now[{type, id}] = amount;
  for (bool isFree : {true, false})  // of all platforms, under the ids that rewards have
    now[{EnumItemType::ORB, ToText(isFree ? EnumOrbType::FREE : EnumOrbType::PAY)}] = Stock::GetOrbNum(isFree);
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

// A rider that is owned becomes gems, and an emblem that is stays one: both always fit.
bool NewBelongings::LackSomeOf(const Rewards& given) const {
  using enum EnumItemType;
  if (VeldenManager::state->missions->NewPresentNum <= _presentsBefore) return false;
  auto came = SinceThen().Items();
  return given.Items().Any([&](auto& gift) {
    auto type = static_cast<EnumItemType>(gift->ItemType);
    return type != RIDER && type != EMBLEM && type != FAKE && !came.Any([&](auto& item) {
      return item->ItemType == gift->ItemType && item->ItemId == gift->ItemId && item->Amount >= gift->Amount;
    });
  });
}

}  // namespace velden
