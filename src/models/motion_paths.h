// Where the timelines of battle motions lie: of riders by weapon, build and personality, of monsters by their id.
#pragma once
#include "basics/define.h"
#include "engine/objects/ptr.h"

namespace velden {

class RiderTraits;
class RiderWeapons;
enum class EnumRiderGender : std::int32_t;
enum class EnumRiderHeight : std::int32_t;
enum class EnumRiderPersonality : std::int32_t;

// Formerly with RIGNT.
VELDEN_ENUM(Common_MotionPaths_FOOT_TYPE, LEFT, RIGHT, NUM)

namespace Common {

struct MotionPaths {
  using FOOT_TYPE = Common_MotionPaths_FOOT_TYPE;
  static constexpr const char* TIMELINE_PATH = "data/timeline/btl/";
  // Formerly FAMALE_RIDER_MOTION_DIRECTORY_PATH.
  static constexpr const char* FEMALE_RIDER_MOTION_DIRECTORY_PATH = "Rider/Rider_Common/f/data/timeline/btl/";
  static constexpr const char* MALE_RIDER_MOTION_DIRECTORY_PATH = "Rider/Rider_Common/m/data/timeline/btl/";
  static constexpr const char* COMMON_RIDER_MOTION_DIRECTORY_PATH = "Rider/Rider_Common/com/data/timeline/btl/";

  static constexpr const char* RIDE_WAIT_MOTION_ID = "0201";
  static constexpr const char *DAMAGE_MOTION_ID_F = "2000", *DAMAGE_MOTION_ID_MONSTER = "2001";
  static constexpr const char* AVOID_MOTION_ID_F = "2050";
  static constexpr const char* RIDER_DEAD_PATH = "Rider/Rider_Common/com/data/timeline/btl/2100/tl_pl_com_btl_2100";
  static constexpr const char* MONSTER_DEAD_MOTION_ID = "2100";
  static constexpr const char* ANOMALY_WAIT_START_PATH =
      "Rider/Rider_Common/com/data/timeline/btl/2200/tl_pl_com_btl_2200";
  static constexpr const char* ANOMALY_WAIT_LOOP_PATH =
      "Rider/Rider_Common/com/data/timeline/btl/2205/tl_pl_com_btl_2205";
  static constexpr const char* ANOMALY_WAIT_END_PATH = ANOMALY_WAIT_LOOP_PATH;
  static constexpr const char* ANOMALY_DAMAGE_PATH = "Rider/Rider_Common/com/data/timeline/btl/2210/tl_pl_com_btl_2210";
  static constexpr const char* ANOMALY_DIE_PATH = "Rider/Rider_Common/com/data/timeline/btl/2220/tl_pl_com_btl_2220";
  static constexpr const char *MONSTER_TAG_CUTIN_MOTION_ID = "4000", *MONSTER_RIDE_START_CUTIN_MOTION_ID = "4100";
  static constexpr const char *DRAGON_HEAVEN_ESCAPE_MOTION_ID = "2121",
                              *DRAGON_HEAVEN_ESCAPE_STATE_CHANGE_MOTION_ID = "2122",
                              *DRAGON_HEAVEN_DEAD_MOTION_ID = "2131",
                              *DRAGON_HEAVEN_DEAD_STATE_CHANGE_MOTION_ID = "2132";

  static String BattleWaitPath(Ptr<RiderWeapons> weapons);
  static String AttackPath(Ptr<RiderWeapons> weapons);
  static String CommandWaitPath(Ptr<RiderWeapons> weapons);
  static std::int32_t GetHeightId(EnumRiderHeight height);
  static String RideStartPath(EnumRiderHeight height);
  static String RideLoopPath(EnumRiderHeight height);
  static String WinPath(EnumRiderGender gender, EnumRiderPersonality personality);
  static FOOT_TYPE GetRiderFootType(Define::WEAPON_TYPE type);
  static String DamagePath(Ptr<RiderTraits> traits, Define::WEAPON_TYPE type);
  static String AnomalyEndPath(Define::WEAPON_TYPE type);

  // The weapon's part in the names of skill timelines. Only the second form knows one for every type.
  static String WeaponCodeOf(Ptr<RiderWeapons> weapons);
  static String WeaponCodeOf(Define::WEAPON_TYPE type);
  static String WeaponCodeIn(const String& motionId);  // of "..._one_0"

  static String MonsterMotionPath(const String& monsterId, const String& motionId);
  static String DragonMotionPath(const String& monsterId, const String& motionId);
};

}  // namespace Common
}  // namespace velden
