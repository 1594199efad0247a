#include "roster/accessories/accessory_common.h"

#include "api/box/accessories.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/enums/items.h"
#include "master/highest.h"
#include "master/items/materials.h"
#include "master/system/constants.h"
#include "state/economy/shop_item.h"
#include "state/holdings.h"
#include "state/roster/accessory_data.h"
#include "state/roster/owned.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

bool AccessoryCommon::IsUniqueId(const String& accessoryId) {
  String header = ConstantTextOf(EnumDefine::ACCESSORY_UNIQUE_ID_HEADER);
  return !header.IsNullOrEmpty() && !accessoryId.IsNull() && accessoryId.StartsWith(header.view());
}

String AccessoryCommon::KindIdOf(const String& accessoryId) {
  if (!IsUniqueId(accessoryId)) return accessoryId;
  auto accessory = Owned::Accessory(accessoryId);
  return accessory ? accessory->MasterAccessoryId : "";
}

std::uint32_t AccessoryCommon::GetAccessoryLevelMax(const Ref<CommonBoxAccessory>& accessoryInfo) {
  auto kind = KindOf(*accessoryInfo);
  if (!kind) return 0;
  return HighestOf<MasterAccessoryParameterTable>(kind->ParameterTable, &MasterAccessoryParameterTableRecord::Lv);
}

Ref<MasterAccessoryRecord> AccessoryCommon::KindOf(const CommonBoxAccessory& accessory) {
  return MasterAccessory::Instance().Find(accessory.MasterAccessoryId);
}

CommonAllParameter AccessoryCommon::StatsOf(const CommonBoxAccessory& accessory, std::uint32_t level) {
  auto kind = KindOf(accessory);
  auto row = kind ? MasterAccessoryParameterTable::Instance().Get(kind->ParameterTable, level) : nullptr;
  if (!row) return {};
  return {row->Vitality, row->Attack, row->Defense, row->Intelligence, row->Speed};
}

std::int32_t AccessoryCommon::GetAccessoryAmount() { return VeldenManager::state->roster->accessoryList.Count(); }

std::int32_t AccessoryCommon::GetAccessoryPouchCapacity() { return PouchCapacityWithout({}); }

std::int32_t AccessoryCommon::PouchCapacityWithout(const ShopContent& purchaseItem) {
  constexpr EnumItemType Expansion = EnumItemType::ACCESSORY_POUCH_EXPANSION;
  const std::uint64_t capacityMax = static_cast<std::uint32_t>(GetAccessoryPouchMaxCapacity());
  std::uint64_t capacity = ConstantOf(EnumDefine::ACCESSORY_AMOUNT_MAX);
  for (auto& item : MasterItemAccessoryPouchExpansion::Instance().Records()) {
    if (!IsId(item.Id)) continue;
    std::uint32_t held = Holdings::GetItemAmount(Expansion, item.Id);
    if (purchaseItem.ItemType == Expansion && purchaseItem.ItemId == item.Id)
      held -= std::min(held, purchaseItem.Amount);
    capacity = std::min(capacity + std::uint64_t{held} * item.ExpandAmount, capacityMax);
  }
  return static_cast<std::int32_t>(capacity);
}

std::int32_t AccessoryCommon::GetAccessoryPouchMaxCapacity() {
  return static_cast<std::int32_t>(ConstantOf(EnumDefine::ACCESSORY_AMOUNT_MAX) +
                                   ConstantOf(EnumDefine::ACCESSORY_AMOUNT_MAX_EXPANSION));
}

List<Ref<ListedAccessory>> AccessoryCommon::ListAccessories() {
  auto all = List<Ref<ListedAccessory>>::Empty();
  for (auto& accessory : VeldenManager::state->roster->accessoryList) all.Add(New<ListedAccessory>(accessory));
  auto strongestFirst = all.ToArray();
  strongestFirst.Sort([](auto& a, auto& b) { return a->accessoryInfo->CombatPower > b->accessoryInfo->CombatPower; });
  std::int64_t counting = ConstantOf(EnumDefine::ACCESSORY_COMBAT_POWER_INCLUDING);
  for (int i = 0; i < strongestFirst.Count() && i < counting; ++i) strongestFirst[i]->countsForTotalPower = true;
  return all;
}

}  // namespace velden
