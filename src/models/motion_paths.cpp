#include "models/motion_paths.h"

#include "models/assembly/rider_traits.h"
#include "models/assembly/weapon_settings.h"
#include "models/character/rider_weapons.h"

namespace velden::Common {
namespace {

String CommonMotion(const String& id) {
  return Format("{0}{1}/tl_pl_com_btl_{1}", MotionPaths::CommonRiderMotionDirectoryPath, id);
}

String MotionOfGender(EnumRiderGender gender, const String& id) {
  if (gender == EnumRiderGender::FEMALE)
    return Format("{0}{1}/tl_pl_f_btl_{1}", MotionPaths::FemaleRiderMotionDirectoryPath, id);
  if (gender == EnumRiderGender::MALE)
    return Format("{0}{1}/tl_pl_m_btl_{1}", MotionPaths::MaleRiderMotionDirectoryPath, id);
  return Format("{0}/{0}", id);
}

constexpr const char* WeaponCodesByType[] = {"two", "one", "ham", "lan", "hbg", "com", "lbg",
                                             "swo", "com", "gun", "bow", "sou", "hue"};

}  // namespace

String MotionPaths::BattleWaitPath(Ptr<RiderWeapons> weapons) {
  return CommonMotion(Format("01{0:D2}", weapons->weaponType));
}
String MotionPaths::AttackPath(Ptr<RiderWeapons> weapons) {
  return CommonMotion(Format("04{0:D2}", weapons->weaponType));
}

String MotionPaths::CommandWaitPath(Ptr<RiderWeapons> weapons) {
  Ptr<GameObject> weapon = weapons->mainWeaponModel;
  auto* setting = weapon ? weapon->Get<WeaponSettings>() : nullptr;
  String motion = setting ? setting->CommandMotion(&weapons->gameObject()) : "";
  return CommonRiderMotionDirectoryPath + motion;
}

std::int32_t MotionPaths::HeightDigitOf(EnumRiderHeight height) {
  switch (height) {
    case EnumRiderHeight::FEMALE_M:
    case EnumRiderHeight::FEMALE_M_HEEL_A:
    case EnumRiderHeight::FEMALE_M_HEEL_B:
      return 1;
    case EnumRiderHeight::MALE_L:
      return 2;
    case EnumRiderHeight::FEMALE_L:
    case EnumRiderHeight::FEMALE_L_HEEL:
      return 3;
    case EnumRiderHeight::COMMON_S:
    case EnumRiderHeight::COMMON_S_HEEL:
      return 4;
    case EnumRiderHeight::COMMON_CHILD:
      return 5;
    default:
      return 0;
  }
}

String MotionPaths::RideStartPath(EnumRiderHeight height) {
  return CommonMotion(Format("410{0}", HeightDigitOf(height)));
}
String MotionPaths::RideLoopPath(EnumRiderHeight height) {
  return CommonMotion(Format("020{0}", HeightDigitOf(height)));
}

// Six personalities of each gender, one after the other.
String MotionPaths::WinPath(EnumRiderGender gender, EnumRiderPersonality personality) {
  auto number = static_cast<std::int32_t>(personality);
  return MotionOfGender(gender, Format("31{0:D2}", (number < 7 ? number : number - 6) - 1));
}

MotionPaths::FOOT MotionPaths::StanceFootOf(WeaponKind type) {
  using enum WeaponKind;
  for (WeaponKind right : {LARGE_SWORD, SMALL_SWORD, HAMMER, LANCE, BLADE, GUN_LANCE, TWIN_SWORDS})
    if (type == right) return FOOT::RIGHT;
  return FOOT::LEFT;
}

String MotionPaths::DamagePath(Ptr<RiderTraits> traits, WeaponKind type) {
  return MotionOfGender(traits->RiderGender, StanceFootOf(type) == FOOT::RIGHT ? "2000r" : "2000l");
}
String MotionPaths::AnomalyEndPath(WeaponKind type) {
  return CommonMotion(StanceFootOf(type) == FOOT::RIGHT ? "2230" : "2240");
}

String MotionPaths::WeaponCodeOf(Ptr<RiderWeapons> weapons) {
  WeaponKind type = weapons->weaponType;
  String name = WeaponCodeOf(type);
  return name == "com" || type == WeaponKind::FLUTE ? "" : name;
}
String MotionPaths::WeaponCodeOf(WeaponKind type) {
  auto index = static_cast<std::size_t>(type);
  return index < std::size(WeaponCodesByType) ? WeaponCodesByType[index] : "com";
}

String MotionPaths::WeaponCodeIn(const String& motionId) {
  if (motionId == "なし") return motionId;
  Array<String> parts = motionId.Split("_");
  return parts[parts.Length() - 2];
}

String MotionPaths::MonsterMotionPath(const String& monsterId, const String& motionId) {
  return Format("Monster/mo_{0}/data/timeline/btl/tl_mo_{0}_btl_{1}", monsterId, motionId);
}
String MotionPaths::DragonMotionPath(const String& monsterId, const String& motionId) {
  return Format("Monster/mo_{0}/data/timeline/dragon/{1}/tl_mo_{0}_dragon_{1}", monsterId, motionId);
}

}  // namespace velden::Common
