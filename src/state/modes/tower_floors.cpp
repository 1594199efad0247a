// What the tables say of a tower's floors, their rewards and their dragons.
#include "state/modes/tower_floors.h"

#include "api/shared/item.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "basics/id.h"
#include "master/battle/blocks.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "master/raid/guardian_dragons.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "state/holdings.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

// The rows of `T` that a column of the tower names.
template <class T>
List<Ref<typename T::Record>> RowsOfTower(const String& towerId, String MasterTowerRecord::* column) {
  auto tower = RowOf<MasterTower>(towerId);
  return RowsOrNone<T>(tower ? (*tower).*column : "");
}

auto FloorsOf(const String& towerId) {
  return RowsOfTower<MasterTowerFloor>(towerId, &MasterTowerRecord::MasterTowerFloorId);
}
auto BandsOf(const String& towerId) {
  return RowsOfTower<MasterTowerFloorBand>(towerId, &MasterTowerRecord::MasterTowerFloorBandId);
}
auto AppearancesOf(const String& towerId) { return RowsOrNone<MasterRaidGuardianDragonAppearance>(towerId); }

template <class Row>
bool HoldsFloor(const Row& row, std::uint32_t floor) {
  return row.UnderFloor <= floor && floor <= row.UpperFloor;
}
bool HoldsFloor(const MasterRaidGuardianDragonAppearanceRecord& row, std::uint32_t floor) {
  return row.AppearanceFloorLower <= floor && floor <= row.AppearanceFloorUpper;
}

template <class Row>
Ref<Row> RowOfFloor(const List<Ref<Row>>& rows, std::uint32_t floor) {
  auto* found = rows.Find([&](auto& row) { return HoldsFloor(*row, floor); });
  return found ? *found : nullptr;
}

template <class Row>
Ref<Row> RowOfFloorOrLast(const List<Ref<Row>>& rows, std::uint32_t floor) {
  auto row = RowOfFloor(rows, floor);
  return row || !rows.Count() ? row : rows[rows.Count() - 1];
}

Ref<MasterTowerBlessSetRecord> BlessingOfTheTower() {
  auto set = RowsOfTower<MasterTowerBlessSet>(TowerCommon::CurrentTowerId(), &MasterTowerRecord::TowerBlessSet);
  return set.Count() ? set[0] : nullptr;
}

}  // namespace

String TowerFloors::TowerName(const String& nodeId) {
  auto tower = RowOf<MasterTower>(nodeId);
  return tower ? tower->DisplayName : "";
}

// ---- floors

String TowerFloors::ProgressPerStepText() {
  return Format("+<size=40>{0}</size>.{1:D2}%", TowerCommon::state->ProgressPerStep / 100,
                TowerCommon::state->ProgressPerStep % 100);
}

int TowerFloors::BandIndexAt(const String& nodeId, std::uint32_t floor) {
  return BandsOf(nodeId).FindIndex([&](auto& band) { return HoldsFloor(*band, floor); });
}

Ref<MasterTowerFloorBandRecord> TowerFloors::BandAt(const String& towerId, std::uint32_t floor) {
  return RowOfFloor(BandsOf(towerId), floor);
}

String TowerFloors::BandPicture(const String& towerId) {
  auto band = BandAt(towerId, TowerCommon::state->Floor);
  return band ? band->ImagePath : "";
}

int TowerFloors::MusicAt(const String& towerId, std::uint32_t floor) {
  auto band = BandAt(towerId, floor);
  return band ? static_cast<int>(band->Bgm) : -1;
}

bool TowerFloors::IsLoopNext(const String& towerId) {
  auto floors = FloorsOf(towerId);
  for (int i = floors.Count() - 1; i > 0 && floors[i]->LoopFlag; --i)
    if (floors[i - 1]->UpperFloor == TowerCommon::state->Floor) return true;
  return false;
}

// If rows overlap, the last one decides.
TowerFloors::TowerFloor TowerFloors::FloorReached(const Ref<TowerEndInfo>& endInfo) {
  auto result = TowerFloor::NORMAL_FLOOR;
  if (!endInfo || !endInfo->AfterFloorInfo) return result;
  std::uint32_t after = endInfo->AfterFloorInfo->Floor;
  auto floors = FloorsOf(TowerCommon::CurrentTowerId());
  bool isNextLoop = false;
  for (int i = 0; i < floors.Count(); ++i) {
    const MasterTowerFloorRecord& row = *floors[i];
    if (i + 1 < floors.Count() && floors[i + 1]->UpperFloor >= after) isNextLoop = floors[i + 1]->LoopFlag;
    if (!HoldsFloor(row, after)) continue;
    if (!row.LoopFlag && isNextLoop && after == row.UpperFloor)
      result = TowerFloor::LAST_FLOOR;
    else if (row.LoopFlag && after == row.UnderFloor)
      result = TowerFloor::FIRST_LOOP_FLOOR;
    else
      result = TowerFloor::NORMAL_FLOOR;
  }
  return result;
}

// ---- rewards and the blessing

List<Ref<MasterTowerFloorClearRewardRecord>> TowerFloors::GetTowerFloorRewards(const String& nodeId) {
  return RowsOfTower<MasterTowerFloorClearReward>(nodeId, &MasterTowerRecord::MasterTowerFloorClearRewardId);
}

List<Ref<CommonAllItem>> TowerFloors::RewardsAt(const String& nodeId, std::uint32_t floor) {
  auto items = List<Ref<CommonAllItem>>::Empty();
  if (auto reward = RowOfFloorOrLast(GetTowerFloorRewards(nodeId), floor))
    for (auto& item : MasterTowerRewardSet::Instance().GetListOrNone(reward->MasterTowerRewardSetId))
      items.Add(New<CommonAllItem>(item.ItemType, item.ItemId, item.Amount));
  return items;
}

std::uint32_t TowerFloors::HeldBlessings() {
  auto blessing = BlessingOfTheTower();
  return blessing ? Holdings::GetItemAmount(EnumItemType::TOWER_BLESS, blessing->ItemId) : 0;
}

std::uint32_t TowerFloors::BlessingLimit() {
  auto blessing = BlessingOfTheTower();
  auto item = blessing ? RowOf<MasterItemTowerBless>(blessing->ItemId) : nullptr;
  return item ? item->MaxAmount : 0;
}

String TowerFloors::BlessingPicture() {
  auto blessing = BlessingOfTheTower();
  return blessing ? ResourceCommon::GetItemIconPath(static_cast<EnumItemType>(blessing->ItemType), blessing->ItemId)
                  : "";
}

String TowerFloors::BlessingText() {
  auto blessing = BlessingOfTheTower();
  if (!blessing) return "";
  return ResourceCommon::GetItemDescription(static_cast<EnumItemType>(blessing->ItemType), blessing->ItemId);
}

// ---- dragons

Ref<CommonRaidBossInfo> TowerFloors::GetRaidBossInfo(bool isSolo) {
  if (!isSolo) return TowerCommon::state->CurrentRaidBoss;
  return TowerCommon::state->SoloRaidBosses.Count() ? TowerCommon::state->SoloRaidBosses[0] : nullptr;
}

bool TowerFloors::IsDefeatUnseen() {
  const Ref<CommonRaidBossInfo>& boss = TowerCommon::state->CurrentRaidBoss;
  return boss && !boss->MasterRaidBossId.IsNullOrEmpty() && !boss->CurrentHp && !boss->IsResultViewed;
}

Ref<MasterRaidGuardianDragonRecord> TowerFloors::DragonAtLevel(const String& bossId, std::uint32_t level) {
  auto steps = MasterRaidGuardianDragon::Instance().GetListOrNone(bossId);
  for (int i = steps.Count() - 1; i >= 0; --i)
    if (steps[i]->Level <= level) return steps[i];
  return nullptr;
}

Ref<MasterRaidGuardianDragonAppearanceRecord> TowerFloors::AppearanceAt(const String& towerId, std::uint32_t floor) {
  return RowOfFloor(AppearancesOf(towerId), floor);
}

String TowerFloors::DamageRankingIdOf(const CommonRaidBossInfo& boss) {
  if (IsId(boss.DamageRankingId)) return boss.DamageRankingId;
  auto appearance = RowOfFloorOrLast(AppearancesOf(TowerCommon::CurrentTowerId()), TowerCommon::state->Floor);
  auto dragons = RowsOrNone<MasterRaidGuardianDragonSet>(appearance ? appearance->GuardianDragonSetId : "");
  auto* found = dragons.Find([&](auto& row) { return row->GuardianDragonId == boss.MasterRaidBossId; });
  return found ? (*found)->DamageRanking : "";
}

List<String> TowerFloors::DragonsOfFloor(const String& towerNodeId) {
  auto ids = List<String>::Empty();
  if (auto appearance = RowOfFloorOrLast(AppearancesOf(towerNodeId), TowerCommon::state->Floor))
    for (auto& dragon : MasterRaidGuardianDragonSet::Instance().GetListOrNone(appearance->GuardianDragonSetId))
      ids.Add(dragon.GuardianDragonId);
  return ids;
}

// The last row also serves the floors above it.
String TowerFloors::StageOfDragon(const String& towerNodeId, bool isRaid) {
  constexpr auto UsualStage = "st_009_001_B";
  auto appearance = RowOfFloorOrLast(AppearancesOf(towerNodeId), TowerCommon::state->Floor);
  if (!appearance || TowerCommon::state->Floor < appearance->AppearanceFloorLower) return UsualStage;
  auto background = RowOf<MasterBattleBackground>(isRaid ? appearance->RaidBackground : appearance->SoloRaidBackground);
  return background ? background->Resource : UsualStage;
}

}  // namespace velden
