#include "state/holdings.h"

#include "api/quest/events.h"
#include "api/user/resource.h"
#include "engine/values/find_by_id.h"
#include "master/enums/items.h"
#include "master/missions/mission_kinds.h"
#include "master/system/constants.h"
#include "state/adjust_sdk_manager.h"
#include "state/economy/item_totals.h"
#include "state/economy/shop_item.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

static std::uint32_t RewardsWaitingIn(std::initializer_list<EnumGameMissionType> tabs) {
  auto& counts = VeldenManager::state->missions->summary->ReceivableCountsArray;
  if (counts.IsNull()) return 0;
  std::uint32_t sum = 0;
  for (EnumGameMissionType tab : tabs)
    for (auto& waiting : counts)
      if (waiting && static_cast<EnumGameMissionType>(waiting->GameMissionType) == tab) sum += waiting->Count;
  return sum;
}

std::uint32_t VeldenManager::WaitingMissionRewards() {
  using enum EnumGameMissionType;
  return RewardsWaitingIn({DAILY, WEEKLY, REGULAR, LIMITED});
}

std::uint32_t VeldenManager::WaitingTermMissionRewards() { return RewardsWaitingIn({EnumGameMissionType::LIMITED}); }

std::uint32_t Holdings::AllOrbs() { return HeldInTotal(EnumItemType::ORB); }
std::uint32_t Holdings::OrbsFor(const String& paymentId) {
  return paymentId == ShopPrice::AnyOrbsId ? AllOrbs() : PaidOrbs();
}

static std::uint32_t OrbsOf(EnumOrbType kind) {
  auto amountFrom = [&](EnumOsType system) {
    return Holdings::GetItemAmount(EnumItemType::ORB, Format("{0}--{1}", system, kind));
  };
  return amountFrom(EnumOsType::ANDROID) + amountFrom(EnumOsType::IOS);
}

String Holdings::KurelId() { return ConstantTextOf(EnumDefine::ITEM_KUREL_ID); }
std::uint32_t Holdings::Kurel() { return GetItemAmount(EnumItemType::CURRENCY, KurelId()); }

std::uint32_t Holdings::FreeOrbs() { return OrbsOf(EnumOrbType::FREE); }
std::uint32_t Holdings::PaidOrbs() { return OrbsOf(EnumOrbType::PAY); }

bool Holdings::WriteOrbsAfter(String& freeText, String& paidText, std::int64_t spent) {
  std::int64_t free = FreeOrbs(), paid = PaidOrbs();
  std::int64_t fromFree = std::min<std::int64_t>(free, spent), fromPaid = std::min(paid, spent - fromFree);
  freeText = Format("{0}→{1}", free, free - fromFree);
  paidText = Format("{0}→{1}", paid, paid - fromPaid);
  return fromFree + fromPaid == spent;
}

void Holdings::ReportSpentOrbs(std::uint32_t freeBefore, std::uint32_t paidBefore) {
  std::uint32_t free = FreeOrbs(), paid = PaidOrbs();
  if (free < freeBefore) Log::Debug(Format("無償オーブを{0}個消費した", freeBefore - free));
  if (paid >= paidBefore) return;
  std::uint32_t spent = paidBefore - paid;
  Log::Debug(Format("有償オーブを{0}個消費した", spent));
  AdjustSDKManager::Instance()->ReportPaidOrbs(spent);
}

std::uint32_t Holdings::GetItemAmount(EnumItemType itemType, const String& itemId) {
  auto* items = VeldenManager::state->items->amountsByType.Find(itemType);
  const std::uint32_t* amount = items ? items->Find(itemId) : nullptr;
  return amount ? *amount : 0;
}

std::uint32_t Holdings::GetEventPointTotalAmount(const String& itemId) {
  auto total =
      FindById(VeldenManager::state->items->eventPointTotalList, &CommonEventPointTotal::MasterEventPointId, itemId);
  return total ? total->TotalAmount : 0;
}

}  // namespace velden
