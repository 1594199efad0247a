// The positions, cameras and timelines of the battle's camera rig.
#pragma once
#include "engine/values/enums.h"

namespace velden {

// The first nine are also the units' slots and their PosNo.
VELDEN_ENUM(UNIT_POSITION_TYPE, PLAYER_1, PLAYER_2, PLAYER_3, ENEMY_1, ENEMY_2, ENEMY_3, FRIEND_1, FRIEND_2, FRIEND_3,
            WIN_PLAYER_1, WIN_PLAYER_2, WIN_PLAYER_3, LOSE_PLAYER_1, LOSE_PLAYER_2, LOSE_PLAYER_3, TAG_VIEW,
            STATE_CHANGE_PLAYER, STATE_CHANGE_ENEMY, RAID_BATTLE_START_PLAYER_AND_FRIEND_1,
            RAID_BATTLE_START_PLAYER_AND_FRIEND_2, RAID_BATTLE_START_PLAYER_AND_FRIEND_3,
            RAID_BATTLE_START_PLAYER_AND_FRIEND_4, RAID_BATTLE_START_PLAYER_AND_FRIEND_5,
            RAID_BATTLE_START_PLAYER_AND_FRIEND_6, RAID_BATTLE_START_ENEMY, RAID_TURN_START_PLAYER_1,
            RAID_TURN_START_PLAYER_2, RAID_TURN_START_PLAYER_3, RAID_TURN_START_FRIEND_1, RAID_TURN_START_FRIEND_2,
            RAID_TURN_START_FRIEND_3, RAID_TURN_START_ENEMY, RAID_WIN_PLAYER_AND_FRIEND_1, RAID_WIN_PLAYER_AND_FRIEND_2,
            RAID_WIN_PLAYER_AND_FRIEND_3, RAID_WIN_PLAYER_AND_FRIEND_4, RAID_WIN_PLAYER_AND_FRIEND_5,
            RAID_WIN_PLAYER_AND_FRIEND_6, MAX)

VELDEN_ENUM(PARTY_POSITION_TYPE, PLAYER, ENEMY, FRIEND, WIN_PLAYER, LOSE_PLAYER, RAID_BATTLE_START_PLAYER_AND_FRIEND,
            RAID_BATTLE_START_ENEMY, RAID_TURN_START_PLAYER, RAID_TURN_START_FRIEND, RAID_TURN_START_ENEMY,
            RAID_WIN_PLAYER_AND_FRIEND, MAX)

VELDEN_ENUM(BATTLE_CAMERA_TYPE, ALL_VIEW_CAMERA, COMMAND_SELECT_1, COMMAND_SELECT_2, COMMAND_SELECT_3, TAG_VIEW_BEGIN,
            TAG_VIEW, LOOK_ENEMY_1, LOOK_ENEMY_2, LOOK_ENEMY_3, TARGET_SELECT_PLAYER, TARGET_SELECT_ENEMY,
            REACTION_PLAYER, REACTION_ENEMY, SOLO_PLAYER_1, SOLO_PLAYER_2, SOLO_PLAYER_3, SOLO_ENEMY_1, SOLO_ENEMY_2,
            SOLO_ENEMY_3, BOSS_APPEAR_1, BOSS_APPEAR_2, BOSS_APPEAR_3, SOLO_FRIEND_1, SOLO_FRIEND_2, SOLO_FRIEND_3,
            LOOK_ENEMY_FRIEND_1, LOOK_ENEMY_FRIEND_2, LOOK_ENEMY_FRIEND_3, COMMAND_SELECT_FRIEND_1,
            COMMAND_SELECT_FRIEND_2, COMMAND_SELECT_FRIEND_3, RAID_BATTLE_START, RAID_BATTLE_HALF_END, RAID_BATTLE_END,
            RAID_TURN_START, RAID_TURN_END, RAID_WIN_START, RAID_WIN_END, MAX)

VELDEN_ENUM(BATTLE_TIMELINE_TYPE, DEFAULT, SHORT, BOSS_APPEAR, BATTLE_START, PLAYER_ALL_DEAD, ENEMY_ALL_DEAD, WIN_1,
            WIN_2, WIN_3, LOSE, TAG_VIEW_IN, TAG_VIEW_OUT, RAID_BATTLE_START, RAID_TURN_START, RAID_WIN, MAX)

inline constexpr int UnitSlotCount = 9, SlotsPerParty = 3;
constexpr bool IsUnitSlot(int slot) { return slot >= 0 && slot < UnitSlotCount; }
constexpr bool IsEnemySlot(int slot) { return slot >= SlotsPerParty && slot < 2 * SlotsPerParty; }

// The member so many places after another: NthFrom(PLAYER_1, 2) is PLAYER_3.
template <class E>
constexpr E NthFrom(E first, int places) {
  return static_cast<E>(static_cast<int>(first) + places);
}
constexpr UNIT_POSITION_TYPE HomeOfSlot(int slot) { return NthFrom(UNIT_POSITION_TYPE::PLAYER_1, slot); }

// One T for each member of E before its MAX.
template <class E, class T>
struct ArrayByKind {
  std::array<T, static_cast<std::size_t>(E::MAX)> all{};
  T& operator[](E kind) { return all.at(static_cast<std::size_t>(kind)); }
  const T& operator[](E kind) const { return all.at(static_cast<std::size_t>(kind)); }
};

}  // namespace velden
