// Accessories: equipping, protecting, raising, changing their skills and selling.
#include "master/accessories/accessories.h"

#include "api/box/accessory_calls.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "roster/accessories/accessory_common.h"
#include "roster/accessories/auto_set.h"
#include "roster/accessories/materials.h"
#include "roster/accessories/skill_ranks.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "state/roster/owned.h"

namespace velden::sandbox {
namespace {

Accessory& AccessoryOf(const Player& player, const String& id) {
  auto accessory = FindById(player.accessories, &Accessory::id, id);
  Require(static_cast<bool>(accessory), "その装飾品は持っていません。");
  return *accessory;
}

void TakeAccessoryOff(const Party& party, const String& id) {
  for (auto& tag : party.tags) tag->accessories.RemoveAll([&](auto& slot) { return slot->AccessoryId == id; });
}

// Takes them from the player, and off the tags that wear them.
AccessoryMaterials TakeAccessoryMaterials(Player& player, const Array<Ref<CommonAllItem>>& sent, std::uint32_t most) {
  using enum EnumItemType;
  AccessoryMaterials materials;
  for (const Item& item : ItemsOf(sent)) {
    if (item.type == ACCESSORY) {
      Require(!AccessoryOf(player, item.id).isProtected, "保護中の装飾品が含まれています。");
      materials.accessories.Add(Owned::Accessory(item.id));
      for (auto& party : player.parties) TakeAccessoryOff(*party, item.id);
      player.accessories.Remove(FindById(player.accessories, &Accessory::id, item.id));
      continue;
    }
    Require(item.type == ACCESSORY_LEVEL_UP_ITEM || item.type == ACCESSORY_PASSIVE_CHANGE,
            "そのアイテムは選べません。");
    auto material = AccessoryMaterials::ItemOf(item.type, item.id);
    Require(material.has_value(), "そのアイテムは選べません。");
    player.Take({item});
    material->ConsumeAmount = item.amount;
    materials.items.push_back(*material);
  }
  Require(materials.ChosenCount() > 0 && Number(materials.ChosenCount()) <= most, "選んだ数が正しくありません。");
  return materials;
}

}  // namespace

// An accessory leaves its old slot in this party. A slot that isn't released yet may hold one, but it has no effect.
VELDEN_RULE(BoxAccessorySet) {
  Party& party = PartyOf(player, in.PartyType, in.PartySetNo);
  Tag& tag = TagOf(party, in.TagOrder);
  for (auto& change : in.SlotsArray) {
    Require(change->SlotNo >= 1 && change->SlotNo <= ConstantOf(EnumDefine::ACCESSORY_SLOT_MAX),
            "その枠はありません。");
    tag.accessories.RemoveAll([&](auto& slot) { return slot->SlotNo == change->SlotNo; });
    if (!IsId(change->AccessoryId)) continue;
    std::uint32_t category =
        MasterAccessory::Instance().Get(AccessoryOf(player, change->AccessoryId).masterId)->Category;
    EnumAccessoryCategory accepted = AccessorySlots::CategoryOf(change->SlotNo);
    Require(accepted == EnumAccessoryCategory::NONE || Number(accepted) == category, "その枠には装備できません。");
    TakeAccessoryOff(party, change->AccessoryId);
    Append(tag.accessories, *change);
  }
}

VELDEN_RULE(BoxAccessoryProtect) { AccessoryOf(player, in.AccessoryId).isProtected = true; }
VELDEN_RULE(BoxAccessoryUnprotect) { AccessoryOf(player, in.AccessoryId).isProtected = false; }

// A level-up may fail, but materials and Kurel are spent anyway.
VELDEN_RULE(BoxAccessoryLevelup) {
  constexpr std::uint32_t ByAccessories = 2;
  bool isByAccessories = in.MaterialKind == ByAccessories;
  EnumItemType type = isByAccessories ? EnumItemType::ACCESSORY : EnumItemType::ACCESSORY_LEVEL_UP_ITEM;
  Require(in.MaterialsArray.All([&](auto& item) { return item->ItemType == Number(type); }), "その素材は使えません。");
  std::uint32_t before = TotalCombatPower(player);
  AccessoryMaterials materials =
      TakeAccessoryMaterials(player, in.MaterialsArray,
                             ConstantOf(isByAccessories ? EnumDefine::ACCESSORY_LEVEL_UP_MATERIAL_MAX
                                                        : EnumDefine::ACCESSORY_LEVEL_UP_ITEM_MATERIAL_MAX));

  Accessory& target = AccessoryOf(player, in.AccessoryId);
  auto view = Owned::Accessory(target.id);
  Require(target.level < AccessoryCommon::GetAccessoryLevelMax(view), "これ以上は強化できません。");
  AccessoryLevelupStep step(*view);
  player.Take({Kurel(step.KurelCost(materials))});
  out.IsSuccess = player.Draw(100) < Number(step.SuccessPercent(materials));
  if (out.IsSuccess) ++target.level;
  out.AfterLevel = target.level;
  FillCombatPower(player, before, out);
}

// One draw for each item, until a skill comes that the player accepts.
VELDEN_RULE(BoxAccessorySkillBulk) {
  Accessory& target = AccessoryOf(player, in.AccessoryId);
  auto view = Owned::Accessory(target.id);
  Item batch = ItemOf(*in.MaterialInfo), held = ItemOf(*AccessorySkillRanks::SkillItemOf(*view));
  Require(AccessorySkillRanks::TableOf(*view).Count() && in.AcceptedSkillIdsArray.Count(),
          "変化できる特性がありません。");
  Require(batch.type == held.type && batch.id == held.id, "その変異薬は使えません。");
  Require(batch.amount >= 1 && batch.amount <= std::min(held.amount, AccessorySkillRanks::MaxItemsInBatch),
          "選んだ数が正しくありません。");

  std::uint32_t used = 0;
  for (bool isAccepted = false; !isAccepted && used < batch.amount; ++used) {
    String drawn = DrawAccessorySkill(player, target.masterId);
    isAccepted = in.AcceptedSkillIdsArray.Contains(drawn);
    if (isAccepted) target.passiveSkill = drawn;
  }
  player.Take({{batch.type, batch.id, used}});
  NoteDeed(player, Deed::ACCESSORY_SKILL_CHANGE_COUNT, used);
  *out.Accessory = AccessoryView(player, target);
  out.Remaining = static_cast<std::int32_t>(batch.amount - used);
}

VELDEN_RULE(BoxAccessorySell) {
  player.Give({Kurel(
      TakeAccessoryMaterials(player, in.SellListArray, ConstantOf(EnumDefine::ACCESSORY_SELL_MAX)).SalePrice())});
}

}  // namespace velden::sandbox
