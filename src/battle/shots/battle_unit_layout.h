// The places of parties and of a unit's figures, as records. The rig itself has the same places as objects.
#pragma once
#include <array>

#include "models/character/ride_parameter.h"

namespace velden {

struct AssetSource;

struct UnitLayout {
  UnitPlacement riderPos, monsterPos;
};

struct PartyLayout {
  UnitPlacement parentPos;
  std::array<UnitPlacement, 3> unitPosList;
};

// An asset, NAME.layout.json.
struct BattleUnitLayoutAsset {
  std::array<PartyLayout, 5> partyLayouts;  // by PARTY_POSITION_TYPE
  std::array<UnitLayout, 3> unitLayouts;    // by party
};
void ReadAsset(const AssetSource& from, Ref<BattleUnitLayoutAsset>& to);

}  // namespace velden
