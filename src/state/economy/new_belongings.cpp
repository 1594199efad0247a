#include "state/economy/new_belongings.h"

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "master/enums/items.h"
#include "master/riders/riders.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

std::uint32_t GemsFor(const String& riderId) {
  return MasterRiderRarity::Instance().Get(MasterRider::Instance().Get(riderId)->MasterRiderRarityId)->RiderGemAmount;
}

}  // namespace

NewBelongings::NewBelongings()
    : _before(HeldAmounts()), _presentsBefore(VeldenManager::state->missions->newPresentCount) {}

void NewBelongings::NotePaid(EnumItemType type, const String& id, std::uint32_t amount) {
  std::uint32_t& held = _before[{type, id}];
  held -= std::min(held, amount);
}

NewBelongings::Amounts NewBelongings::HeldAmounts() {
  const VeldenState& state = *VeldenManager::state;
  Amounts now;
  for (auto& rider : state.roster->riderList) now[{EnumItemType::RIDER, rider->Rider}] = 1;
  for (auto& [type, amounts] : state.items->amountsByType)
    for (auto& [id, amount] : amounts)
      if (type != EnumItemType::ORB) now[{type, id}] = amount;
  now[{EnumItemType::ORB, ToText(EnumOrbType::FREE)}] = Holdings::FreeOrbs();  // of all platforms, under the ids that
  now[{EnumItemType::ORB, ToText(EnumOrbType::PAY)}] = Holdings::PaidOrbs();   // rewards have
  for (auto& kind : state.roster->eggList)
    for (auto& egg : kind->EggsArray) now[{EnumItemType::TAVRIN_EGG, egg->MasterTavrinId}] = egg->Amount;
  for (auto& accessory : state.roster->accessoryList) ++now[{EnumItemType::ACCESSORY, accessory->MasterAccessoryId}];
  for (auto& emblem : state.emblemList) now[{EnumItemType::EMBLEM, emblem->MasterEmblemId}] = 1;
  return now;
}

Rewards NewBelongings::SinceThen() const {
  Rewards rewards;
  for (auto& [item, amount] : HeldAmounts()) {
    auto before = _before.find(item);
    std::uint32_t had = before == _before.end() ? 0 : before->second;
    if (amount > had) rewards.Add(item.first, item.second, amount - had);
  }
  return rewards;
}

// A second emblem of a kind adds nothing. A rider whom the player already had becomes gems.
bool NewBelongings::HaveOverflowed(const Rewards& given) const {
  using enum EnumItemType;
  if (VeldenManager::state->missions->newPresentCount <= _presentsBefore) return false;
  Rewards due;
  for (auto& gift : given.Items()) {
    auto type = static_cast<EnumItemType>(gift->ItemType);
    if (type == RIDER && _before.contains({RIDER, gift->ItemId}))
      due.Add(RIDER_GEM, gift->ItemId, gift->Amount * GemsFor(gift->ItemId));
    else if (type != RIDER && type != EMBLEM && type != FAKE)
      due.Add(type, gift->ItemId, gift->Amount);
  }
  auto came = SinceThen().Items();
  return due.Items().Any([&](auto& gift) {
    return !came.Any([&](auto& item) {
      return item->ItemType == gift->ItemType && item->ItemId == gift->ItemId && item->Amount >= gift->Amount;
    });
  });
}

}  // namespace velden
