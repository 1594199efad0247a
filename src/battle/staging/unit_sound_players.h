// The players on the models of battle units and of staged actions.
#pragma once
#include "engine/objects/ptr.h"

namespace velden {

class BaseBattleUnit;
class SoundPlayer;
class StagedAction;

// Null if the unit has none.
Ptr<SoundPlayer> RiderSoundPlayer(const BaseBattleUnit& unit);
Ptr<SoundPlayer> MonsterSoundPlayer(const BaseBattleUnit& unit);
Ptr<SoundPlayer> UnitSoundPlayer(const BaseBattleUnit& unit);  // the rider's, or else the tavrin's

void StopSoundsOf(const StagedAction& action);

}  // namespace velden
