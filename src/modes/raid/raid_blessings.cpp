#include "modes/raid/raid_blessings.h"

#include "api/shared/item.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/towers.h"
#include "state/belongings.h"
#include "state/modes/tower_common.h"
#include "state/roster/table_lookups.h"

namespace velden {

void RaidBlessings::Load() {
  _towerId = TowerCommon::TowerNodeId();
  auto tower = RowOf<MasterTower>(_towerId);
  auto set = RowsOrNone<MasterTowerBlessSet>(tower ? tower->TowerBlessSet : "");
  if (!set.Count()) return;
  _itemId = set[0]->ItemId;
  auto item = RowOf<MasterItemTowerBless>(_itemId);
  _value = item ? item->Value : 0;
  Count();

  LocalTowerBlessDataManager file;
  if (auto kept = file.IsExistLoadlData(file.CreateElementData(_towerId, _itemId, 0, 0)))
    _chosen = std::min(_held, _isSolo ? kept->UseAmountForSolo : kept->UseAmountForRaid);
}

void RaidBlessings::Count() { _held = Stock::GetItemAmount(EnumItemType::TOWER_BLESS, _itemId); }

void RaidBlessings::Save() const { Write(_chosen); }
void RaidBlessings::Forget() const { Write(0); }

// Against a floor's boss, who holds none keeps the wish of better days.
void RaidBlessings::Write(std::uint32_t chosen) const {
  if (_isSolo && !_held) return;
  LocalTowerBlessDataManager file;
  auto entry = file.CreateElementData(_towerId, _itemId, 0, 0);
  if (auto kept = file.IsExistLoadlData(entry)) *entry = *kept;
  (_isSolo ? entry->UseAmountForSolo : entry->UseAmountForRaid) = chosen;
  if (!file.AddData(entry)) file.SetAmountData(entry);
}

void RaidBlessings::SetLimit(std::uint32_t limit) {
  _limit = limit;
  Choose(_chosen);
}

void RaidBlessings::Choose(std::uint32_t amount) { _chosen = std::min(amount, Most()); }

CommonAllItem RaidBlessings::Held() const {
  return {static_cast<std::uint32_t>(EnumItemType::TOWER_BLESS), _itemId, _held};
}

Array<Ref<CommonAllItem>> RaidBlessings::ForBattle() const {
  if (!_chosen) return Array<Ref<CommonAllItem>>::OfLength(0);
  auto spent = New<CommonAllItem>(Held());
  spent->Amount = _chosen;
  return {spent};
}

}  // namespace velden
