#include "roster/accessories/auto_set.h"

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "api/shared/stats.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "roster/accessories/accessory_common.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

struct RankedAccessory {
  explicit RankedAccessory(const Ref<CommonBoxAccessory>& accessory)
      : id(accessory->AccessoryId), total(AccessoryAutoSet::TotalStats(accessory)) {
    if (auto kind = AccessoryCommon::KindOf(*accessory)) category = static_cast<EnumAccessoryCategory>(kind->Category);
  }
  bool operator<(const RankedAccessory& other) const {
    return total != other.total ? total > other.total : id.view() < other.id.view();
  }

  String id;
  std::uint32_t total;
  EnumAccessoryCategory category{};
};

// The accessories that are still to be assigned, strongest first. Once none is left, the remaining slots stay as they
// are.
class AutoSetPool {
 public:
  using Changes = AccessoryAutoSet::Changes;

  explicit AutoSetPool(auto isCandidate) {
    for (auto& accessory : VeldenManager::state->roster->accessoryList)
      if (isCandidate(*accessory)) _remaining.emplace_back(accessory);
    std::sort(_remaining.begin(), _remaining.end());
  }

  void FillCategorySlots(const Ref<CommonPartyTag>& tag, const Changes& changes) {
    for (auto& slot : tag->AccessoryArray) {
      if (_remaining.empty()) return;
      EnumAccessoryCategory category = AccessorySlots::CategoryOf(slot->SlotNo);
      if (category == EnumAccessoryCategory::NONE) continue;
      FillSlot(AccessorySlots::IsLocked(tag, slot->SlotNo) ? _remaining.end() : BestOf(category), *slot, changes);
    }
  }

  void FillFreeSlots(const Ref<CommonPartyTag>& tag, const Changes& changes) {
    int turn = 0;
    for (auto& slot : tag->AccessoryArray) {
      if (_remaining.empty()) return;
      if (AccessorySlots::CategoryOf(slot->SlotNo) != EnumAccessoryCategory::NONE) continue;
      FillSlot(AccessorySlots::IsLocked(tag, slot->SlotNo) ? _remaining.end() : BestInTurn(turn++), *slot, changes);
    }
  }

 private:
  using Choice = std::vector<RankedAccessory>::iterator;

  Choice BestOf(EnumAccessoryCategory category) {
    return std::ranges::find(_remaining, category, &RankedAccessory::category);
  }

  // Among the strongest, the categories take turns.
  Choice BestInTurn(int turn) {
    using enum EnumAccessoryCategory;
    constexpr EnumAccessoryCategory Rotation[] = {ATTACK, DEFENCE, SMART, SPEED};
    for (std::size_t i = 0; i < std::size(Rotation); ++i) {
      Choice best = BestOf(Rotation[(turn + i) % std::size(Rotation)]);
      if (best != _remaining.end() && best->total == _remaining.front().total) return best;
    }
    return _remaining.end();
  }

  void FillSlot(Choice chosen, const CommonBoxAccessorySlot& slot, const Changes& changes) {
    if (chosen == _remaining.end()) {
      if (IsId(slot.AccessoryId)) changes.Add(New<CommonBoxAccessorySlot>(NoId, slot.SlotNo));
      return;
    }
    if (chosen->id != slot.AccessoryId) changes.Add(New<CommonBoxAccessorySlot>(chosen->id, slot.SlotNo));
    _remaining.erase(chosen);
  }

  std::vector<RankedAccessory> _remaining;
};

bool IsFreeForTag(const CommonBoxAccessory& accessory, const CommonPartyInfo& party, std::uint32_t tagOrder) {
  std::uint32_t wearer = AccessorySlots::WearerOf(accessory, party);
  return wearer == 0 || wearer == tagOrder;
}

}  // namespace

EnumAccessoryCategory AccessorySlots::CategoryOf(std::uint32_t slotNo) {
  auto slot = MasterAccessorySlotFrame::Instance().Get(slotNo);
  auto frame = slot ? MasterAccessoryFrame::Instance().Get(slot->Frame) : nullptr;
  return frame ? static_cast<EnumAccessoryCategory>(frame->Category) : EnumAccessoryCategory::NONE;
}

bool AccessorySlots::IsLocked(const Ref<CommonPartyTag>& tag, std::uint32_t slotNo) {
  return UnitStats::IsWholeTag(tag) && !UnitStats::IsAccessorySlotReleased(slotNo, tag->Rider->Level);
}

std::uint32_t AccessorySlots::WearerOf(const CommonBoxAccessory& accessory, const CommonPartyInfo& party) {
  if (accessory.EquippedPartyArray.IsNull()) return 0;
  auto* place = accessory.EquippedPartyArray.Find(
      [&](auto& place) { return place->Type == party.Type && place->SetNo == party.SetNo; });
  return place ? (*place)->Order : 0;
}

auto AccessoryAutoSet::ChangesOfTag(const CommonPartyInfo& party, std::uint32_t tagOrder) -> Changes {
  AutoSetPool pool([&](auto& accessory) { return IsFreeForTag(accessory, party, tagOrder); });
  auto& tag = party.TagListArray[std::int64_t{tagOrder} - 1];
  auto changes = Changes::Empty();
  pool.FillCategorySlots(tag, changes);
  pool.FillFreeSlots(tag, changes);
  return changes;
}

auto AccessoryAutoSet::ChangesOfParty(const CommonPartyInfo& party) -> List<Changes> {
  AutoSetPool pool([](auto&) { return true; });
  auto changes = List<Changes>::Empty();
  for (int i = 0; i < party.TagListArray.Count(); ++i) {
    changes.Add(Changes::Empty());
    pool.FillCategorySlots(party.TagListArray[i], changes[i]);
  }
  for (int i = 0; i < party.TagListArray.Count(); ++i) pool.FillFreeSlots(party.TagListArray[i], changes[i]);
  return changes;
}

bool AccessoryAutoSet::HasCandidate(const CommonPartyInfo& party, std::uint32_t tagOrder) {
  return VeldenManager::state->roster->accessoryList.Any(
      [&](auto& accessory) { return IsFreeForTag(*accessory, party, tagOrder); });
}

std::uint32_t AccessoryAutoSet::TotalStats(const Ref<CommonBoxAccessory>& accessoryInfo) {
  CommonAllParameter stats = AccessoryCommon::StatsOf(*accessoryInfo, accessoryInfo->Level);
  return stats.Vitality + stats.Attack + stats.Defense + stats.Intelligence + stats.Speed;
}

bool AccessoryAutoSet::GoesFirst(const Ref<CommonBoxAccessory>& a, const Ref<CommonBoxAccessory>& b) {
  return RankedAccessory(a) < RankedAccessory(b);
}

}  // namespace velden
