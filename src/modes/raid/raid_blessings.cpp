#include "modes/raid/raid_blessings.h"

#include "api/shared/item.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/towers.h"
#include "state/holdings.h"
#include "state/modes/tower_common.h"

namespace velden {
namespace {

std::uint32_t HeldOf(const String& itemId) { return Holdings::GetItemAmount(EnumItemType::TOWER_BLESS, itemId); }

CommonAllItem Blessing(const String& itemId, std::uint32_t amount) {
  return {static_cast<std::uint32_t>(EnumItemType::TOWER_BLESS), itemId, amount};
}

}  // namespace

void RaidBlessings::Load() {
  _towerId = TowerCommon::CurrentTowerId();
  auto tower = RowOf<MasterTower>(_towerId);
  auto set = RowsOrNone<MasterTowerBlessSet>(tower ? tower->TowerBlessSet : "");
  if (!set.Count()) return;
  auto last = set.Find([this](auto& kind) { return StoredAmount(kind->ItemId) && HeldOf(kind->ItemId); });
  _itemId = (last ? *last : set[0])->ItemId;
  _item = RowOf<MasterItemTowerBless>(_itemId);
  Recount();
  _chosen = std::min(_held, StoredAmount(_itemId));
}

void RaidBlessings::Recount() { _held = HeldOf(_itemId); }

// For floor bosses, the device remembers the last amount even after the player has run out.
void RaidBlessings::Save() const {
  if (!_isSolo || _held) StoreAmount(_chosen);
}

auto RaidBlessings::StoredEntry(const String& itemId) const -> BlessingChoicesFile::Entry {
  BlessingChoicesFile file;
  return file.FindStored(file.MakeEntry(_towerId, itemId, 0, 0));
}

std::uint32_t RaidBlessings::StoredAmount(const String& itemId) const {
  auto stored = StoredEntry(itemId);
  return !stored ? 0 : _isSolo ? stored->UseAmountForSolo : stored->UseAmountForRaid;
}

void RaidBlessings::StoreAmount(std::uint32_t chosen) const {
  BlessingChoicesFile file;
  auto entry = file.MakeEntry(_towerId, _itemId, 0, 0);
  if (auto stored = file.FindStored(entry)) *entry = *stored;
  (_isSolo ? entry->UseAmountForSolo : entry->UseAmountForRaid) = chosen;
  if (!file.AddEntry(entry)) file.SetAmounts(entry);
}

List<CommonAllItem> RaidBlessings::HeldKinds() {
  auto held = List<CommonAllItem>::Empty();
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  for (auto& kind : RowsOrNone<MasterTowerBlessSet>(tower ? tower->TowerBlessSet : ""))
    if (std::uint32_t amount = HeldOf(kind->ItemId)) held.Add(Blessing(kind->ItemId, amount));
  return held;
}

void RaidBlessings::ChooseKind(const String& itemId) {
  StoreAmount(0);
  _itemId = itemId;
  _item = RowOf<MasterItemTowerBless>(_itemId);
  Recount();
  Choose(std::max(_chosen, 1u));
}

void RaidBlessings::SetLimit(std::uint32_t limit) {
  _limit = limit;
  Choose(_chosen);
}

void RaidBlessings::Choose(std::uint32_t amount) { _chosen = std::min(amount, MostChoosable()); }

// A second blessing for the memory stone would do nothing.
std::uint32_t RaidBlessings::MostChoosable() const {
  bool isOneEnough = _item && _item->Effect == static_cast<std::uint32_t>(EnumTowerBlessEffect::MEMORY_STONE);
  return std::min({_held, _limit, isOneEnough ? 1 : UINT32_MAX});
}

bool RaidBlessings::StrengthensEveryAttack() const {
  return _item && _item->Effect == static_cast<std::uint32_t>(EnumTowerBlessEffect::ATTACK_DAMAGE);
}
std::uint32_t RaidBlessings::DamagePercent() const {
  return StrengthensEveryAttack() ? _chosen * (_item->Value / 100) : 0;
}
String RaidBlessings::EffectText() const { return _item ? "1個につき" + _item->EffectDescription : ""; }

CommonAllItem RaidBlessings::HeldItem() const { return Blessing(_itemId, _held); }

Array<Ref<CommonAllItem>> RaidBlessings::ChosenItems() const {
  if (!_chosen) return Array<Ref<CommonAllItem>>::OfLength(0);
  return {New<CommonAllItem>(Blessing(_itemId, _chosen))};
}

}  // namespace velden
