#include "roster/accessories/materials.h"

#include "api/box/accessories.h"
#include "api/shared/item.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/enums/items.h"
#include "master/items/materials.h"
#include "roster/accessories/accessory_common.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/roster/owned.h"
#include "state/velden_manager.h"

namespace velden {

std::optional<AccessoryMaterial> AccessoryMaterials::ItemOf(EnumItemType type, const String& id) {
  std::optional<AccessoryMaterial> item;
  auto copy = [&](const auto& row) {
    if (!row) return;
    item = {.ItemType = type, .ItemId = id, .Amount = Holdings::GetItemAmount(type, id)};
    item->SalePrice = row->SalePrice;
    item->SortNumber = row->SortNumber;
    if constexpr (requires { row->Exp; }) item->Exp = row->Exp;
  };
  if (type == EnumItemType::ACCESSORY_LEVEL_UP_ITEM)
    copy(MasterItemAccessoryLevelUp::Instance().Find(id));
  else
    copy(MasterItemAccessoryPassiveChange::Instance().Find(id));
  return item;
}

std::vector<AccessoryMaterial> AccessoryMaterials::HeldItems(EnumItemType type) {
  std::vector<AccessoryMaterial> held;
  if (auto* amounts = VeldenManager::state->items->amountsByType.Find(type))
    for (auto& [id, amount] : *amounts)
      if (auto item = amount > 0 ? ItemOf(type, id) : std::nullopt) held.push_back(*item);
  std::ranges::stable_sort(held, {}, &AccessoryMaterial::SortNumber);
  return held;
}

std::int32_t AccessoryMaterials::ChosenCount() const {
  std::uint32_t pieces = 0;
  for (auto& item : items) pieces += item.ConsumeAmount;
  return accessories.Count() + static_cast<std::int32_t>(pieces);
}

std::int32_t AccessoryMaterials::Exp() const {
  std::uint32_t exp = 0;
  for (auto& accessory : accessories) {
    String table = AccessoryCommon::KindOf(*accessory)->MaterialExpTable;
    exp += MasterAccessoryMaterialExpTable::Instance().Get(table, accessory->Level)->Exp;
  }
  for (auto& item : items) exp += item.Exp * item.ConsumeAmount;
  return static_cast<std::int32_t>(exp);
}

std::uint32_t AccessoryMaterials::SalePrice() const {
  std::uint32_t price = 0;
  for (auto& accessory : accessories) price += AccessoryCommon::KindOf(*accessory)->SalePrice;
  for (auto& item : items) price += item.SalePrice * item.ConsumeAmount;
  return price;
}

bool AccessoryMaterials::HasEquipped() const {
  return accessories.Any([](auto& accessory) { return !accessory->EquippedPartyArray.IsNullOrEmpty(); });
}

bool AccessoryMaterials::AreHeld() const {
  auto isHeld = [](auto& item) { return Holdings::GetItemAmount(item.ItemType, item.ItemId) == item.Amount; };
  return accessories.All([](auto& accessory) { return Owned::Accessory(accessory->AccessoryId) != nullptr; }) &&
         std::ranges::all_of(items, isHeld);
}

bool AccessoryMaterials::HasRare() const {
  constexpr std::uint32_t AttentionRarity = 4;
  return accessories.Any(
      [](auto& accessory) { return AccessoryCommon::KindOf(*accessory)->Rarity >= AttentionRarity; });
}

List<Ref<CommonAllItem>> AccessoryMaterials::AsItems() const {
  auto sent = List<Ref<CommonAllItem>>::Empty();
  auto add = [&](EnumItemType type, const String& id, std::uint32_t amount) {
    sent.Add(New<CommonAllItem>(
        CommonAllItem{.ItemType = static_cast<std::uint32_t>(type), .ItemId = id, .Amount = amount}));
  };
  for (auto& accessory : accessories) add(EnumItemType::ACCESSORY, accessory->AccessoryId, 1);
  for (auto& item : items)
    if (item.ConsumeAmount > 0) add(item.ItemType, item.ItemId, item.ConsumeAmount);
  return sent;
}

std::int32_t AccessoryMaterials::RoomFor(const AccessoryMaterial& item, std::int32_t amountMax) const {
  return static_cast<std::int32_t>(std::min<std::int64_t>(item.Amount - item.ConsumeAmount, amountMax - ChosenCount()));
}

AccessoryLevelupStep::AccessoryLevelupStep(const CommonBoxAccessory& target) {
  auto step = MasterAccessoryExpTable::Instance().Get(AccessoryCommon::KindOf(target)->ExpTable, target.Level + 1);
  _neededExp = static_cast<std::int32_t>(step->MaxExp);
  _kurelPerPiece = step->Kurel;
}

// In single precision, as players know it: 53 of 100 is 52%.
std::int32_t AccessoryLevelupStep::SuccessPercent(const AccessoryMaterials& materials) const {
  std::int32_t exp = materials.Exp();
  if (exp >= _neededExp) return 100;
  float part = static_cast<float>(exp) / static_cast<float>(_neededExp);
  return static_cast<std::int32_t>(part * 100.f);
}

std::uint32_t AccessoryLevelupStep::KurelCost(const AccessoryMaterials& materials) const {
  return _kurelPerPiece * static_cast<std::uint32_t>(materials.ChosenCount());
}

std::vector<AccessoryMaterial> AccessoryLevelupStep::Propose(const std::vector<AccessoryMaterial>& items,
                                                             std::int32_t amountMax, std::uint32_t heldKurel) const {
  AccessoryMaterials proposed{.items = items};
  while (proposed.Exp() < _neededExp) {
    auto missing = static_cast<std::uint32_t>(_neededExp - proposed.Exp());
    auto helpsMore = [&](auto& item, auto& other) {  // if both are enough, the one that wastes less
      std::uint32_t exp = std::min(item.Exp, missing), otherExp = std::min(other.Exp, missing);
      return exp != otherExp ? exp > otherExp : item.Exp < other.Exp;
    };
    AccessoryMaterial* best = nullptr;
    for (auto& item : proposed.items)
      if (AddableAmount(proposed, item, amountMax) > 0 && (!best || helpsMore(item, *best))) best = &item;
    if (!best) break;
    ++best->ConsumeAmount;
  }
  if (proposed.Exp() >= _neededExp && KurelCost(proposed) <= heldKurel) return proposed.items;

  AccessoryMaterials one{.items = items};
  if (!items.empty() && AddableAmount(one, items[0], amountMax) > 0) one.items[0].ConsumeAmount = 1;
  return one.items;
}

std::int32_t AccessoryLevelupStep::AddableAmount(const AccessoryMaterials& materials, const AccessoryMaterial& item,
                                                 std::int32_t amountMax) const {
  auto exp = static_cast<std::int32_t>(item.Exp);
  std::int32_t needed = exp == 0 ? 0 : (exp + _neededExp - materials.Exp() - 1) / exp;
  return std::min(needed, materials.RoomFor(item, amountMax));
}

}  // namespace velden
