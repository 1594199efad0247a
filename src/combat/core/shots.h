// The shots that the staging director knows, and what its damage shots show.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(SHOT_TYPE, NONE, BATTLE_START, BOSS_APPEAR, TURN_START, STATE_CHANGE, COMMAND_SELECT, TARGET_SELECT, ATTACK,
            DAMAGE, COVER, SKILL_ACTIVATE, ENEMY_ALL_DEAD, PLAYER_ALL_DEAD, WIN, LOSE, RAID_BATTLE_START,
            RAID_TURN_START_LOOKAT_ENEMY, RAID_TURN_START_LOOKAT_PLAYER, RAID_WIN)

// Whom a damage shot and its gauges show. The first nine are the units' PosNo.
VELDEN_ENUM(DAMAGE_CAMERA, NONE = -1, PLAYER1 = 0, PLAYER2, PLAYER3, ENEMY1, ENEMY2, ENEMY3, FRIEND1, FRIEND2, FRIEND3,
            PLAYER_ALL, ENEMY_ALL, ALL)

}  // namespace velden
