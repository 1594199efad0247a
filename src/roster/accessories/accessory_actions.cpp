#include "roster/accessories/accessory_actions.h"

#include "api/box/accessories.h"
#include "api/box/accessory_calls.h"
#include "api/party/party.h"
#include "api/shared/item.h"
#include "api/user/item_store.h"
#include "basics/id.h"
#include "frame/screens/send_change.h"
#include "master/enums/items.h"
#include "roster/accessories/skill_ranks.h"
#include "state/economy/holding_limits.h"
#include "state/holdings.h"
#include "state/roster/owned.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

Refresh RefreshOfAccessories(InputUserResource resources) {
  resources.BoxItem = resources.GameMissionInfo = resources.NewPresent = resources.BoxEmblem = true;
  return Refresh().Resources(resources);
}

Refresh RefreshAfterLosing(const AccessoryMaterials& materials) {
  Refresh refresh = RefreshOfAccessories({.Header = true});
  return materials.HasEquipped() ? refresh.Parties(EnumPartyType::QUEST) : refresh;
}

// Also covers the tower's party, which the refresh leaves out.
void NoteTakenOff(const String& accessoryId) {
  for (EnumPartyType type : {EnumPartyType::QUEST, EnumPartyType::TOWER})
    for (auto& party : VeldenManager::GetPartyList(type))
      for (auto& tag : party->TagListArray) {
        if (tag->AccessoryArray.IsNull()) continue;
        for (auto& slot : tag->AccessoryArray)
          if (slot->AccessoryId == accessoryId) slot->AccessoryId = NoId;
      }
}

void NoteLost(const AccessoryMaterials& materials, std::int64_t kurelChange) {
  for (auto& accessory : materials.accessories) {
    NoteTakenOff(accessory->AccessoryId);
    VeldenManager::state->roster->accessoryList.Remove(Owned::Accessory(accessory->AccessoryId));
  }
  for (auto& item : materials.items) NoteItemChange(item.ItemType, item.ItemId, -std::int64_t{item.ConsumeAmount});
  String kurel = Holdings::KurelId();
  NoteItemChange(EnumItemType::CURRENCY, kurel, kurelChange, HoldingLimit(EnumItemType::CURRENCY, kurel));
}

// `order` is 0 if no tag of this party wears it.
void NoteWearer(const String& accessoryId, const CommonPartyInfo& party, std::uint32_t order) {
  auto accessory = Owned::Accessory(accessoryId);
  if (!accessory) return;
  auto places = List<Ref<CommonPartyEquippedPartyAccessory>>::Empty();
  if (!accessory->EquippedPartyArray.IsNull()) places.AddRange(accessory->EquippedPartyArray);
  places.RemoveAll([&](auto& place) { return place->Type == party.Type && place->SetNo == party.SetNo; });
  if (order != 0) places.Add(New<CommonPartyEquippedPartyAccessory>(party.SetNo, party.Type, order));
  accessory->EquippedPartyArray = places.ToArray();
}

void NoteEquipped(const CommonPartyInfo& party, std::uint32_t tagOrder, const CommonBoxAccessorySlot& change) {
  for (auto& tag : party.TagListArray)
    for (auto& slot : tag->AccessoryArray) {
      if (tag->Order == tagOrder && slot->SlotNo == change.SlotNo)
        NoteWearer(std::exchange(slot->AccessoryId, change.AccessoryId), party, 0);
      else if (slot->AccessoryId == change.AccessoryId)
        slot->AccessoryId = NoId;
    }
  NoteWearer(change.AccessoryId, party, tagOrder);
}

bool Holds(const CommonPartyTag& tag, const List<Ref<CommonBoxAccessorySlot>>& changes) {
  return changes.All([&](auto& change) {
    return tag.AccessoryArray.Any(
        [&](auto& slot) { return slot->SlotNo == change->SlotNo && slot->AccessoryId == change->AccessoryId; });
  });
}

}  // namespace

TaskOf<bool> AccessoryActions::Equip(TagPlace place, List<Ref<CommonBoxAccessorySlot>> changes,
                                     EquipAction equipAction) {
  if (changes.Count() == 0) co_return true;
  auto call = AccessoryRequest::Equip(changes, place.partyType, place.setNo, place.order, equipAction)
                  .OnAnswer([place, changes](const auto&) {
                    for (auto& change : changes) NoteEquipped(*place.Party(), place.order, *change);
                  });
  bool isAnswered = co_await SendChange(call, RefreshOfAccessories({}).Parties(place.partyType));
  co_return isAnswered || Holds(*place.Tag(), changes);  // perhaps only the answer was lost
}

TaskOf<RunOutcome> AccessoryActions::SetProtected(String accessoryId, bool isProtected, AccessoryMenu menuType) {
  return SendChange({AccessoryRequest::SetProtected(accessoryId, isProtected, static_cast<std::uint32_t>(menuType))},
                    RefreshOfAccessories({.Header = true}));
}

TaskOf<CallOutcome<OutputBoxAccessoryLevelup>> AccessoryActions::LevelUp(Ref<CommonBoxAccessory> target,
                                                                         AccessoryMaterials materials) {
  constexpr std::uint32_t ByItems = 1, ByAccessories = 2;
  String id = target->AccessoryId;
  std::int64_t cost = AccessoryLevelupStep(*target).KurelCost(materials);
  auto call =
      AccessoryRequest::LevelUp(materials.accessories.Count() > 0 ? ByAccessories : ByItems, id, materials.AsItems())
          .OnAnswer([id, materials, cost](const auto& answer) {
            NoteLost(materials, -cost);
            if (auto accessory = Owned::Accessory(id); accessory && answer.IsSuccess)
              accessory->Level = answer.AfterLevel;
          });
  return SendChange(call, RefreshAfterLosing(materials));
}

TaskOf<CallOutcome<OutputBoxAccessorySkillBulk>> AccessoryActions::ChangeSkill(Ref<CommonBoxAccessory> target,
                                                                               std::uint32_t itemCount) {
  auto item = AccessorySkillRanks::SkillItemOf(*target);
  item->Amount = itemCount;
  auto call = AccessoryRequest::ChangeSkill(target->AccessoryId, AccessorySkillRanks::CandidatesOf(*target), item)
                  .OnAnswer([item](const auto& answer) {
                    NoteItemChange(EnumItemType::ACCESSORY_PASSIVE_CHANGE, item->ItemId,
                                   answer.Remaining - std::int64_t{item->Amount});
                    if (auto accessory = Owned::Accessory(answer.Accessory->AccessoryId))
                      *accessory = *answer.Accessory;
                  });
  return SendChange(call, RefreshOfAccessories({.Header = true, .BoxCityBless = true}));
}

TaskOf<RunOutcome> AccessoryActions::Sell(AccessoryMaterials materials) {
  auto call = AccessoryRequest::Sell(materials.AsItems()).OnAnswer([materials](const auto&) {
    NoteLost(materials, materials.SalePrice());
  });
  co_return co_await SendChange(call, RefreshAfterLosing(materials));
}

}  // namespace velden
