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

namespace Common {

struct MotionPaths {
  VELDEN_ENUM_IN(FOOT, LEFT, RIGHT, COUNT)
  static constexpr const char* TimelinePath = "data/timeline/btl/";
  static constexpr const char* FemaleRiderMotionDirectoryPath = "Rider/Rider_Common/f/data/timeline/btl/";
  static constexpr const char* MaleRiderMotionDirectoryPath = "Rider/Rider_Common/m/data/timeline/btl/";
  static constexpr const char* CommonRiderMotionDirectoryPath = "Rider/Rider_Common/com/data/timeline/btl/";

  static constexpr const char* RideWaitMotionId = "0201";
  static constexpr const char *RiderDamageMotionId = "2000", *MonsterDamageMotionId = "2001";
  static constexpr const char* RiderAvoidMotionId = "2050";
  static constexpr const char* RiderDeadPath = "Rider/Rider_Common/com/data/timeline/btl/2100/tl_pl_com_btl_2100";
  static constexpr const char* MonsterDeadMotionId = "2100";
  static constexpr const char* AnomalyWaitStartPath =
      "Rider/Rider_Common/com/data/timeline/btl/2200/tl_pl_com_btl_2200";
  static constexpr const char* AnomalyWaitLoopPath = "Rider/Rider_Common/com/data/timeline/btl/2205/tl_pl_com_btl_2205";
  static constexpr const char* AnomalyWaitEndPath = AnomalyWaitLoopPath;
  static constexpr const char* AnomalyDamagePath = "Rider/Rider_Common/com/data/timeline/btl/2210/tl_pl_com_btl_2210";
  static constexpr const char* AnomalyDiePath = "Rider/Rider_Common/com/data/timeline/btl/2220/tl_pl_com_btl_2220";
  static constexpr const char *MonsterTagCutinMotionId = "4000", *MonsterRideStartCutinMotionId = "4100";
  static constexpr const char *DragonEscapeMotionId = "2121", *DragonEscapeStateChangeMotionId = "2122",
                              *DragonDeadMotionId = "2131", *DragonDeadStateChangeMotionId = "2132";

  static String BattleWaitPath(Ptr<RiderWeapons> weapons);
  static String AttackPath(Ptr<RiderWeapons> weapons);
  static String CommandWaitPath(Ptr<RiderWeapons> weapons);
  static std::int32_t HeightDigitOf(EnumRiderHeight height);
  static String RideStartPath(EnumRiderHeight height);
  static String RideLoopPath(EnumRiderHeight height);
  static String WinPath(EnumRiderGender gender, EnumRiderPersonality personality);
  static FOOT StanceFootOf(WeaponKind type);
  static String DamagePath(Ptr<RiderTraits> traits, WeaponKind type);
  static String AnomalyEndPath(WeaponKind type);

  // The weapon's part in the names of skill timelines. Only the second overload knows one for every type.
  static String WeaponCodeOf(Ptr<RiderWeapons> weapons);
  static String WeaponCodeOf(WeaponKind type);
  static String WeaponCodeIn(const String& motionId);  // of "..._one_0"

  static String MonsterMotionPath(const String& monsterId, const String& motionId);
  static String DragonMotionPath(const String& monsterId, const String& motionId);
};

}  // namespace Common
}  // namespace velden
