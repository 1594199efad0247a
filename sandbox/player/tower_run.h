// How far the player has come in a tower, and who explores it for him.
#pragma once
#include "api/tower/tower.h"
#include "master/tower/towers.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

Ref<MasterTowerRecord> CurrentTower();  // the latest, if there are several; null: none

// The climb of the current tower, which begins when it is first asked for. Refuses any other tower.
TowerRun& FindOrAddRun(Player& player, const String& towerId);
void RequireClimbOpen(const TowerRun& run);  // refuses once the tower has been over for half an hour

// ---- the exploration team: each rider with the tavrin that suits it best

struct Explorers {                                                                         // the strongest first
  Array<Ref<CommonTowerRegularTag>> special = Array<Ref<CommonTowerRegularTag>>::Empty();  // whom the tower favors
  Array<Ref<CommonTowerRegularTag>> regular = Array<Ref<CommonTowerRegularTag>>::Empty();
  std::uint32_t maxRegular = 0;  // how many of `regular` take part

  std::uint32_t Power() const;
};
Explorers ExplorersOf(const Player& player, const MasterTowerRecord& tower);

// ---- floors

std::uint32_t TopFloorOf(const MasterTowerRecord& tower);  // the last ordinary one

CommonTowerFloorInfo FloorInfoOf(const Player& player, const TowerRun& run);
Array<Ref<CommonTowerFloorEvent>> DrawEvents(Player& player, TowerRun& run);  // for the steps up to the floor's end
bool IsAtFloorsEnd(const TowerRun& run);
void MoveTo(TowerRun& run, std::uint32_t floor, std::uint32_t progress = 0);
CommonTowerFloorClearRewardInfo ClearFloor(Player& player, TowerRun& run);  // pays, and moves to the next floor
void FallFromFloorBoss(TowerRun& run);                                      // the boss keeps its damage

}  // namespace velden::sandbox
