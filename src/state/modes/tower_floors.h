// The floors of a tower: their names, rewards and dragons.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonRaidBossInfo;
struct MasterRaidGuardianDragonAppearanceRecord;
struct MasterRaidGuardianDragonRecord;
struct MasterTowerFloorBandRecord;
struct MasterTowerFloorClearRewardRecord;
struct TowerEndInfo;

struct TowerFloors {
  enum class TowerFloor { NORMAL_FLOOR, LAST_FLOOR, FIRST_LOOP_FLOOR };  // the last before the loop floors

  // A function without a floor among its arguments is about the floor that the player is on.
  static String TowerName(const String& nodeId);
  static String ProgressPerStepText();  // "+1.25%"
  static int BandIndexAt(const String& nodeId, std::uint32_t floor);
  static Ref<MasterTowerFloorBandRecord> BandAt(const String& towerId, std::uint32_t floor);  // null: none
  static String BandPicture(const String& towerId);
  static int MusicAt(const String& towerId, std::uint32_t floor);
  static bool IsLoopNext(const String& towerId);  // the next floor begins a loop
  static TowerFloor FloorReached(const Ref<TowerEndInfo>& endInfo);
  static List<Ref<MasterTowerFloorClearRewardRecord>> GetTowerFloorRewards(const String& nodeId);
  static List<Ref<CommonAllItem>> RewardsAt(const String& nodeId, std::uint32_t floor);
  static std::uint32_t HeldBlessings();
  static std::uint32_t BlessingLimit();
  static String BlessingPicture();
  static String BlessingText();
  static Ref<CommonRaidBossInfo> GetRaidBossInfo(bool isSolo);
  static bool IsDefeatUnseen();  // others of the group have beaten its dragon, and the player hasn't been told
  static Ref<MasterRaidGuardianDragonRecord> DragonAtLevel(const String& bossId, std::uint32_t level);
  static Ref<MasterRaidGuardianDragonAppearanceRecord> AppearanceAt(const String& towerId, std::uint32_t floor);
  static String DamageRankingIdOf(const CommonRaidBossInfo& boss);  // its own, else that of the player's floor
  static List<String> DragonsOfFloor(const String& towerNodeId);
  static String StageOfDragon(const String& towerNodeId, bool isRaid);
};

}  // namespace velden
